using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks for the player's age group, because it determines how much money they may spend per month.</summary>
public sealed class ShopAgeConfirmationView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>One button for each age group, the youngest first.</summary>
    [FromScene] private StandardButton[] buttons = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        // Skips the first value, NotFix, which is not an age group.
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
        /// <summary>Called after the player has chosen an age group and closed the message that confirms it.</summary>
        public Action? OnComplete;
    }
}
