namespace Tivane;

/// <summary>A story as the menus list it, whatever its kind.</summary>
public abstract class ScenarioStruct : BaseStruct
{
    public string ScenarioId = "";

    /// <summary>0 is a heading and no episode.</summary>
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
}
