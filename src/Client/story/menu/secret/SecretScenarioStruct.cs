namespace Tivane;

/// <summary>A story that a card holds.</summary>
public sealed class SecretScenarioStruct : ScenarioStruct
{
    public string CharacterId = "";
    public string CardId = "";

    /// <summary>A text id.</summary>
    public string CardName = "";

    /// <summary>The number of a <see cref="RarityType"/>.</summary>
    public int Rarity;

    public override string Key => $"{CharacterId}_{CardId}_{ScenarioNo}";
}

public sealed class SecretScenarioList : BaseList<SecretScenarioStruct>;
