namespace Tivane;

/// <summary>The squares on which a card is trained. Asked for with the card alone.</summary>
public sealed class TrainingBoardStruct : BaseStruct
{
    public string UserCardId = "";

    /// <summary>How many squares the whole main line has, with those that have not been sent yet.</summary>
    public int MainStreamCount;

    /// <summary>What this board takes.</summary>
    public List<int> ItemIds = [];
    public List<TrainingBoardNodeStruct> Nodes = [];

    public override string Key => UserCardId;
}

/// <summary>A square.</summary>
public sealed class TrainingBoardNodeStruct : BaseStruct
{
    /// <summary>Grows from the start to the goal.</summary>
    public int NodeId;

    /// <summary>The one that it hangs from, or 0.</summary>
    public int ParentNodeId;
    public TrainingBoardNodeType NodeType;

    /// <summary>0 on the main line; branches above it count up, those below it down.</summary>
    public int BranchLayer;
    public int Rock;
    public int Pops;
    public int Ballade;
    public int SkillLevel;

    /// <summary>The secret story that it holds.</summary>
    public int ScenarioId;
    public int EnhanceCardId;
    public string VoiceId = "";
    public bool Opened;

    /// <summary>The ways to pay for it.</summary>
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
    /// <summary>What all of it is.</summary>
    public TrainingBoardMaterialType MaterialGroup;
    public List<TrainingBoardMaterialStruct> Materials = [];

    public override string Key => $"{(int)MaterialGroup}";
}

public sealed class TrainingBoardMaterialStruct : BaseStruct
{
    public TrainingBoardMaterialType MaterialType;

    /// <summary>An item, or what fitting cards have for their stage.</summary>
    public string MaterialId = "";
    public int NeedQuantity;
    public int PosessionQuantity;

    public override string Key => MaterialId;
}

public enum TrainingBoardMaterialType
{
    Item = 1,
    Stone = 2,
    Card = 3,
}
