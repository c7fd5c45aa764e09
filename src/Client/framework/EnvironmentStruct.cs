namespace Tivane;

/// <summary>One server environment: where the game server and the content server are.</summary>
public sealed class EnvironmentStruct
{
    public string Environment = "";
    public string BaseUrl = "";
    public string AssetUrl = "";
}
