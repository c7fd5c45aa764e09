namespace Tivane;

/// <summary>The supporters from whom the player can choose. The server returns others with each request.</summary>
public sealed class SupportSelectDisplayStruct : BaseStruct
{
    /// <summary>
    /// Identifies this list of supporters. It is sent back together with the selected supporter, so that the server can check the selection.
    /// </summary>
    public string SupporterListVersion = "";
    public SupportSelectSupporterList SupporterList = new();

    public override string Key => SupporterListVersion;
}

public sealed class SupportSelectSupporterList : BaseList<SupportSelectSupporterStruct>;

/// <summary>Another player who can help in a song, with the card that this player lends.</summary>
public sealed class SupportSelectSupporterStruct : BaseStruct
{
    public string PlayerId = "";
    public string CardId = "";
    public string CharacterId = "";

    /// <summary>The troupe of the idol on the card.</summary>
    public string GroupId = "";
    public string Nickname = "";

    /// <summary>A text id, like the name and description of the skill.</summary>
    public string CardName = "";
    public int Rock;
    public int Pops;
    public int Ballade;
    public string LeaderSkillName = "";
    public string LeaderSkillDescription = "";
    public bool IsFriend;
    public EventBonusList EventBonusList = new();

    public override string Key => PlayerId;
}
