namespace Tivane;

/// <summary>Goods that are paid for with money.</summary>
public sealed class PaymentShopGoodsStruct : ShopGoodsBaseStruct
{
    /// <summary>For the payment page of the browser's client, like the shop's id.</summary>
    public string ImageUrl = "";

    /// <summary>What the device's store calls them.</summary>
    public string ProductId = "";
    public string PaymentShopId = "";
}

public sealed class PaymentShopGoodsList : BaseList<PaymentShopGoodsStruct>;
