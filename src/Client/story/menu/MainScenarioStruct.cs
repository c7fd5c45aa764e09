namespace Tivane;

/// <summary>An episode of the main story; with the number 0 the heading of a chapter, or of a whole part.</summary>
public sealed class MainScenarioStruct : BaseStruct
{
    public string ScenarioId = "";
    public int PartNo;
    public int ChapterNo;
    public int ScenarioNo;
    public string Digest = "";
    public string KeyVisualImage = "";
    public string Title = "";

    /// <summary>Who appears in it.</summary>
    public List<string> CharacterIdList = [];
    public bool IsUnlocked;

    /// <summary>How to unlock it, line by line.</summary>
    public List<string> Description = [];
    public bool IsNew;
    public bool IsClear;

    /// <summary>The episode that follows.</summary>
    public string NextScenarioId = "";
    public int NextScenarioNo;
    public string NextScenarioTitle = "";
    public bool NextScenarioUnlocked;

    public override string Key => $"{PartNo}_{ChapterNo}_{ScenarioNo}";
}

public sealed class MainScenarioList : BaseList<MainScenarioStruct>;
