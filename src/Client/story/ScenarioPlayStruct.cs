namespace Tivane;

/// <summary>Asks for a story, and brings it.</summary>
public sealed class ScenarioPlayStruct(string scenarioId) : BaseStruct
{
    public string ScenarioId = scenarioId;

    public ScenarioPlayStruct() : this("") { }

    public override string Key => ScenarioId;
}
