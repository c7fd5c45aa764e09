namespace Tivane;

/// <summary>Has another one lead a deck.</summary>
public sealed class LeaderChangeStruct : BaseStruct
{
    public int DeckIndex;
    public int SlotIndex;

    public override string Key => DeckIndex.ToString();
}
