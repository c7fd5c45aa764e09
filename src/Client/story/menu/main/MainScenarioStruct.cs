namespace Tivane;

/// <summary>An episode of the main story. If its ScenarioNo is 0, it describes a whole chapter; if its ChapterNo is 0 too, a whole part.</summary>
public sealed class MainScenarioStruct : ScenarioStruct
{
    public int PartNo;
    public int ChapterNo;

    /// <summary>Summary of a part.</summary>
    public string Digest = "";

    /// <summary>Id of the part in the paths of its pictures.</summary>
    public string KeyVisualImage = "";

    public override string Key => $"{PartNo}_{ChapterNo}_{ScenarioNo}";
}

public sealed class MainScenarioList : BaseList<MainScenarioStruct>;
