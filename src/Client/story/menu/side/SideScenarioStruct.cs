namespace Tivane;

/// <summary>A story that an idol tells of herself.</summary>
public sealed class SideScenarioStruct : ScenarioStruct
{
    public string CharacterId = "";

    public override string Key => $"{CharacterId}_{ScenarioNo}";
}

public sealed class SideScenarioList : BaseList<SideScenarioStruct>
{
    public CharacterIntimacyList? CharacterIntimacyList;
}
