using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Main screen of the idol menu, which leads to units, training, card list and favourite. It shows the favourite idol on a background in her colour.
/// </summary>
public sealed class IdolMenuView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>
    /// Lines that the favourite idol speaks when the menu opens, and when she has become the favourite.
    /// <see cref="CharacterVoiceService.PlayForCharacterId"/> inserts her number into these cue names.
    /// </summary>
    private readonly string idolMenuVoiceCueBase = "720010013", idolMenuFavoriteVoiceCueBase = "720010020";

    [FromScene] private CommonCharacterCard characterCard = null!;
    [FromScene] private Animator transitionAnimator = null!;
    [FromScene] private IdolColor background = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: true);
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        // Preloads the decks into the cache, in parallel with the cards: the screens that open from here need them at once.
        var decks = StartStep(APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList()));
        yield return UpdateFavoriteCardFromCache(isFavoriteChange: false);
        yield return decks;
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        StartStep(Enter());
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) =>
        AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetNextOutAnimation(IdolMenuHelper.AnimationType.IdolMenu1));

    private IEnumerator UpdateFavoriteCardFromCache(bool isFavoriteChange)
    {
        var (user, cards) = (new UserStruct(), new UserCardList());
        yield return APIHelper.SideBySide(APIHelper.SendOrFindCacheAsync("user/user", user, found => user = found),
            APIHelper.SendOrFindCacheAsync("card/collect", cards, list => cards = list));
        var card = cards.ListData.Find(card => card.UserCardId == user.UserCardId);
        if (card is null || !APIHelper.IsSettingId(card.CardId)) yield break;
        var characterId = int.Parse(user.CharacterId);
        background.Show(characterId);
        yield return Timeouts.WaitFor(StartStep(characterCard.LoadCard(card.CardId, CommonCharacterCard.CardType.Large,
            CommonCharacterCard.CardDecorationType.NoBackground, isSetNative: false)), Timeouts.Opening);
        CharacterVoiceService.Instance.PlayForCharacterId(isFavoriteChange ? idolMenuFavoriteVoiceCueBase : idolMenuVoiceCueBase, characterId);
    }

    private IEnumerator Enter()
    {
        using var input = InputService.Instance.ScopeLock();
        const IdolMenuHelper.AnimationType screen = IdolMenuHelper.AnimationType.IdolMenu1;
        yield return AnimationHelper.WaitEndPlayAnimation(transitionAnimator,
            context.IsBackAnim ? IdolMenuHelper.GetBackInAnimation(screen) : IdolMenuHelper.GetNextInAnimation(screen));
        transitionAnimator.Play(IdolMenuHelper.GetRepeatAnimation(screen));
        HelpPage.OpenOnce(FlagType.TUTORIAL_IDOL);
    }

    private void ChangeFavoriteIdol() => StartStep(UpdateFavoriteCardFromCache(isFavoriteChange: true));

    private void OnChangeOrganizationView() => ViewService.Instance.ChangeView(new IdolMenuDeckEditView.Context());

    /// <summary>Opens the training, which the scenes also call "Tivane stage".</summary>
    private void OnChangeTivaneStageView() => ViewService.Instance.ChangeView(new IdolMenuTrainingView.Context());

    private void OnChangeIdolListView() => ViewService.Instance.ChangeView(new IdolMenuCardListView.Context());

    private void OnChangePushingIdolSettingView() =>
        ViewService.Instance.AddView(new IdolMenuFavoriteView.Context { ChangeFavoriteAction = ChangeFavoriteIdol });

    private void ReturnHome() => ViewService.Instance.ChangeView(new HomeView.Context());

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_IDOL);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Whether the player returns from one of the idol menu's other screens. Selects the entry animation.</summary>
        public bool IsBackAnim;
    }
}
