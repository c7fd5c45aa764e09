namespace Tivane;

/// <summary>The player, as the server knows him.</summary>
public sealed class UserStruct : BaseStruct
{
    public string UserId = "";

    /// <summary>The id by which other players find him.</summary>
    public string PlayerId = "";
    public string PlatformId = "";
    public string SpId = "";
    public string Nickname = "";

    /// <summary>His favourite card; its form and its idol follow below.</summary>
    public string UserCardId = "";
    public string FirstName = "";
    public string FamilyName = "";
    public string LastName = "";
    public string CardId = "";
    public string CharacterId = "";
    public int MainDeckIndex;

    public override string Key => UserId;
}
