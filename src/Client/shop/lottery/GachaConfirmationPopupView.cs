using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks before cards are drawn, and says what will be left of what they cost.</summary>
public sealed class GachaConfirmationPopupView : FramedPopupView, IViewDidAddHandler
{
    private readonly PopupText[] popupTexts =
    [
        new(GachaUseType.Stone, "Gacha017"), new(GachaUseType.ChargedStone, "Gacha017"), new(GachaUseType.Item, "Gacha036"),
        new(GachaUseType.FriendPoint, "Gacha037"),
    ];

    [FromScene] private StandardText useQuantityText = null!, needCostText = null!, quantityText = null!, gachaCountText = null!;
    [FromScene] private StandardText nowPayQuantityText = null!, afterPayQuantityText = null!, nowFreeQuantityText = null!, afterFreeQuantityText = null!;
    [FromScene] private StandardText nowPointText = null!, afterPointText = null!;
    [FromScene] private ImageSelector[] iconImages = [];

    /// <summary>What there is to say of stars alone, and of friend points.</summary>
    [FromScene] private SceneObject payStoneMessageObject = null!, stoneTextObject = null!, frinedPointTextObject = null!;

    /// <summary>How many free stars there are, which some draws don't take.</summary>
    [FromScene] private SceneObject freeStoneObject = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        UpdateText();
        foreach (var icon in iconImages) icon.ShowCost(context.UseType, context.ItemId);
        stoneTextObject.Active = payStoneMessageObject.Active = context.UseType is GachaUseType.Stone or GachaUseType.ChargedStone;
        if (context.UseType == GachaUseType.ChargedStone)
        {
            payStoneMessageObject.Get<StandardText>()!.SetTextId("Gacha047");
            freeStoneObject.Active = quantityText.Object.Active = false;
        }
        frinedPointTextObject.Active = context.UseType == GachaUseType.FriendPoint;
        yield break;
    }

    private void UpdateText()
    {
        var option = context.GachaPlayCountStruct ?? new();
        var cost = new StarCost(option.Quantity, context.PayQuantity, context.FreeQuantity);
        if (Array.Find(popupTexts, row => row.useType == context.UseType) is { } text)
            useQuantityText.SetTextId(text.bodyTextId, cost.Need, context.ItemId.Length > 0 ? LanguageService.Instance.Text($"ItemName{context.ItemId}") : "");
        gachaCountText.SetTextParams(LanguageService.Instance.Text(context.GachaTitle), option.PlayCount);
        quantityText.SetTextParams(cost.Held);
        needCostText.SetTextParams(cost.Need);
        nowPayQuantityText.SetTextParams(cost.Paid);
        afterPayQuantityText.SetTextParams(cost.PaidAfter);
        nowFreeQuantityText.SetTextParams(cost.Free);
        afterFreeQuantityText.SetTextParams(cost.FreeAfter);
        nowPointText.SetTextParams(cost.Free);
        afterPointText.SetTextParams(cost.FreeAfter);
    }

    /// <summary>The menu goes first: nothing of it is to lie over the show.</summary>
    private void OnDecide()
    {
        if (IsClosing) return;
        GlobalMenuService.Instance.Header?.CloseHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        Close(() => context.OnDecide?.Invoke(context.GachaPlayCountStruct!));
    }

    public sealed class PopupText(GachaUseType useType, string bodyTextId)
    {
        public GachaUseType useType = useType;
        public string bodyTextId = bodyTextId;
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>A text id.</summary>
        public string GachaTitle = "";

        /// <summary>Free stars, tickets or points: what the player has of them.</summary>
        public int FreeQuantity;

        /// <summary>Stars that were paid for.</summary>
        public int PayQuantity;
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;

        /// <summary>The ticket, where it takes one.</summary>
        public string ItemId = "";
        public Action<GachaPlayCountStruct>? OnDecide;

        public override IEnumerator FillSample()
        {
            if (UseType == GachaUseType.None) UseType = GachaUseType.Stone;
            if (UseType == GachaUseType.Item && ItemId.Length == 0) ItemId = "1";
            (GachaTitle, FreeQuantity, PayQuantity) = ("LotteryName1", 300, 20);
            GachaPlayCountStruct ??= new() { PlayCount = 10, Quantity = UseType == GachaUseType.Item ? 10 : 250 };
            yield break;
        }
    }
}
