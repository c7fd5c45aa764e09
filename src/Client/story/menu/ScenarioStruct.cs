namespace Tivane;

/// <summary>A story in the list of a story menu. Each kind of story has a subclass.</summary>
public abstract class ScenarioStruct : BaseStruct
{
    public string ScenarioId = "";

    /// <summary>Number of the episode. 0 for an entry that describes a whole group of episodes.</summary>
    public int ScenarioNo;
    public string Title = "";

    /// <summary>Ids of the idols who appear in the story.</summary>
    public List<string> CharacterIdList = [];
    public bool IsUnlocked;

    /// <summary>Describes how the story can be unlocked, line by line.</summary>
    public List<string> Description = [];

    /// <summary>Whether the story is unlocked and has not been read yet.</summary>
    public bool IsNew;

    /// <summary>Whether the player has read the story.</summary>
    public bool IsClear;

    /// <summary>Id of the following episode; empty or "0" if there is none.</summary>
    public string NextScenarioId = "";

    /// <summary>The client doesn't use this field and the next two.</summary>
    public int NextScenarioNo;
    public string NextScenarioTitle = "";
    public bool NextScenarioUnlocked;
}
