namespace Tivane;

/// <summary>Something to do, and what it brings.</summary>
public sealed class MissionStruct : BaseStruct
{
    public string MissionId = "";

    /// <summary>A text id.</summary>
    public string Text = "";

    /// <summary>How often it has been done, and how often it has to be.</summary>
    public int Count, NeedCount;
    public PresentStruct Present = new();
    public bool IsReceived;

    /// <summary>Where it can be done.</summary>
    public MissionSceneType SceneType;

    /// <summary>When it ends, in Unix seconds; <see cref="ConstList.MAX_UNIX_TIME"/> for never.</summary>
    public string ExpireDate = "";

    public override string Key => MissionId;

    public bool IsAchieved => Count >= NeedCount;

    /// <summary>What it brings waits for the player.</summary>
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
