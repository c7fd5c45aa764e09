namespace Tivane;

/// <summary>Request to replace the card in a slot of a deck.</summary>
public sealed class UserDeckEditStruct : BaseStruct
{
    public int DeckIndex;
    public int SlotIndex;

    /// <summary>Id of the player's card that is put into the deck's slot. "0" empties the slot.</summary>
    public string UserCardId = "0";

    public override string Key => DeckIndex.ToString();
}
