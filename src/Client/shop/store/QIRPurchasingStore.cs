using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The store of the browser version: the web page around the game takes the payment, and replies with a status and a transaction id.
/// </summary>
public sealed class QIRPurchasingStore : Singleton<QIRPurchasingStore>, IStore
{
    private const string CurrencyCode = "JPY";

    private IStoreCallback? biller;
    private PaymentShopGoodsStruct[] items = [];
    private ProductDefinition? purchasingProduct;

    static QIRPurchasingStore() => Tivane_QIRPurchasingStore_RegisterCallback(Tivane_QIRPurchasingStore_OnResponse);

    /// <summary>Called by the web page with the result of a payment.</summary>
    public static void Tivane_QIRPurchasingStore_OnResponse(string response) => Instance.OnPurchase(response);

    /// <summary>Sets the goods that can be bought. Names and prices come from here, because the web page doesn't provide any.</summary>
    public void RegisterItems(PaymentShopGoodsStruct[] items) => this.items = items;

    public void Initialize(IStoreCallback callback) => biller = callback;

    public void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products) => biller!.OnProductsRetrieved([..
        from item in items
        where products.Any(product => product.StoreSpecificId == item.ProductId)
        select new ProductDescription(item.ProductId,
            new(item.Price.ToString(CultureInfo.InvariantCulture), item.Name, item.Description, CurrencyCode, item.Price))]);

    public void Purchase(ProductDefinition product, string developerPayload)
    {
        if (purchasingProduct is { } earlier) throw new InvalidOperationException($"決済中の商品情報があるため新規で購入処理を開始できません: {earlier.StoreSpecificId}");
        if (Array.Find(items, item => item.ProductId == product.StoreSpecificId) is not { } goods)
        {
            biller!.OnPurchaseFailed(product.StoreSpecificId, PurchaseFailure.ProductUnavailable, "商品が無効です");
            return;
        }
        purchasingProduct = product;
        Tivane_QIRPurchasingStore_Purchase(FieldJson.Write(goods));
    }

    public void FinishTransaction(ProductDefinition product, string transactionId)
    {
        // The web page needs no confirmation, because it keeps no payments open.
    }

    /// <param name="response">"success" or "cancel", followed by a comma and the transaction id.</param>
    public void OnPurchase(string response)
    {
        if (purchasingProduct is not { } product) throw new InvalidOperationException($"決済対象の商品情報が無いため処理を継続できません: {response}");
        purchasingProduct = null;
        var (status, transactionId) = response.Split(',') is [var first, var second] ? (first, second) : ("", "");
        if (status == "success" && transactionId.Length > 0) biller!.OnPurchaseSucceeded(product.StoreSpecificId, "", transactionId);
        else biller!.OnPurchaseFailed(product.StoreSpecificId, status == "cancel" ? PurchaseFailure.UserCancelled : PurchaseFailure.Unknown, "");
    }

    private static void Tivane_QIRPurchasingStore_RegisterCallback(Action<string> callback)
    {
        // In a browser, the web page would store the callback. The desktop program has no such page.
    }

    private static void Tivane_QIRPurchasingStore_Purchase(string request)
    {
    }
}
