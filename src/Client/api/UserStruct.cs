namespace Tivane;

/// <summary>The player's account and profile, as stored on the game server. PlatformId, SpId and LastName aren't used.</summary>
public sealed class UserStruct : BaseStruct
{
    public string UserId = "";

    /// <summary>The id that other players enter to find this player.</summary>
    public string PlayerId = "";
    public string PlatformId = "";
    public string SpId = "";
    public string Nickname = "";

    /// <summary>
    /// The id of the player's favourite card. <see cref="CardId"/> and <see cref="CharacterId"/> are the form and the idol of the same card.
    /// </summary>
    public string UserCardId = "";
    public string FirstName = "";
    public string FamilyName = "";
    public string LastName = "";
    public string CardId = "";
    public string CharacterId = "";
    public int MainDeckIndex;

    public override string Key => UserId;
}
