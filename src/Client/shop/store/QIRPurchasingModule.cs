namespace Tivane;

/// <summary>Sells by the payment page of the browser's client; anywhere else it does nothing.</summary>
public sealed class QIRPurchasingModule : PurchasingModule
{
    private const string StoreName = "QIR";

    public static QIRPurchasingModule Instance => field ??= new();

    public override void Configure() => RegisterStore(StoreName, GetStore());

    public QIRPurchasingStore? GetStore() => PlatformHelper.PlatformType == PlatformType.WebGl ? QIRPurchasingStore.Instance : null;

    public void RegisterItems(PaymentShopGoodsStruct[] items) => GetStore()?.RegisterItems(items);
}
