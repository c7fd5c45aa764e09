namespace Tivane;

/// <summary>The login data of a new guest account.</summary>
public sealed class GuestStruct : BaseStruct
{
    public string GuestId = "";
    public string AuthToken = "";
}
