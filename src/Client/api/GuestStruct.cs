namespace Tivane;

/// <summary>A new account.</summary>
public sealed class GuestStruct : BaseStruct
{
    public string GuestId = "";
    public string AuthToken = "";
}
