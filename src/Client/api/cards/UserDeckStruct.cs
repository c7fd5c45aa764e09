namespace Tivane;

/// <summary>A unit of cards that goes on stage together.</summary>
public sealed class UserDeckStruct : BaseStruct
{
    public int DeckIndex;
    public string DeckName = "";

    /// <summary>The leader's slot. It travels under this very name.</summary>
    public int LearderSlotIndex;
    public UserDeckSlotList UserDeckSlotList = new();

    public override string Key => DeckIndex.ToString();
}

public sealed class UserDeckList : BaseList<UserDeckStruct>;
