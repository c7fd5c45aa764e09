namespace Tivane;

/// <summary>The probabilities of all rarities and cards of a gacha. Each probability is a formatted text, shown to the player as it is.</summary>
public sealed class GachaProbabilityStruct : BaseStruct
{
    public GachaRarityProbabilityList RarityProbabilityList = new();

    /// <summary>The featured cards, by rarity.</summary>
    public GachaRarityCardList PickUpList = new();

    /// <summary>All cards that are not featured, by rarity.</summary>
    public GachaRarityCardList ProbabilityList = new();
}

/// <summary>Probability of drawing any card of one rarity.</summary>
public sealed class GachaRarityProbabilityStruct : BaseStruct
{
    /// <summary>Number of the <see cref="RarityType"/>, from 1 to 10. <see cref="GachaHelper.GetRarity"/> returns its number of stars.</summary>
    public string RarityId = "";
    public string Probability = "";

    /// <summary>Number of different cards of this rarity in the gacha.</summary>
    public int Quantity;
}

public sealed class GachaRarityProbabilityList : BaseList<GachaRarityProbabilityStruct>;

/// <summary>The cards of one rarity, each with its own probability.</summary>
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
