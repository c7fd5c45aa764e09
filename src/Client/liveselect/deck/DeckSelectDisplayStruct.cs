namespace Tivane;

/// <summary>Tells the server who helps with which kind of song, and what the decks are worth there. It also knows what the player chose last time.</summary>
public sealed class DeckSelectDisplayStruct : BaseStruct
{
    public string SupporterListVersion = "";
    public string SupporterPlayerId = "";
    public bool IsFriend;
    public AttributeType Attribute;
    public bool IsAuto;
    public LiveBoostType LiveBoost;
    public int DeckIndex;
    public DeckSelectUserDeckList? UserDeckList;

    public override string Key => SupporterListVersion;
}

public sealed class DeckSelectUserDeckList : BaseList<DeckSelectUserDeckStruct>;

/// <summary>What a deck is worth.</summary>
public sealed class DeckSelectUserDeckStruct : BaseStruct
{
    public int DeckIndex;
    public int Rock;
    public int Pops;
    public int Ballade;

    /// <summary>What the supporter and the song's attribute add.</summary>
    public int UpParameter;

    /// <summary>In hundredths of a percent.</summary>
    public int TotalEventBonus;

    public int Total => Rock + Pops + Ballade;

    public override string Key => DeckIndex.ToString();
}
