namespace Tivane;

/// <summary>A story that the player has just unlocked.</summary>
public sealed class UnLockScenarioStruct : BaseStruct
{
    public string ScenarioId = "";

    /// <summary>The kind of the story: the number of a <see cref="ScenarioType"/>.</summary>
    public int Type;
    public int PartNo;
    public int ChapterNo;
    public int ScenarioNo;

    /// <summary>The story's title itself, not a text id.</summary>
    public string Title = "";
    public string CharacterId = "";
}

public sealed class UnLockScenarioList : BaseList<UnLockScenarioStruct>;
