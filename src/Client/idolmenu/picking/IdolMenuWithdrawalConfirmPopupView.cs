using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Asks the player to confirm which cards are withdrawn, with a warning if some are rare or trained, then has the server exchange them for medals.
/// </summary>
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

    /// <returns>Text id of the warning. Null if none of the cards is rare or trained.</returns>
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
            APIHelper.SendOrShowRefusal("card/sell",
                new WaitingCardSellList { ListData = context.Cards.ConvertAll(static card => new WaitingCardSellStruct(card.UserCardId)) }, _ => OnSold());
        else APIHelper.SendOrShowRefusal("card/sell",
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
        /// <summary>Called after the cards have been withdrawn.</summary>
        public Action? OnClose, OnResetCardList;
        public List<UserCardBaseStruct> Cards = [];

        /// <summary>The player's medals after the withdrawal, and how many of them come from these cards.</summary>
        public int UserHoldMedal, SellCardMedal;

        /// <summary>Whether the cards are in the waiting room instead of the player's card list.</summary>
        public bool IsWaitList;

        public override IEnumerator FillSample()
        {
            (UserHoldMedal, SellCardMedal) = (80, 60);
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => Cards = [.. cards.ListData.TakeLast(3)]);
        }
    }
}
