namespace Tivane;

/// <summary>Chooses the account that this device goes on with, and brings its login.</summary>
public sealed class DataLinkageSelectStruct : BaseStruct
{
    public string LinkageId = "";
    public string Token = "";
    public string Password = "";

    /// <summary>Of the chosen account.</summary>
    public string UserId = "";

    /// <summary>With the token below the new login; both are empty when the device keeps the one that it has.</summary>
    public string GuestId = "";
    public string AuthToken = "";
    public bool IsContinuous;
}
