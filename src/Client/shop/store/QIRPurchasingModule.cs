namespace Tivane;

/// <summary>Provides the store of the browser version, which is the payment page around the game. On other platforms it provides no store.</summary>
public sealed class QIRPurchasingModule : PurchasingModule
{
    private const string StoreName = "QIR";

    public static QIRPurchasingModule Instance => field ??= new();

    public override void Configure() => RegisterStore(StoreName, GetStore());

    public QIRPurchasingStore? GetStore() => PlatformHelper.PlatformType == PlatformType.WebGl ? QIRPurchasingStore.Instance : null;

    public void RegisterItems(PaymentShopGoodsStruct[] items) => GetStore()?.RegisterItems(items);
}
