namespace Tivane;

/// <summary>How many medals the player gets for giving up a card of a certain rarity.</summary>
public sealed class RarityMstStruct : BaseStruct
{
    /// <summary>The rarity, as the number of a <see cref="RarityType"/>.</summary>
    public int RarityId;
    public int MedalQuantity;

    public override string Key => RarityId.ToString();
}

public sealed class RarityMstList : BaseList<RarityMstStruct>;
