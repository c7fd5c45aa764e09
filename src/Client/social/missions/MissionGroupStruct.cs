namespace Tivane;

/// <summary>Missions that belong together. Whoever has received all of them gets something more.</summary>
public sealed class MissionGroupStruct : BaseStruct
{
    public string MissionGroupId = "";
    public MissionList MissionList = new();
    public PresentStruct Present = new();

    /// <summary>The player has got that, too. A song may also have come another way.</summary>
    public bool IsReceived;

    /// <summary>What the player has finished; on the beginners' board, the text id of what he gets for it.</summary>
    public string PresentText = "";

    public override string Key => MissionGroupId;
}

public sealed class MissionGroupList : BaseList<MissionGroupStruct>;

public sealed class MissionTopStruct : BaseStruct
{
    public MissionGroupStruct? MainMission, WeeklyMission, SpecialMission;
}

/// <summary>The beginners' board.</summary>
public sealed class PanelMissionTopStruct : BaseStruct
{
    public MissionGroupList PanelMissionGroupList = new();
}
