namespace Tivane;

public enum MissionPresentReceiveType
{
    /// <summary>The player receives the reward of one mission.</summary>
    Select = 0,

    /// <summary>The player receives the rewards of all completed missions in a group.</summary>
    All = 1,
}

/// <summary>Request to receive rewards of missions. The reply's status is <see cref="StatusCode.Error"/> if there is no reward to receive.</summary>
public sealed class MissionPresentReceiveStruct(MissionPresentReceiveType type, string missionGroupId, string missionId) : BaseStruct
{
    public MissionPresentReceiveStruct() : this(default, "", "") { }

    public MissionPresentReceiveType Type = type;
    public string MissionGroupId = missionGroupId;
    public string MissionId = missionId;
}

/// <summary>Request to receive the reward of a mission on the board "First Steps".</summary>
public sealed class PanelMissionPresentReceiveStruct(string missionId) : BaseStruct
{
    public PanelMissionPresentReceiveStruct() : this("") { }

    public string MissionId = missionId;
}
