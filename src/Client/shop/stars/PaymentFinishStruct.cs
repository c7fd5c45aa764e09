namespace Tivane;

/// <summary>Reports a payment in the device's store. The answer says what it has brought.</summary>
public sealed class PaymentFinishStruct : BaseStruct
{
    /// <summary>The store's transaction.</summary>
    public string PaymentId = "";
    public string Receipt = "";

    /// <summary>What the store calls the goods.</summary>
    public string PaymentShopGoodsId = "";
    public ShopGoodsBuyResultList Results = new();

    public PaymentFinishStruct()
    {
    }

    public PaymentFinishStruct(string paymentId, string receipt, string paymentShopGoodsId) =>
        (PaymentId, Receipt, PaymentShopGoodsId) = (paymentId, receipt, paymentShopGoodsId);
}
