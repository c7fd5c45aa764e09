/*
 * Supplies the star goods that the inherited code lists, checks and sells.
 */
namespace Tivane;

public sealed class ShopStarContent : ShopPaymentContent
{
    protected override PaymentShopGoodsList Goods => Shop.PaymentShopGoodsList;
}
