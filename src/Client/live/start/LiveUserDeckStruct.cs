namespace Tivane;

/// <summary>The deck with which the player plays a live.</summary>
public class LiveUserDeckStruct : BaseStruct
{
    public int DeckIndex;

    /// <summary>Slot of the leader's card, counted from 1.</summary>
    public int LearderSlotIndex;
    public LiveSkillStruct? LiveLeaderSkill;
    public string LeaderSkillVoiceId = "";
    public LiveUserDeckSlotList? LiveUserDeckSlotList;

    /// <summary>Voice line that the leader speaks when the last note enters its lane.</summary>
    public string LastNortsVoiceId = "";
    public string FullComboVoiceId = "";
    public string PerfectFullComboVoiceId = "";

    public LiveUserDeckStruct() { }

    public LiveUserDeckStruct(int deckIndex) => DeckIndex = deckIndex;

    public override string Key => DeckIndex.ToString();
}

public class LiveUserDeckSlotList : BaseList<LiveUserDeckSlotStruct>;

public class LiveUserDeckSlotStruct : BaseStruct
{
    /// <summary>Position in the deck, counted from 1.</summary>
    public int SlotIndex;
    public string CardId = "";
    public string CharacterId = "";

    /// <summary>Id of the costume that the idol wears on the stage.</summary>
    public string DressId = "";
    public AttributeType Attribute;

    /// <summary>The card's strength in rock. Pops and Ballade are those in the other two kinds of music.</summary>
    public int Rock;
    public int Pops;
    public int Ballade;
    public LiveSkillStruct? LiveCardSkill;
    public List<string> SkillVoiceIds = [];

    public override string Key => SlotIndex.ToString();
}
