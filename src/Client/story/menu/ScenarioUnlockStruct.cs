namespace Tivane;

/// <summary>A story that has been unlocked. Servers may send this record with any reply; no screen shows it.</summary>
public sealed class ScenarioUnlockStruct : BaseStruct
{
    public string ScenarioId = "";

    public override string Key => ScenarioId;
}
