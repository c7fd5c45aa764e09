using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks how old the player is, because that limits what he may spend in a month.</summary>
public sealed class ShopAgeConfirmationView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>One for each answer, the youngest first.</summary>
    [FromScene] private StandardButton[] buttons = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        foreach (var (button, type) in buttons.Zip(EnumHelper.GetValues<PaymentLimitType>().Skip(1))) button.OnClick.Add(() => SendAge(type));
        yield break;
    }

    private void SendAge(PaymentLimitType paymentLimitType) => APIService.Instance.Send("shop/setpaymentlimittype",
        new SetPaymentLimitTypeStruct(paymentLimitType), _ =>
        ViewService.Instance.AddView(new CommonConfirmView.YesContext
        {
            TitleTextId = "Shop042",
            BodyTextId = "Shop043",
            isDisplayBackground = true,
            OnRemoved = () => Close(context.OnComplete),
        }));

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the player has answered, and knows it.</summary>
        public Action? OnComplete;
    }
}
