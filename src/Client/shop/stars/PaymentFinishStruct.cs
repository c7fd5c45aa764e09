namespace Tivane;

/// <summary>Reports a payment in the device's store to the game server. The reply lists what the player has received for it.</summary>
public sealed class PaymentFinishStruct : BaseStruct
{
    /// <summary>Transaction id of the payment in the device's store.</summary>
    public string PaymentId = "";
    public string Receipt = "";

    /// <summary>Id of the goods in the device's store.</summary>
    public string PaymentShopGoodsId = "";
    public ShopGoodsBuyResultList Results = new();

    public PaymentFinishStruct()
    {
    }

    public PaymentFinishStruct(string paymentId, string receipt, string paymentShopGoodsId) =>
        (PaymentId, Receipt, PaymentShopGoodsId) = (paymentId, receipt, paymentShopGoodsId);
}
