using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player pick cards to give up, and says what they bring.</summary>
public sealed class IdolMenuWithdrawalPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private CardPicker picker = null!;

    /// <summary>The medals that he has.</summary>
    [FromScene] private StandardText medalText = null!;

    /// <summary>One while nothing is picked, the other while something is.</summary>
    [FromScene] private SceneObject countZeroText = null!, countTexts = null!;
    [FromScene] private StandardText peopleCountText = null!, medalCountText = null!;
    private Context context = new();
    private RarityMstList rarityMstList = new();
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
        /// <summary>Of the waiting room's cards.</summary>
        public bool IsWaitList;
        public Action? OnResetCardList;
    }
}
