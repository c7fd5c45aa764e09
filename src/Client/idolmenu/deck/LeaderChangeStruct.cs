namespace Tivane;

/// <summary>Request to make the card in the given slot the leader of its deck.</summary>
public sealed class LeaderChangeStruct : BaseStruct
{
    /// <summary>Number of the deck, from 1. <see cref="SlotIndex"/> also starts at 1.</summary>
    public int DeckIndex;
    public int SlotIndex;

    public override string Key => DeckIndex.ToString();
}
