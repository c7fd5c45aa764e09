/*
 * Hands the first purchase result in the context to a single ShopPurchasedItem and plays the
 * receive sound while loading. The context stays in a field, because its callback is needed again
 * when the view is removed.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the result of a purchase that contained only one kind of item.</summary>
public sealed class ShopPurchasedView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private ShopPurchasedItem displayItem = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        // A null or empty list hides the row, and the pattern below then matches nothing. Results
        // after the first are ignored.
        displayItem.Object.Active = context.ShopGoods is { Count: > 0 };
        if (context.ShopGoods is { ListData: [var item, ..] }) displayItem.OnSetItem(item);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReceive);
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // Runs before the base effect is yielded, so the callback doesn't wait for the closing
        // effect.
        context.OnComplete?.Invoke();
        yield return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    public sealed class Context : TivaneViewContext
    {
        public ShopGoodsBuyResultList? ShopGoods;

        /// <summary>Called when the pop-up starts to close.</summary>
        public Action? OnComplete;

        public override IEnumerator FillSample()
        {
            // Stamina from 20 to 120 makes the row switch to its stamina group.
            ShopGoods ??= new() { ListData = [new()
            {
                Type = PresentType.Stamina,
                TypeId = "6",
                Name = "ItemName6",
                BeforeQuantity = 20,
                AfterQuantity = 120,
            }] };
            yield break;
        }
    }
}
