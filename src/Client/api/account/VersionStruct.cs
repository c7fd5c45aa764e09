namespace Tivane;

public sealed class VersionStruct : BaseStruct
{
    public string Client = "";
    public string Master = "";
    public string Assets = "";
}
