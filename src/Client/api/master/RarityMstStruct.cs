namespace Tivane;

/// <summary>How many medals a withdrawn card of a rarity brings.</summary>
public sealed class RarityMstStruct : BaseStruct
{
    /// <summary>The number of a <see cref="RarityType"/>.</summary>
    public int RarityId;
    public int MedalQuantity;

    public override string Key => RarityId.ToString();
}

public sealed class RarityMstList : BaseList<RarityMstStruct>;
