namespace Tivane;

/// <summary>An idol of the unit after a live.</summary>
public sealed class LiveResultCharacterStruct : BaseStruct
{
    public string CharacterId = "";

    /// <summary>Counted from 1.</summary>
    public int SlotIndex;
    public string DressId = "";
    public IntimacyUpStruct IntimacyUp = new();

    public override string Key => CharacterId;
}

public sealed class LiveResultCharacterList : BaseList<LiveResultCharacterStruct>;
