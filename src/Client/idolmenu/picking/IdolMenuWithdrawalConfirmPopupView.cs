using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows once more which cards are to go, warns of those that would be missed, and lets them go.</summary>
public sealed class IdolMenuWithdrawalConfirmPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText peopleCountText = null!, medalText = null!, medalPlusText = null!, warningText = null!;
    [FromScene] private PickedCards cards = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        cards.Show(context.Cards);
        peopleCountText.SetTextParams(context.Cards.Count);
        medalText.SetTextParams(context.UserHoldMedal);
        medalPlusText.SetTextParams(context.SellCardMedal);
        medalPlusText.Object.Active = context.SellCardMedal > 0;
        var warning = WarningFor(context.Cards);
        warningText.Object.Active = warning is not null;
        if (warning is not null) warningText.SetTextId(warning);
        yield break;
    }

    /// <returns>None when nobody will miss these cards.</returns>
    internal static string? WarningFor(List<UserCardBaseStruct> cards) => (cards.Exists(static card => CardHelper.RarityOf(card) > RarityType.RP),
        cards.Exists(static card => card.Level > 0)) switch
    {
        (true, true) => "IdolMenuWithdrawalConfirmPopup018",
        (true, false) => "IdolMenuWithdrawalConfirmPopup017",
        (false, true) => "IdolMenuWithdrawalConfirmPopup019",
        _ => null,
    };

    private void OnDecide()
    {
        if (context.IsWaitList)
            APIHelper.SendAgreed("card/sell",
                new WaitingCardSellList { ListData = context.Cards.ConvertAll(static card => new WaitingCardSellStruct(card.UserCardId)) }, _ => OnSold());
        else APIHelper.SendAgreed("card/sell",
            new UserCardSellList { ListData = context.Cards.ConvertAll(static card => new UserCardSellStruct(card.UserCardId)) }, _ => OnSold());
    }

    private void OnSold()
    {
        ViewService.Instance.AddView(new IdolMenuWithdrawalResultPopupView.Context
        {
            PeopleCount = context.Cards.Count,
            UserHoldMedal = context.UserHoldMedal,
            PlusMedal = context.SellCardMedal,
        });
        context.OnResetCardList?.Invoke();
        context.OnClose?.Invoke();
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the cards have gone.</summary>
        public Action? OnClose, OnResetCardList;
        public List<UserCardBaseStruct> Cards = [];

        /// <summary>What the player will have, and how much of it comes from these cards.</summary>
        public int UserHoldMedal, SellCardMedal;

        /// <summary>The cards are those of the waiting room.</summary>
        public bool IsWaitList;

        public override IEnumerator FillSample()
        {
            (UserHoldMedal, SellCardMedal) = (80, 60);
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => Cards = [.. cards.ListData.TakeLast(3)]);
        }
    }
}
