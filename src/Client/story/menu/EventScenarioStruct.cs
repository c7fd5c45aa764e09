namespace Tivane;

/// <summary>An episode of an event's story.</summary>
public sealed class EventScenarioStruct : BaseStruct
{
    public string ScenarioId = "";
    public string EventId = "";

    /// <summary>Between these Unix seconds it can be read.</summary>
    public string StartDate = "";
    public string EndDate = "";
    public int ScenarioNo;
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

    public override string Key => $"{EventId}_{ScenarioNo}";
}

public sealed class EventScenarioList : BaseList<EventScenarioStruct>;
