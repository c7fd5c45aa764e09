namespace Tivane;

/// <summary>Asks for a code that takes the player's account to another device, and is it.</summary>
public sealed class DataLinkageCreateStruct : BaseStruct
{
    public string LinkageId = "";
    public string Token = "";

    /// <summary>Only the client sends it.</summary>
    public string Password = "";
}
