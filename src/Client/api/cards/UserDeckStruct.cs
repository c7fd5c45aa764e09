namespace Tivane;

/// <summary>A deck: the cards whose idols perform together on stage.</summary>
public sealed class UserDeckStruct : BaseStruct
{
    public int DeckIndex;
    public string DeckName = "";

    /// <summary>
    /// The slot index of the deck's leader. The name is misspelt, but must stay as it is, because it is a key in the JSON that the server sends.
    /// </summary>
    public int LearderSlotIndex;
    public UserDeckSlotList UserDeckSlotList = new();

    public override string Key => DeckIndex.ToString();
}

public sealed class UserDeckList : BaseList<UserDeckStruct>;
