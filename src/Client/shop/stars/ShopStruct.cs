namespace Tivane;

/// <summary>All that the shop sells for money and stars, and what the player may still spend this month.</summary>
public sealed class ShopStruct : BaseStruct
{
    /// <summary>How much money a month; 0 for as much as he likes.</summary>
    public int PaymentLimit;

    /// <summary>How much of it he has spent.</summary>
    public int Payments;
    public PaymentLimitType PaymentLimitType;
    public PaymentShopGoodsList LimitedTimeShopGoodsList = new();
    public PaymentShopGoodsList PaymentShopGoodsList = new();
    public ShopGoodsList StaminaShopGoodsList = new();
}
