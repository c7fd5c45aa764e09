namespace Tivane.SampleServer;

/// <summary>A payment in the test store.</summary>
internal sealed class Payment
{
    public string Device = "";
    public string ProductId = "";
    public string TransactionId = "";

    /// <summary>Proves it to the game server.</summary>
    public string Receipt = "";

    /// <summary>The game has told that the player has his goods.</summary>
    public bool IsConfirmed;
}

/// <summary>What a device has paid and not confirmed yet.</summary>
internal sealed class OpenPayments
{
    public List<string> Ids = [];
}

/// <summary>
/// The books of the test store, in which no real money changes hands. They know devices and payments, and nothing of players. Whatever is
/// answered is written down before.
/// </summary>
internal sealed class StoreBooks(Work work, Master master)
{
    private const string CurrencyCode = "JPY";

    public static Payment? Find(Work work, string transactionId) => work.Find<Payment>(KeyOf(transactionId));

    /// <returns>Nothing for a question that there isn't.</returns>
    public StoreReply? Answer(string question, StoreRequest request)
    {
        foreach (var id in request.Confirmed) Confirm(request.Device, id);
        return question switch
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

    /// <summary>Those that were asked for, and all that are paid, also when nobody sells them any more.</summary>
    private IEnumerable<StoreProduct> ProductsFor(StoreRequest request)
    {
        var open = PaymentsOf(OpenOf(request.Device)).ToDictionary(static payment => payment.ProductId);
        return KnownIn(request).Union(open.Keys).Select(id => Show(id, open.GetValueOrDefault(id)));
    }

    /// <summary>Nobody pays twice before he has got what he paid for.</summary>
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
