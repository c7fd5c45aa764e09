using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Lets the player pick cards to be withdrawn, which means that they are traded in for medals. Shows how many medals the picked cards bring.
/// </summary>
public sealed class IdolMenuWithdrawalPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private CardPicker picker = null!;

    /// <summary>The number of medals that the player owns.</summary>
    [FromScene] private StandardText medalText = null!;

    /// <summary><c>countZeroText</c> is shown while no card is picked, <c>countTexts</c> otherwise.</summary>
    [FromScene] private SceneObject countZeroText = null!, countTexts = null!;
    [FromScene] private StandardText peopleCountText = null!, medalCountText = null!;
    private Context context = new();
    private RarityMstList rarityMstList = new();

    /// <summary>The player's medals, and those that the picked cards bring.</summary>
    private int medal, medalCount;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("user/usermoney", new UserMoneyStruct(), money => medal = money.Medal),
            APIHelper.SendOrFindCacheAsync("userDataCache/rarity-mst", new RarityMstList(), list => rarityMstList = list),
            picker.Load(context.IsWaitList, static card => !card.IsLocked, SetCount));
        medalText.SetTextParams(medal);
    }

    private int RarityToPrice(UserCardBaseStruct card)
    {
        var rarity = (int)CardHelper.RarityOf(card);
        return rarityMstList.ListData.Find(row => row.RarityId == rarity)?.MedalQuantity ?? 0;
    }

    private void SetCount()
    {
        var count = picker.Picked.Count;
        medalCount = picker.Picked.Sum(RarityToPrice);
        (countZeroText.Active, countTexts.Active) = (count == 0, count > 0);
        peopleCountText.FontColor = count < picker.Limit ? FontColor.DarkGray : FontColor.Red;
        medalCountText.SetTextParams(medalCount);
    }

    private void OnDecide() => ViewService.Instance.AddView(new IdolMenuWithdrawalConfirmPopupView.Context
    {
        Cards = picker.Picked,
        SellCardMedal = medalCount,
        UserHoldMedal = Math.Min(medal + medalCount, ConstList.MEDAL_MAX_QUANTITY),
        IsWaitList = context.IsWaitList,
        OnResetCardList = context.OnResetCardList,
        OnClose = OnClose,
    });

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Whether the cards to withdraw come from the waiting room instead of the player's card list.</summary>
        public bool IsWaitList;

        /// <summary>Called after the cards have been withdrawn, to update the list from which this pop-up was opened.</summary>
        public Action? OnResetCardList;
    }
}
