namespace Tivane;

/// <summary>Request to replace the card in a slot of a deck.</summary>
public sealed class UserDeckEditStruct : BaseStruct
{
    /// <summary>Number of the deck, from 1. <see cref="SlotIndex"/> also starts at 1.</summary>
    public int DeckIndex;
    public int SlotIndex;

    /// <summary>Id of the player's card that is put into the deck's slot. "0" empties the slot.</summary>
    public string UserCardId = "0";

    public override string Key => DeckIndex.ToString();
}
