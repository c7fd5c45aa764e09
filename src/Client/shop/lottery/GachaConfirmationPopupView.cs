using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm a draw, and shows what they have of its currency before and after paying.</summary>
public sealed class GachaConfirmationPopupView : FramedPopupView, IViewDidAddHandler
{
    /// <summary>Text ids of the question whether to pay, by currency.</summary>
    private readonly PopupText[] popupTexts =
    [
        new(GachaUseType.Stone, "Gacha017"), new(GachaUseType.ChargedStone, "Gacha017"), new(GachaUseType.Item, "Gacha036"),
        new(GachaUseType.FriendPoint, "Gacha037"),
    ];

    /// <summary>The question whether to pay, the price, what the player has in total, and the gacha's name with the number of cards.</summary>
    [FromScene] private StandardText useQuantityText = null!, needCostText = null!, quantityText = null!, gachaCountText = null!;

    /// <summary>What the player has before and after paying: bought stars, free stars and, below, friend points.</summary>
    [FromScene] private StandardText nowPayQuantityText = null!, afterPayQuantityText = null!, nowFreeQuantityText = null!, afterFreeQuantityText = null!;
    [FromScene] private StandardText nowPointText = null!, afterPointText = null!;
    [FromScene] private ImageSelector[] iconImages = [];

    /// <summary>Parts that depend on the currency: the first two are shown for prices in stars, the third for prices in friend points.</summary>
    [FromScene] private SceneObject payStoneMessageObject = null!, stoneTextObject = null!, frinedPointTextObject = null!;

    /// <summary>The number of the player's free stars. Hidden for draws that only accept bought stars.</summary>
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
            // This text says that only bought stars count.
            payStoneMessageObject.Get<StandardText>()!.SetTextId("Gacha047");
            // Free stars don't count for this price. So neither their number is shown nor the total, which would equal the bought stars.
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

    /// <summary>Closes the menu bars before the draw starts, so that they don't cover the draw animation.</summary>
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

        /// <summary>Free stars, tickets or friend points that the player has, depending on <see cref="UseType"/>.</summary>
        public int FreeQuantity;

        /// <summary>Bought stars that the player has.</summary>
        public int PayQuantity;
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;

        /// <summary>Id of the ticket if the price is in tickets, otherwise "".</summary>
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
