namespace Tivane;

/// <summary>Asks for a story, and brings its script.</summary>
public sealed class ScenarioPlayStruct(string scenarioId) : BaseStruct
{
    public string ScenarioId = scenarioId;
    public int Progress;
    public PresentStruct Present = new();
    public ScenarioPlayCommandList CommandList = new();

    public ScenarioPlayStruct() : this("") { }

    public override string Key => ScenarioId;
}

/// <summary>A line of a script. <see cref="ScenarioScript"/> says which there are, and what each takes.</summary>
public sealed class ScenarioPlayCommandStruct : BaseStruct
{
    public int Progress;
    public string CommandName = "";
    public List<string> Parameters = [];
}

public sealed class ScenarioPlayCommandList : BaseList<ScenarioPlayCommandStruct>;
