/*
 * Creates one ShopPurchasedItem row under itemRoot for each result in the context, in list order,
 * and then plays the receive sound. Nothing is kept after loading, since the rows receive their
 * data as they are created.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the result of a purchase that contained several kinds of items.</summary>
public sealed class ShopSetPurchasedView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>Template with a <see cref="ShopPurchasedItem"/>, for each kind of item.</summary>
    [FromScene] private Template purchasedItem = null!;
    [FromScene] private SceneObject itemRoot = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // A missing context, a null list of results or null ListData all fall back to an empty
        // list, so no rows appear but the sound still plays.
        foreach (var goods in viewLoadEvent.GetContext<Context>()?.ShopGoods?.ListData ?? [])
            purchasedItem.Create<ShopPurchasedItem>(itemRoot, item => item.OnSetItem(goods));
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReceive);
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        public ShopGoodsBuyResultList? ShopGoods;

        public override IEnumerator FillSample()
        {
            // The stars leave BeforeQuantity at 0, so their row shows a difference of 120 - 0 =
            // 120; the items give 3 and 5.
            ShopGoods ??= new()
            {
                ListData =
                [
                    new() { Type = PresentType.PaymentStar, TypeId = "102", Name = "ShopPaidStars", AfterQuantity = 120 },
                    new() { Type = PresentType.Item, TypeId = "1", Name = "ItemName1", BeforeQuantity = 3, AfterQuantity = 6 },
                    new() { Type = PresentType.Item, TypeId = "7", Name = "ItemName7", BeforeQuantity = 10, AfterQuantity = 15 },
                ],
            };
            yield break;
        }
    }
}
