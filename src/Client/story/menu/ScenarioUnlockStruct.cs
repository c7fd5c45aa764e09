namespace Tivane;

/// <summary>A story that has opened. Servers may tell of it at any time.</summary>
public sealed class ScenarioUnlockStruct : BaseStruct
{
    public string ScenarioId = "";

    public override string Key => ScenarioId;
}
