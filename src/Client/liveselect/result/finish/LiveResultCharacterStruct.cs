namespace Tivane;

/// <summary>An idol of the deck that was used for a song, with the change of her friendship with the player.</summary>
public sealed class LiveResultCharacterStruct : BaseStruct
{
    public string CharacterId = "";

    /// <summary>The idol's slot in the deck, starting at 1.</summary>
    public int SlotIndex;
    public string DressId = "";
    public IntimacyUpStruct IntimacyUp = new();

    public override string Key => CharacterId;
}

public sealed class LiveResultCharacterList : BaseList<LiveResultCharacterStruct>;
