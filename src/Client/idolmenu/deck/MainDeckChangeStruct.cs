namespace Tivane;

/// <summary>Makes a deck the main one.</summary>
public sealed class MainDeckChangeStruct : BaseStruct
{
    public int DeckIndex;

    public override string Key => DeckIndex.ToString();
}
