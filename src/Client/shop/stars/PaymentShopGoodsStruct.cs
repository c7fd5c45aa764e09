namespace Tivane;

/// <summary>Goods that are sold for real money.</summary>
public sealed class PaymentShopGoodsStruct : ShopGoodsBaseStruct
{
    /// <summary>Picture for the payment page of the browser version. <see cref="PaymentShopId"/> is only used there, too.</summary>
    public string ImageUrl = "";

    /// <summary>Id of the goods in the device's store.</summary>
    public string ProductId = "";
    public string PaymentShopId = "";
}

public sealed class PaymentShopGoodsList : BaseList<PaymentShopGoodsStruct>;
