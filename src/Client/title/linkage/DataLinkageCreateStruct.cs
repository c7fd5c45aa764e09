namespace Tivane;

/// <summary>Requests a code for the transfer of the player's account to another device. The reply contains the code.</summary>
public sealed class DataLinkageCreateStruct : BaseStruct
{
    public string LinkageId = "";
    public string Token = "";

    /// <summary>The password that protects the code. Set only in the request.</summary>
    public string Password = "";
}
