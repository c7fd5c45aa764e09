namespace Tivane;

/// <summary>Who would help in a live. Each time it is asked for, others are there.</summary>
public sealed class SupportSelectDisplayStruct : BaseStruct
{
    /// <summary>Names this very choice to the server.</summary>
    public string SupporterListVersion = "";
    public SupportSelectSupporterList SupporterList = new();

    public override string Key => SupporterListVersion;
}

public sealed class SupportSelectSupporterList : BaseList<SupportSelectSupporterStruct>;

/// <summary>Another player with the card that he lends.</summary>
public sealed class SupportSelectSupporterStruct : BaseStruct
{
    public string PlayerId = "";
    public string CardId = "";
    public string CharacterId = "";
    public string GroupId = "";
    public string Nickname = "";

    /// <summary>A text id, like those of the skill.</summary>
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
