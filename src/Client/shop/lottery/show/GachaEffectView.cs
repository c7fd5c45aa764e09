using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Draws cards and plays the draw animation: first letters arrive on a desk, then the cards are revealed one by one. Everything needed is loaded
/// before the animation starts. The player can skip to the result at any time.
/// </summary>
public sealed class GachaEffectView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>
    /// Covers the whole screen until the player taps it to start the animation. The button that skips the animation is another one, which calls <see
    /// cref="OnClickAllEffectSkipButton"/>.
    /// </summary>
    [FromScene] private StandardButton skipButton = null!;

    /// <summary>The prompt to tap the screen. Visible until the animation starts.</summary>
    [FromScene] private SceneObject touchScreenObject = null!;
    [FromScene] private GachaEffectDeskUp deskUp = null!;
    [FromScene] private GachaEffectEmissionCard emissionCard = null!;

    /// <summary>Flash of light that covers the change from the letters to the cards.</summary>
    [FromScene] private Animator bloomAnimator = null!;
    [FromScene] private string bloomInName = "EndBloomIn", bloomOutName = "EndBloomOut";
    private Context context = new();
    private GachaPlayStruct? playStruct;
    private int beforeCardListCount;
    private bool isLeaving;

    private List<GachaCardStruct> Cards => playStruct?.CardList.ListData ?? [];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        var option = context.GachaPlayCountStruct!;
        playStruct = context.GachaPlayStruct;
        if (playStruct is null)
        {
            // Counted before the draw, because its reply adds the new cards to the cached list.
            beforeCardListCount = UserService.Instance.StructCache.Get<UserCardList>()?.Count ?? 0;
            yield return APIHelper.SendOrShowRefusalAsync("gacha/draw", new GachaPlayStruct(context.GachaId, option.PlayCount, option.No),
                reply => playStruct = reply);
        }
        deskUp.SetDeskUp(context.UseType, option.PlayCount, playStruct!.CardList, OnNextAnimation);
        emissionCard.SetEmissionCards(playStruct.CardList);
        var loads = LoadMissing();
        yield return LongLoad.Wait(loads);
        // Stops loads that were too slow: their queued downloads would delay those that start when the player taps.
        foreach (var load in loads) load.Stop();
        emissionCard.HideCharacters();
        emissionCard.Object.Active = false;
        skipButton.OnClick.Add(OnClickTouchScreen);
    }

    /// <summary>
    /// Loads the animation's music, or keeps it loaded if the previous screen played it too. If no cards were drawn, returns to the gacha selection.
    /// </summary>
    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        if (Cards.Count == 0) ViewService.Instance.ChangeView(new GachaSelectView.Context { GachaId = context.GachaId });
        else BgmService.Instance.StartStep(BgmService.Instance.SetupCueSheet(GachaEffectDeskUp.MusicPath));
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // OnClickTouchScreen has turned the loading indicators off.
        LoadingService.Instance.IsShowShortLoading = true;
        emissionCard.StopVoice();
        // Removes the cards' voice files. Those that are still loading are removed later, so the steps run on the sound service instead of this
        // closing view.
        foreach (var card in Cards)
            SoundUlvoService.Instance.StartStep(SoundUlvoService.Instance.RemoveCueSheet(PathHelper.CardVoiceCueSheetPath(card.Card.CardId)));
        yield break;
    }

    /// <summary>
    /// Loads everything that the animation still lacks. All of it is optional: the cards are already drawn, and a loading error would end the game.
    /// The steps run on this view, because steps of <see cref="emissionCard"/> would end when its object is deactivated.
    /// </summary>
    private Step[] LoadMissing() =>
    [
        .. emissionCard.LoadMissing().Select(load => StartStep(load)),
        .. Cards.Select(card => StartStep(SoundHelper.LoadOptionalCueSheet(PathHelper.CardVoiceCueSheetPath(card.Card.CardId), useAwb: true))),
    ];

    private void OnClickTouchScreen()
    {
        if (!touchScreenObject.Active) return;
        touchScreenObject.Active = false;
        // Retries failed loads, because the first card appears only some seconds later. The loading indicator stays hidden: the animation goes on
        // meanwhile.
        LoadingService.Instance.IsShowShortLoading = false;
        LoadMissing();
        deskUp.StartStep(deskUp.PlayDeskUpAnimation());
    }

    private void OnNextAnimation() => StartStep(Bloom());

    /// <summary>Replaces the letters by the cards during a flash of light, then starts to reveal the cards.</summary>
    private IEnumerator Bloom()
    {
        yield return AnimationHelper.WaitEndPlayAnimation(bloomAnimator, bloomInName);
        emissionCard.Object.Active = true;
        deskUp.Object.Active = false;
        yield return AnimationHelper.WaitEndPlayAnimation(bloomAnimator, bloomOutName);
        emissionCard.StartStep(emissionCard.PlayCardsAnimation(context.GachaPlayCountStruct!.PlayCount, OnClickAllEffectSkipButton));
    }

    /// <summary>Opens the result screen. Called when the player skips the animation, and also at its end.</summary>
    private void OnClickAllEffectSkipButton()
    {
        if (isLeaving || Cards.Count == 0) return;
        isLeaving = true;
        ViewService.Instance.ChangeView(new GachaResultView.Context
        {
            GachaPlayStruct = playStruct,
            GachaPlayCountStruct = context.GachaPlayCountStruct,
            BeforeCardListCount = beforeCardListCount,
            UseType = context.UseType,
        });
    }

    public sealed class Context : TivaneViewContext
    {
        public string GachaId = "";
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;

        /// <summary>The result of a draw that was already made. If null, the view draws.</summary>
        public GachaPlayStruct? GachaPlayStruct;

        /// <summary>
        /// Called when a developer or a test opens the view by its name. Unless a draw option is given, selects the one with the most cards that the
        /// player can pay for; the view then really makes this draw. If the player's card list is full, some of their own cards are shown instead.
        /// </summary>
        public override IEnumerator FillSample()
        {
            if (UseType == GachaUseType.None) UseType = GachaUseType.Stone;
            // OnViewDidLoad counts the player's cards in the cache, so the list has to be loaded first.
            UserCardList owned = new();
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => owned = list);
            if (owned.Count >= ConstList.CARD_LIST_MAX_QUANTITY)
            {
                var result = new GachaResultView.Context();
                yield return result.FillSample();
                (GachaPlayStruct, GachaPlayCountStruct) = (result.GachaPlayStruct, new() { PlayCount = result.GachaPlayStruct!.CardList.Count });
            }
            if (GachaPlayCountStruct is not null) yield break;
            yield return APIHelper.SendOrFindCacheAsync("user/usermoney", new UserMoneyStruct());
            yield return APIService.Instance.SendAsync("gacha/lineup", new GachaTopStruct(), top =>
            {
                var offers = from gacha in top.GachaList.ListData
                             let held = GachaCounter.HeldFor(gacha)
                             from option in gacha.PlayCountList.ListData
                             where option.Quantity <= held.Free + held.Paid
                             orderby option.PlayCount descending, gacha.DisplayOrder
                             select (gacha, option);
                var (lottery, offer) = offers.FirstOrDefault();
                (GachaId, GachaPlayCountStruct, UseType) = (lottery?.GachaId ?? "", offer ?? new(), lottery?.UseType ?? UseType);
            });
        }
    }
}
