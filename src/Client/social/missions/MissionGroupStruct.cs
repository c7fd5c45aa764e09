namespace Tivane;

/// <summary>A group of missions. Receiving all their rewards gives the player an additional reward.</summary>
public sealed class MissionGroupStruct : BaseStruct
{
    public string MissionGroupId = "";
    public MissionList MissionList = new();
    public PresentStruct Present = new();

    /// <summary>
    /// Whether the player already has the reward for the whole group. If that is a song, it may also have been unlocked in another way.
    /// </summary>
    public bool IsReceived;

    /// <summary>Name of the group as shown to the player. On the board for new players, the text id of the song that it unlocks.</summary>
    public string PresentText = "";

    public override string Key => MissionGroupId;
}

public sealed class MissionGroupList : BaseList<MissionGroupStruct>;

/// <summary>
/// The missions on the blackboard: the main missions never end, the weekly ones start anew every week, and the special ones every month.
/// </summary>
public sealed class MissionTopStruct : BaseStruct
{
    public MissionGroupStruct? MainMission, WeeklyMission, SpecialMission;
}

/// <summary>Requests the board "First Steps" with the missions for new players.</summary>
public sealed class PanelMissionTopStruct : BaseStruct
{
    public MissionGroupList PanelMissionGroupList = new();
}
