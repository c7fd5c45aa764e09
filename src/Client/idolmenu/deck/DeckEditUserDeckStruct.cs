namespace Tivane;

/// <summary>Sums of the values of all cards in a deck. No screen uses this record.</summary>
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
