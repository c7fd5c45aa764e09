namespace Tivane;

/// <summary>Asks which accounts there are to choose from, by a code and its password.</summary>
public sealed class DataLinkageReadStruct : BaseStruct
{
    public string LinkageId = "";
    public string Token = "";
    public string Password = "";

    /// <summary>What this device plays with now; without an id when that is nothing to keep.</summary>
    public DataLinkageUserStruct Current = new();

    /// <summary>What the code stands for.</summary>
    public DataLinkageUserStruct Source = new();
}
