/*
 * Holds dormitory stories as plain data records keyed by their scenario id, with a wrapper record
 * that carries a list of them.
 */
namespace Tivane;

/// <summary>A story that takes place in the dormitory. No screen uses this record.</summary>
public sealed class DormitoryScenarioStruct : BaseStruct
{
    public string ScenarioId = "";
    /// <summary>
    /// Without this initial value the field would start at 0, which no category has.
    /// </summary>
    public DormitoryScenarioCategory Category = DormitoryScenarioCategory.Room;
    public string EventId = "";
    public string Title = "";
    public string HostCharacterId = "";
    public string GuestCharacterId = "";

    public override string Key => ScenarioId;
}

public sealed class DormitoryScenarioList : BaseList<DormitoryScenarioStruct>;

public sealed class DormitoryScenarioListStruct : BaseStruct
{
    /// <summary>
    /// Stays null until a list is assigned, so check it before reading.
    /// </summary>
    public DormitoryScenarioList? ScenarioList;
}

public enum DormitoryScenarioCategory
{
    Room = 1, SharedSpace = 2, Event = 3,
}
