namespace Tivane;

/// <summary>Sends the account with which this device should continue. The reply contains the login for it.</summary>
public sealed class DataLinkageSelectStruct : BaseStruct
{
    public string LinkageId = "";
    public string Token = "";
    public string Password = "";

    /// <summary>Id of the selected account.</summary>
    public string UserId = "";

    /// <summary>The new login, together with <see cref="AuthToken"/>. Both are empty if the device keeps its present login.</summary>
    public string GuestId = "";
    public string AuthToken = "";

    // Not used.
    public bool IsContinuous;
}
