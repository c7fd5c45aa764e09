namespace Tivane;

public enum MissionPresentReceiveType
{
    /// <summary>One mission.</summary>
    Select = 0,

    /// <summary>All of a group that have been achieved.</summary>
    All = 1,
}

/// <summary>Takes what missions bring. The status <see cref="StatusCode.Error"/> says that there is nothing to take any more.</summary>
public sealed class MissionPresentReceiveStruct(MissionPresentReceiveType type, string missionGroupId, string missionId) : BaseStruct
{
    public MissionPresentReceiveStruct() : this(default, "", "") { }

    public MissionPresentReceiveType Type = type;
    public string MissionGroupId = missionGroupId;
    public string MissionId = missionId;
}

/// <summary>The same for one on the beginners' board.</summary>
public sealed class PanelMissionPresentReceiveStruct(string missionId) : BaseStruct
{
    public PanelMissionPresentReceiveStruct() : this("") { }

    public string MissionId = missionId;
}
