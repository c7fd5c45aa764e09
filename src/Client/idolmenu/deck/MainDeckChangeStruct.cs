namespace Tivane;

/// <summary>Request to make a deck the player's main deck.</summary>
public sealed class MainDeckChangeStruct : BaseStruct
{
    public int DeckIndex;

    public override string Key => DeckIndex.ToString();
}
