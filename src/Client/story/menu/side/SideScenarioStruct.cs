namespace Tivane;

/// <summary>A side story, which is about a single idol.</summary>
public sealed class SideScenarioStruct : ScenarioStruct
{
    public string CharacterId = "";

    public override string Key => $"{CharacterId}_{ScenarioNo}";
}

public sealed class SideScenarioList : BaseList<SideScenarioStruct>
{
    public CharacterIntimacyList? CharacterIntimacyList;
}
