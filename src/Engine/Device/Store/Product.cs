namespace Tivane.Engine;

/// <summary>The ids of a product. The game has them before it requests the product's description from the store.</summary>
/// <param name="Id">The id that the game uses.</param>
/// <param name="StoreSpecificId">The id that the store uses.</param>
public sealed record ProductDefinition(string Id, string StoreSpecificId)
{
    public ProductDefinition(string id) : this(id, id) { }
}

/// <summary>The store's description of a product.</summary>
/// <param name="StoreSpecificId">The id that the store uses.</param>
/// <param name="Metadata">Texts and price to show to the player.</param>
/// <param name="TransactionId">
/// Id of a payment for this product that is not confirmed yet. Empty if there is none; then the receipt is empty too.
/// </param>
public sealed record ProductDescription(string StoreSpecificId, ProductMetadata Metadata, string TransactionId = "", string Receipt = "");

/// <param name="PriceText">The price with its currency, formatted by the store.</param>
/// <param name="IsoCurrencyCode">Three letters, such as JPY.</param>
public sealed record ProductMetadata(string PriceText, string Title, string Description, string IsoCurrencyCode, decimal LocalizedPrice)
{
    public static readonly ProductMetadata None = new("", "", "", "", 0);
}

/// <summary>A product of the store. While a payment for it is not confirmed, it also has the payment's id and receipt.</summary>
public sealed class Product(ProductDefinition definition)
{
    public ProductDefinition Definition => definition;

    public ProductMetadata Metadata { get; internal set; } = ProductMetadata.None;

    public string TransactionId { get; internal set; } = "";

    public string Receipt { get; internal set; } = "";

    public bool IsPaymentOpen => TransactionId.Length > 0;

    /// <summary>
    /// Whether a purchase failed for an unknown reason. The player may have paid nevertheless, so the product is requested again to find out.
    /// </summary>
    public bool IsInDoubt { get; internal set; }
}
