/*
 * Drives the browser store directly, with the test class as its callback, so that whatever the
 * store reports ends up as short texts in one list. The tests start purchases, pass in the payment
 * page's reply as a string, and compare the whole list, so an extra or missing report fails too.
 */
namespace Tivane.Tests.Shop;

/// <summary>Tests the store of the browser client with all kinds of replies from the payment page.</summary>
public sealed class BrowserStoreTests : IStoreCallback
{
    private static readonly ProductDefinition stars = new("stars");

    private readonly QIRPurchasingStore store = new();
    private readonly List<string> heard = [];

    public BrowserStoreTests()
    {
        store.Initialize(this);
        store.RegisterItems([new() { ProductId = "stars", Name = "Stars", Price = 480 }, new() { ProductId = "more", Name = "More Stars", Price = 980 }]);
    }

    /// <summary>
    /// A reply needs exactly two parts around one comma: "cancel,77" still counts as cancelled, but
    /// "cancel" and "success,77,88" are Unknown.
    /// </summary>
    [Theory]
    [InlineData("success,77", "stars paid 77")]
    [InlineData("success,", "stars Unknown")]
    [InlineData("success", "stars Unknown")]
    [InlineData("cancel,", "stars UserCancelled")]
    [InlineData("cancel,77", "stars UserCancelled")]
    [InlineData("cancel", "stars Unknown")]
    [InlineData("success,77,88", "stars Unknown")]
    [InlineData("", "stars Unknown")]
    public void The_payment_pages_reply_needs_a_status_and_after_a_success_a_transaction_id(string response, string outcome)
    {
        store.Purchase(stars, "");
        // While the payment for stars is open, a second purchase throws, and the message names the
        // open goods, not the requested ones.
        Assert.Contains(": stars", Assert.Throws<InvalidOperationException>(() => store.Purchase(new("more"), "")).Message);
        store.OnPurchase(response);
        Assert.Equal([outcome], heard);
        Assert.Throws<InvalidOperationException>(() => store.OnPurchase(response));
        // Must not throw: any reply, even an unreadable one, closes the payment.
        store.Purchase(stars, "");
    }

    [Fact]
    public void The_browser_store_sells_only_goods_that_the_game_has_registered()
    {
        store.RetrieveProducts([new("more"), new("other"), stars]);
        store.Purchase(new("other"), "");
        store.Purchase(stars, "");
        // Products come in the order of registration, not of the request.
        Assert.Equal(["stars 480 JPY, more 980 JPY", "other ProductUnavailable"], heard);
    }

    void IStoreCallback.OnProductsRetrieved(IReadOnlyCollection<ProductDescription> products) =>
        heard.Add(string.Join(", ",
            products.Select(static product => $"{product.StoreSpecificId} {product.Metadata.LocalizedPrice} {product.Metadata.IsoCurrencyCode}")));

    void IStoreCallback.OnSetupFailed(StoreSetupFailure reason) => heard.Add($"{reason}");

    void IStoreCallback.OnPurchaseSucceeded(string storeSpecificId, string receipt, string transactionId) =>
        heard.Add($"{storeSpecificId} paid{receipt} {transactionId}");

    void IStoreCallback.OnPurchaseFailed(string storeSpecificId, PurchaseFailure reason, string message) => heard.Add($"{storeSpecificId} {reason}");
}
