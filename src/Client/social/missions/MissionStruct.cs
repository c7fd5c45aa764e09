namespace Tivane;

/// <summary>A task for the player, with its reward.</summary>
public sealed class MissionStruct : BaseStruct
{
    public string MissionId = "";

    /// <summary>A text id.</summary>
    public string Text = "";

    /// <summary>How often the player has done the task, and how often it has to be done.</summary>
    public int Count, NeedCount;
    public PresentStruct Present = new();
    public bool IsReceived;

    /// <summary>The kind of screen where the player can do the task.</summary>
    public MissionSceneType SceneType;

    /// <summary>Unix time in seconds when the mission ends. <see cref="ConstList.MAX_UNIX_TIME"/> if it never ends.</summary>
    public string ExpireDate = "";

    public override string Key => MissionId;

    public bool IsAchieved => Count >= NeedCount;

    /// <summary>Whether the player has completed the mission but not received its reward yet.</summary>
    public bool IsWaiting => IsAchieved && !IsReceived;
}

public sealed class MissionList : BaseList<MissionStruct>;

public enum MissionSceneType
{
    None = 0,
    Live = 1,
    MainScenario = 2,
    SecretScenario = 3,
    SideScenario = 4,
    EventScenario = 5,
    Offer = 6,
    TrainingBoard = 7,
    Gacha = 8,
}
