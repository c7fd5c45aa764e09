namespace Tivane;

/// <summary>The training board of a card. The client requests it by sending this record with only the card's id.</summary>
public sealed class TrainingBoardStruct : BaseStruct
{
    public string UserCardId = "";

    /// <summary>Number of squares on the training board's main line, including those that the server hasn't sent yet.</summary>
    public int MainStreamCount;

    /// <summary>Ids of all items with which squares of this training board are paid for.</summary>
    public List<int> ItemIds = [];
    public List<TrainingBoardNodeStruct> Nodes = [];

    public override string Key => UserCardId;
}

/// <summary>A square of a card's training board. Opening it improves the card.</summary>
public sealed class TrainingBoardNodeStruct : BaseStruct
{
    /// <summary>Id of the square. The ids increase from the start of the training board to its goal.</summary>
    public int NodeId;

    /// <summary>Id of the training square from which a road leads to this one. 0 if there is none.</summary>
    public int ParentNodeId;
    public TrainingBoardNodeType NodeType;

    /// <summary>
    /// The line on which the training square lies: 0 is the main line, 1 and higher are branches above it, -1 and lower are branches below it.
    /// </summary>
    public int BranchLayer;

    /// <summary>How much the square adds to the card's Rock value. The next three fields are the same for its other values.</summary>
    public int Rock;
    public int Pops;
    public int Ballade;
    public int SkillLevel;

    /// <summary>Id of the secret story that this training square unlocks.</summary>
    public int ScenarioId;

    /// <summary>Id of the card's new form, if this square is an enhancement.</summary>
    public int EnhanceCardId;

    /// <summary>Cue of the line that the idol speaks during the enhancement. Empty or "0" if there is none.</summary>
    public string VoiceId = "";
    public bool Opened;

    /// <summary>Alternative ways to pay for the square, of which the player chooses one.</summary>
    public List<TrainingBoardMaterialGroupStruct> MaterialGroups = [];

    public override string Key => $"{NodeId}";
}

public enum TrainingBoardNodeType
{
    Parameter = 1,
    SkillLevel = 2,
    Scenario = 3,
    Enhance = 4,
}

public sealed class TrainingBoardMaterialGroupStruct : BaseStruct
{
    /// <summary>Whether this group consists of items, stars or cards.</summary>
    public TrainingBoardMaterialType MaterialGroup;
    public List<TrainingBoardMaterialStruct> Materials = [];

    public override string Key => $"{(int)MaterialGroup}";
}

public sealed class TrainingBoardMaterialStruct : BaseStruct
{
    public TrainingBoardMaterialType MaterialType;

    /// <summary>Id of the item. For cards, the <see cref="UserCardBaseStruct.StageCardId"/> that the given cards must have.</summary>
    public string MaterialId = "";
    public int NeedQuantity;

    /// <summary>How many of the material the player owns, as counted by the server.</summary>
    public int PosessionQuantity;

    public override string Key => MaterialId;
}

public enum TrainingBoardMaterialType
{
    Item = 1,
    Stone = 2,
    Card = 3,
}
