namespace Tivane;

/// <summary>The versions of the client, of the master data and of the assets. No call uses this record yet.</summary>
public sealed class VersionStruct : BaseStruct
{
    public string Client = "";
    public string Master = "";
    public string Assets = "";
}
