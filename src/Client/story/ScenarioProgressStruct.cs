namespace Tivane;

public enum ScenarioStatusType
{
    Continue = 0,
    End = 1,
}

/// <summary>Reports how far a story has been read, and brings what the player gets for it.</summary>
public sealed class ScenarioProgressStruct : BaseStruct
{
    public string ScenarioId = "";
    public ScenarioStatusType ScenarioStatus;
    public int Progress;
    public ScenarioProgressDetailList ProgressInfoList = new();
    public PresentStruct Present = new();

    /// <summary>Songs that this story has opened by its end; a request has none. No screen shows them.</summary>
    public UnLockMusicList? UnLockMusicList;

    /// <summary>The same for stories.</summary>
    public UnLockScenarioList? UnLockScenarioList;

    public override string Key => ScenarioId;
}

public enum ScenarioProgressType
{
    None = 0,
    Select = 1,
}

/// <summary>What the player has decided on the way.</summary>
public sealed class ScenarioProgressDetailStruct : BaseStruct
{
    public ScenarioProgressType Type;
    public int Progress;
    public string Parameter = "";
}

public sealed class ScenarioProgressDetailList : BaseList<ScenarioProgressDetailStruct>;
