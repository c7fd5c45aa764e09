namespace Tivane.Engine;

/// <summary>What the game knows of a product before it asks the store.</summary>
/// <param name="Id">The game's own name for it.</param>
/// <param name="StoreSpecificId">The store's.</param>
public sealed record ProductDefinition(string Id, string StoreSpecificId)
{
    public ProductDefinition(string id) : this(id, id) { }
}

/// <summary>What the store tells of a product.</summary>
/// <param name="StoreSpecificId">The store's name for it.</param>
/// <param name="Metadata">What the player is shown.</param>
/// <param name="TransactionId">Of a payment that is still open; else empty, like its receipt.</param>
public sealed record ProductDescription(string StoreSpecificId, ProductMetadata Metadata, string TransactionId = "", string Receipt = "");

/// <param name="PriceText">The price as the store writes it.</param>
/// <param name="IsoCurrencyCode">Such as JPY.</param>
public sealed record ProductMetadata(string PriceText, string Title, string Description, string IsoCurrencyCode, decimal LocalizedPrice)
{
    public static readonly ProductMetadata None = new("", "", "", "", 0);
}

/// <summary>Something that a store sells. While a payment for it is open, it has the payment's id and receipt.</summary>
public sealed class Product(ProductDefinition definition)
{
    public ProductDefinition Definition => definition;

    public ProductMetadata Metadata { get; internal set; } = ProductMetadata.None;

    public string TransactionId { get; internal set; } = "";

    public string Receipt { get; internal set; } = "";

    public bool IsPaymentOpen => TransactionId.Length > 0;

    /// <summary>A purchase has failed without an answer, and may be paid for all the same: only the store knows.</summary>
    public bool IsInDoubt { get; internal set; }
}
