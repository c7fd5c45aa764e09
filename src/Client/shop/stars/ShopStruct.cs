namespace Tivane;

/// <summary>All goods that are sold for money and stars, and the player's monthly spending limit.</summary>
public sealed class ShopStruct : BaseStruct
{
    /// <summary>How much money the player may spend per month, in yen. 0 means no limit.</summary>
    public int PaymentLimit;

    /// <summary>How much money the player has spent this month, in yen.</summary>
    public int Payments;
    public PaymentLimitType PaymentLimitType;
    public PaymentShopGoodsList LimitedTimeShopGoodsList = new();
    public PaymentShopGoodsList PaymentShopGoodsList = new();
    public ShopGoodsList StaminaShopGoodsList = new();
}
