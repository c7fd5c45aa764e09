namespace Tivane;

/// <summary>Requests a story's script from the server; the reply contains it.</summary>
public sealed class ScenarioPlayStruct(string scenarioId) : BaseStruct
{
    public string ScenarioId = scenarioId;

    /// <summary>The client doesn't use this field and the next one.</summary>
    public int Progress;
    public PresentStruct Present = new();
    public ScenarioPlayCommandList CommandList = new();

    public ScenarioPlayStruct() : this("") { }

    public override string Key => ScenarioId;
}

/// <summary>A command of a story's script. <see cref="ScenarioScript"/> lists all commands with their parameters.</summary>
public sealed class ScenarioPlayCommandStruct : BaseStruct
{
    /// <summary>Not used by the client.</summary>
    public int Progress;
    public string CommandName = "";
    public List<string> Parameters = [];
}

public sealed class ScenarioPlayCommandList : BaseList<ScenarioPlayCommandStruct>;
