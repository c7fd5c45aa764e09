namespace Tivane;

/// <summary>An episode of the main story; with the number 0 the heading of a chapter, or of a whole part.</summary>
public sealed class MainScenarioStruct : ScenarioStruct
{
    public int PartNo;
    public int ChapterNo;
    public string Digest = "";
    public string KeyVisualImage = "";

    public override string Key => $"{PartNo}_{ChapterNo}_{ScenarioNo}";
}

public sealed class MainScenarioList : BaseList<MainScenarioStruct>;
