namespace Tivane;

/// <summary>A room decoration that is for sale. No screen uses the records in this file.</summary>
public sealed class DecorationShopGoodsStruct : BaseStruct
{
    public string ShopGoodsId = "";
    public string Icon = "";
    public ShopCategory Category;
    public string Name = "";
    public string Description = "";
    public PaymentType Payment = PaymentType.Gold;
    public int Price;
    public int HaveQuantity;
    public int BoughtQuantity;
    public int LimitQuantity;
    public bool IsNew;
    public bool IsLimited;
    public bool IsSelectQuantity;
    public int DisplayOrder;
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => ShopGoodsId;
}

public sealed class DecorationShopGoodsList : BaseList<DecorationShopGoodsStruct>;

/// <summary>Request to buy a number of decorations.</summary>
public sealed class DecorationShopGoodsBuyStruct(string shopGoodsId, int quantity) : BaseStruct
{
    public string ShopGoodsId = shopGoodsId;
    public int Quantity = quantity;

    public DecorationShopGoodsBuyStruct() : this("", 0) { }

    public override string Key => ShopGoodsId;
}

/// <summary>The currencies for room decorations.</summary>
public enum PaymentType
{
    Gold = 1, Medal = 2, Stone = 3,
}
