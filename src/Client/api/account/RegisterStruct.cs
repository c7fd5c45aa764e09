namespace Tivane;

/// <summary>No call uses this record yet.</summary>
public sealed class RegisterStruct : BaseStruct
{
    public string SPID = "";
}
