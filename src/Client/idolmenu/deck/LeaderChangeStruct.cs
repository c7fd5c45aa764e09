namespace Tivane;

/// <summary>Request to make the card in the given slot the leader of its deck.</summary>
public sealed class LeaderChangeStruct : BaseStruct
{
    public int DeckIndex;
    public int SlotIndex;

    public override string Key => DeckIndex.ToString();
}
