namespace Tivane;

/// <summary>
/// The addresses of the servers that belong together as one environment, such as the one for tests. The client doesn't use AppId, PaymentUrl and
/// ImageUrl.
/// </summary>
public sealed class EnvironmentStruct : BaseStruct
{
    /// <summary>The name of the environment.</summary>
    public string Environment = "";
    public string AppId = "";

    /// <summary>The base address of the game server. It ends with a slash.</summary>
    public string BaseUrl = "";
    public string PaymentUrl = "";
    public string ImageUrl = "";

    /// <summary>The base address of the content server.</summary>
    public string AssetUrl = "";
}
