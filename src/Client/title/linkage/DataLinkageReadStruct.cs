namespace Tivane;

/// <summary>Sends a transfer code and its password. The reply contains the accounts from which the player can choose.</summary>
public sealed class DataLinkageReadStruct : BaseStruct
{
    public string LinkageId = "";
    public string Token = "";
    public string Password = "";

    /// <summary>The account that this device uses now. Its id is empty for a new account in which the player hasn't entered a name yet.</summary>
    public DataLinkageUserStruct Current = new();

    /// <summary>The account for which the transfer code was created.</summary>
    public DataLinkageUserStruct Source = new();
}
