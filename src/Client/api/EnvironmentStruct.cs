namespace Tivane;

/// <summary>One server environment.</summary>
public sealed class EnvironmentStruct : BaseStruct
{
    /// <summary>Its name.</summary>
    public string Environment = "";
    public string AppId = "";

    /// <summary>The game server; ends with a slash.</summary>
    public string BaseUrl = "";
    public string PaymentUrl = "";
    public string ImageUrl = "";

    /// <summary>The content server.</summary>
    public string AssetUrl = "";
}
