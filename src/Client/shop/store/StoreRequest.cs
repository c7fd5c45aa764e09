namespace Tivane;

/// <summary>Body of every request to the test store.</summary>
public sealed class StoreRequest
{
    /// <summary>Id of the device. Payments belong to the device, no matter which player is logged in.</summary>
    public string Device = "";
    public List<string> ProductIds = [];

    /// <summary>Ids of payments whose goods the player has received. They are sent with every request until the store has replied to one.</summary>
    public List<string> Confirmed = [];
}

public sealed class StoreReply
{
    public List<StoreProduct> Products = [];
}

/// <summary>A product as described by the test store.</summary>
public sealed class StoreProduct
{
    public string ProductId = "";
    public string Title = "";
    public string Description = "";
    public int Price;
    public string CurrencyCode = "";

    /// <summary>Id of a payment for this product that isn't confirmed yet, otherwise "". The same holds for <see cref="Receipt"/>.</summary>
    public string TransactionId = "";
    public string Receipt = "";
}
