using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Tells the player how many stars they lack for a purchase, and offers to open the shop that sells stars.</summary>
public sealed class StoneShortageConfirmationPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private StandardText shortageQuantityText = null!, freeQunatityText = null!, payQuantityText = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        shortageQuantityText.SetTextId(context.IsPayOnly ? "StoneShortage006" : "StoneShortage002",
            new StarCost(context.NeedQunatity, context.PayQuantity, context.FreeQuantity, context.IsPayOnly).Missing);
        freeQunatityText.SetTextParams(context.FreeQuantity);
        payQuantityText.SetTextParams(context.PayQuantity);
        yield break;
    }

    private void OnDecide() => Close(() =>
    {
        if (context.SubstituteDecide is { } decide) decide((int)ShopView.TabType.Star);
        else ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Star });
    });

    public sealed class Context : TivaneViewContext
    {
        public int NeedQunatity;
        public int FreeQuantity;
        public int PayQuantity;

        /// <summary>Whether only bought stars are accepted.</summary>
        public bool IsPayOnly;

        /// <summary>Called with the number of the shop's star tab instead of opening the shop. If null, the shop opens.</summary>
        public Action<int>? SubstituteDecide;

        /// <summary>Returns the context for a cost that the player can't pay.</summary>
        public static Context Of(StarCost cost, Action<int>? substituteDecide = null) =>
            new()
            {
                NeedQunatity = cost.Need,
                PayQuantity = cost.Paid,
                FreeQuantity = cost.Free,
                IsPayOnly = cost.IsPaidOnly,
                SubstituteDecide = substituteDecide,
            };

        public override IEnumerator FillSample()
        {
            (NeedQunatity, FreeQuantity, PayQuantity) = (500, 300, 20);
            yield break;
        }
    }
}
