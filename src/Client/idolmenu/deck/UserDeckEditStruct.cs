namespace Tivane;

/// <summary>Another card comes into a deck's slot.</summary>
public sealed class UserDeckEditStruct : BaseStruct
{
    public int DeckIndex;
    public int SlotIndex;

    /// <summary>"0" leaves the slot empty.</summary>
    public string UserCardId = "0";

    public override string Key => DeckIndex.ToString();
}
