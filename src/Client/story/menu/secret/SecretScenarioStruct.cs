namespace Tivane;

/// <summary>A secret story, which belongs to a card.</summary>
public sealed class SecretScenarioStruct : ScenarioStruct
{
    public string CharacterId = "";
    public string CardId = "";

    /// <summary>Text id of the card's name.</summary>
    public string CardName = "";

    /// <summary>The card's <see cref="RarityType"/>, as a number.</summary>
    public int Rarity;

    public override string Key => $"{CharacterId}_{CardId}_{ScenarioNo}";
}

public sealed class SecretScenarioList : BaseList<SecretScenarioStruct>;
