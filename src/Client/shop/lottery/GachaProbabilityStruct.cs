namespace Tivane;

/// <summary>How likely each card of a lottery is. All rates are texts for the player, as he reads them.</summary>
public sealed class GachaProbabilityStruct : BaseStruct
{
    public GachaRarityProbabilityList RarityProbabilityList = new();
    public GachaRarityCardList PickUpList = new();

    /// <summary>All cards that are not picked.</summary>
    public GachaRarityCardList ProbabilityList = new();
}

/// <summary>All cards of a rarity together.</summary>
public sealed class GachaRarityProbabilityStruct : BaseStruct
{
    public string RarityId = "";
    public string Probability = "";

    /// <summary>How many cards there are.</summary>
    public int Quantity;
}

public sealed class GachaRarityProbabilityList : BaseList<GachaRarityProbabilityStruct>;

/// <summary>The cards of a rarity one by one.</summary>
public sealed class GachaRarityCardStruct : BaseStruct
{
    public string RarityId = "";
    public GachaCardProbabilityList CardList = new();
}

public sealed class GachaRarityCardList : BaseList<GachaRarityCardStruct>;

public sealed class GachaCardProbabilityStruct : BaseStruct
{
    public string CardId = "";

    /// <summary>A text id.</summary>
    public string CardName = "";
    public string CharacterId = "";
    public string RarityId = "";
    public AttributeType Attribute;
    public string Probability = "";
}

public sealed class GachaCardProbabilityList : BaseList<GachaCardProbabilityStruct>;
