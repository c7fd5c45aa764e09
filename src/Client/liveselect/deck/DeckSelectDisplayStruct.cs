namespace Tivane;

/// <summary>
/// Request and reply for the deck selection. The request names the supporter and the song's attribute. The reply contains how strong each deck is with
/// them, and the settings that the player chose last time.
/// </summary>
public sealed class DeckSelectDisplayStruct : BaseStruct
{
    /// <summary>Version of the supporter list from which the player has selected the supporter.</summary>
    public string SupporterListVersion = "";
    public string SupporterPlayerId = "";

    /// <summary>Whether the supporter is a friend of the player.</summary>
    public bool IsFriend;
    public AttributeType Attribute;
    public bool IsAuto;
    public LiveBoostType LiveBoost;
    public int DeckIndex;
    public DeckSelectUserDeckList? UserDeckList;

    public override string Key => SupporterListVersion;
}

public sealed class DeckSelectUserDeckList : BaseList<DeckSelectUserDeckStruct>;

/// <summary>The strength of a deck with the selected supporter and song.</summary>
public sealed class DeckSelectUserDeckStruct : BaseStruct
{
    public int DeckIndex;
    public int Rock;
    public int Pops;
    public int Ballade;

    /// <summary>The strength that the supporter and the song's attribute add to <see cref="Total"/>.</summary>
    public int UpParameter;

    /// <summary>The event bonus of all cards, in hundredths of a percent.</summary>
    public int TotalEventBonus;

    public int Total => Rock + Pops + Ballade;

    public override string Key => DeckIndex.ToString();
}
