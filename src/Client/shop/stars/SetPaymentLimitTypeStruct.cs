/*
 * Carries the age group chosen in ShopAgeConfirmationView to the server, as the body of
 * shop/setpaymentlimittype.
 */
namespace Tivane;

public sealed class SetPaymentLimitTypeStruct : BaseStruct
{
    public PaymentLimitType PaymentLimitType;

    public SetPaymentLimitTypeStruct()
    {
    }

    public SetPaymentLimitTypeStruct(PaymentLimitType paymentLimitType) => PaymentLimitType = paymentLimitType;
}
