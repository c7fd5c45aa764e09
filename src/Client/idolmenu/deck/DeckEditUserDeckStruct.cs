namespace Tivane;

/// <summary>What the cards of a deck are worth together.</summary>
public sealed class DeckEditUserDeckStruct : BaseStruct
{
    public int DeckIndex;
    public int TotalParameter;
    public int Rock;
    public int Pops;
    public int Ballade;

    public override string Key => DeckIndex.ToString();
}

public sealed class DeckEditUserDeckList : BaseList<DeckEditUserDeckStruct>;
