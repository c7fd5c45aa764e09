namespace Tivane;

public enum ScenarioStatusType
{
    Continue = 0,
    End = 1,
}

/// <summary>Reports to the server how far a story has been read. The reply contains the player's rewards.</summary>
public sealed class ScenarioProgressStruct : BaseStruct
{
    public string ScenarioId = "";
    public ScenarioStatusType ScenarioStatus;

    /// <summary>The client leaves this field and the next one empty: it reports only stories that have been read to the end.</summary>
    public int Progress;
    public ScenarioProgressDetailList ProgressInfoList = new();
    public PresentStruct Present = new();

    /// <summary>Songs that were unlocked by finishing this story. Null in a request. No screen shows them.</summary>
    public UnLockMusicList? UnLockMusicList;

    /// <summary>Stories that were unlocked by finishing this story. Null in a request. No screen shows them.</summary>
    public UnLockScenarioList? UnLockScenarioList;

    public override string Key => ScenarioId;
}

public enum ScenarioProgressType
{
    None = 0,
    Select = 1,
}

/// <summary>A choice that the player has made in a story.</summary>
public sealed class ScenarioProgressDetailStruct : BaseStruct
{
    public ScenarioProgressType Type;
    public int Progress;
    public string Parameter = "";
}

public sealed class ScenarioProgressDetailList : BaseList<ScenarioProgressDetailStruct>;
