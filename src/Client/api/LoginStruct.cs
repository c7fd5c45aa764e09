namespace Tivane;

/// <summary>The server's reply to a login.</summary>
public sealed class LoginStruct : BaseStruct
{
    // Not read by the client.
    public int Result;
    public string PhpSessId = "";
    public string UserId = "";
}
