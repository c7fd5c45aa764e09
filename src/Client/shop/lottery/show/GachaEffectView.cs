using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Draws cards, and reveals one after the other: letters on a desk, then who has sent them. All that it needs is loaded before it begins. The
/// player can leave it for the result at any time.
/// </summary>
public sealed class GachaEffectView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>Everywhere until the show begins.</summary>
    [FromScene] private StandardButton skipButton = null!;
    [FromScene] private SceneObject touchScreenObject = null!;
    [FromScene] private GachaEffectDeskUp deskUp = null!;
    [FromScene] private GachaEffectEmissionCard emissionCard = null!;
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
            // The reply brings the new ones.
            beforeCardListCount = UserService.Instance.StructCache.Get<UserCardList>()?.Count ?? 0;
            yield return APIHelper.SendAgreedAsync("gacha/draw", new GachaPlayStruct(context.GachaId, option.PlayCount, option.No),
                reply => playStruct = reply);
        }
        deskUp.SetDeskUp(context.UseType, option.PlayCount, playStruct!.CardList, OnNextAnimation);
        emissionCard.SetEmissionCards(playStruct.CardList);
        var loads = LoadMissing();
        yield return LongLoad.Wait(loads);
        // Downloads that still wait would delay those that begin when the player taps.
        foreach (var load in loads) load.Stop();
        emissionCard.HideCharacters();
        emissionCard.Object.Active = false;
        skipButton.OnClick.Add(OnClickTouchScreen);
    }

    /// <summary>Without cards there is nothing to see. The music that has just faded away stays loaded, for its moment in the show.</summary>
    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        if (Cards.Count == 0) ViewService.Instance.ChangeView(new GachaSelectView.Context { GachaId = context.GachaId });
        else BgmService.Instance.StartStep(BgmService.Instance.SetupCueSheet(GachaEffectDeskUp.MusicPath));
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        LoadingService.Instance.IsShowShortLoading = true;
        emissionCard.StopVoice();
        // One that is still on its way is removed when it comes. Nobody waits for that.
        foreach (var card in Cards)
            SoundUlvoService.Instance.StartStep(SoundUlvoService.Instance.RemoveCueSheet(PathHelper.CardVoiceCueSheetPath(card.Card.CardId)));
        yield break;
    }

    /// <summary>
    /// Loads all that the show still lacks. Everything is optional: the cards are drawn already, and an error would end the game. The steps belong to the
    /// view, because those of <see cref="emissionCard"/> would end when that is hidden.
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
        // Tries again what has failed: the first card is seen only some seconds later. Meanwhile the show goes on without a loading indicator.
        LoadingService.Instance.IsShowShortLoading = false;
        LoadMissing();
        deskUp.StartStep(deskUp.PlayDeskUpAnimation());
    }

    private void OnNextAnimation() => StartStep(Bloom());

    private IEnumerator Bloom()
    {
        yield return AnimationHelper.WaitEndPlayAnimation(bloomAnimator, bloomInName);
        emissionCard.Object.Active = true;
        deskUp.Object.Active = false;
        yield return AnimationHelper.WaitEndPlayAnimation(bloomAnimator, bloomOutName);
        emissionCard.StartStep(emissionCard.PlayCardsAnimation(context.GachaPlayCountStruct!.PlayCount, OnClickAllEffectSkipButton));
    }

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

        /// <summary>What has been drawn already; else the view draws.</summary>
        public GachaPlayStruct? GachaPlayStruct;

        /// <summary>As many cards as he can pay for, unless they are named. Who has no room for more sees some of his own.</summary>
        public override IEnumerator FillSample()
        {
            if (UseType == GachaUseType.None) UseType = GachaUseType.Stone;
            // How many cards he has is known to whoever draws.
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
