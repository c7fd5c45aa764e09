namespace Tivane;

/// <summary>What the test store is asked, in whatever matter.</summary>
public sealed class StoreRequest
{
    /// <summary>Whoever plays on it: payments belong to the device.</summary>
    public string Device = "";
    public List<string> ProductIds = [];

    /// <summary>Payments whose goods the player has got. They are told with every request until one is answered.</summary>
    public List<string> Confirmed = [];
}

public sealed class StoreReply
{
    public List<StoreProduct> Products = [];
}

/// <summary>What the test store knows of a product.</summary>
public sealed class StoreProduct
{
    public string ProductId = "";
    public string Title = "";
    public string Description = "";
    public int Price;
    public string CurrencyCode = "";

    /// <summary>Of a payment that is not confirmed yet, like the receipt.</summary>
    public string TransactionId = "";
    public string Receipt = "";
}
