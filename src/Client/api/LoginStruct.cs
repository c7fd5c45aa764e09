namespace Tivane;

/// <summary>The server's reply to a login.</summary>
public sealed class LoginStruct : BaseStruct
{
    public int Result;
    public string PhpSessId = "";
    public string UserId = "";
}
