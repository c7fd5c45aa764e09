namespace Tivane.SampleServer;

/// <summary>A payment in the test store.</summary>
internal sealed class Payment
{
    public string Device = "";
    public string ProductId = "";
    public string TransactionId = "";

    /// <summary>A secret text that proves the payment to the game server.</summary>
    public string Receipt = "";

    /// <summary>Whether the game has confirmed that the player got the goods.</summary>
    public bool IsConfirmed;
}

/// <summary>Ids of the payments that a device has made and the game hasn't confirmed yet.</summary>
internal sealed class OpenPayments
{
    public List<string> Ids = [];
}

/// <summary>
/// Simulates an app store, without real money. Like a real one, it stores products and payments for each device and has no information about players.
/// </summary>
internal sealed class StoreBooks(Work work, Master master)
{
    private const string CurrencyCode = "JPY";

    public static Payment? Find(Work work, string transactionId) => work.Find<Payment>(KeyOf(transactionId));

    /// <returns>Null if the store has no function of this name.</returns>
    public StoreReply? Answer(string function, StoreRequest request)
    {
        foreach (var id in request.Confirmed) Confirm(request.Device, id);
        return function switch
        {
            "products" => new() { Products = [.. ProductsFor(request)] },
            "buy" => new() { Products = [.. KnownIn(request).Select(id => Show(id, Pay(request.Device, id)))] },
            "confirm" => new(),
            _ => null,
        };
    }

    private static string KeyOf(string transactionId) => "payment/" + transactionId;

    private OpenPayments OpenOf(string device) =>
        work.Find<OpenPayments>("store/" + device) ?? work.Put("store/" + device, new OpenPayments());

    private IEnumerable<Payment> PaymentsOf(OpenPayments open) => open.Ids.Select(id => Find(work, id)).OfType<Payment>();

    private ShopGoods? GoodsOf(string productId) => master.Of<ShopGoods>().FirstOrDefault(goods => goods.ProductId == productId);

    private IEnumerable<string> KnownIn(StoreRequest request) => request.ProductIds.Where(id => GoodsOf(id) is not null);

    /// <summary>
    /// Returns the requested products, and those that the device has paid for without a confirmation, even if they are no longer sold.
    /// </summary>
    private IEnumerable<StoreProduct> ProductsFor(StoreRequest request)
    {
        var open = PaymentsOf(OpenOf(request.Device)).ToDictionary(static payment => payment.ProductId);
        return KnownIn(request).Union(open.Keys).Select(id => Show(id, open.GetValueOrDefault(id)));
    }

    /// <summary>
    /// Pays for a product. If the device has an unconfirmed payment for the same product, returns that one instead, so that nobody pays twice.
    /// </summary>
    private Payment Pay(string device, string productId)
    {
        var open = OpenOf(device);
        if (PaymentsOf(open).FirstOrDefault(payment => payment.ProductId == productId) is { } paid) return paid;
        var payment = new Payment { Device = device, ProductId = productId, TransactionId = Accounts.NewSecret(), Receipt = Accounts.NewSecret() };
        open.Ids.Add(payment.TransactionId);
        return work.Put(KeyOf(payment.TransactionId), payment);
    }

    private void Confirm(string device, string transactionId)
    {
        if (OpenOf(device).Ids.Remove(transactionId) && Find(work, transactionId) is { } payment) payment.IsConfirmed = true;
    }

    private StoreProduct Show(string productId, Payment? payment) => new()
    {
        ProductId = productId,
        Title = GoodsOf(productId)?.Name ?? "",
        Description = GoodsOf(productId)?.Description ?? "",
        Price = GoodsOf(productId)?.Price ?? 0,
        CurrencyCode = CurrencyCode,
        TransactionId = payment?.TransactionId ?? "",
        Receipt = payment?.Receipt ?? "",
    };
}
