namespace Tivane;

/// <summary>A story that can be read from now on.</summary>
public sealed class UnLockScenarioStruct : BaseStruct
{
    public string ScenarioId = "";

    /// <summary>The number of a <see cref="ScenarioType"/>.</summary>
    public int Type;
    public int PartNo;
    public int ChapterNo;
    public int ScenarioNo;

    /// <summary>The title itself, no text id.</summary>
    public string Title = "";
    public string CharacterId = "";
}

public sealed class UnLockScenarioList : BaseList<UnLockScenarioStruct>;
