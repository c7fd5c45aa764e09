namespace Tivane;

/// <summary>Request to open squares on a card's training board.</summary>
public sealed class TrainingBoardRequestStruct : BaseStruct
{
    public string UserCardId = "";
    public List<TrainingBoardRequestNodeStruct> Nodes = [];
    public List<TrainingBoardRequestMaterialStruct> Materials = [];
}

public sealed class TrainingBoardRequestNodeStruct : BaseStruct
{
    public int NodeId;

    /// <summary>Whether this square is paid for with items, stars or cards.</summary>
    public TrainingBoardMaterialType UsingMaterialGroup;
}

public sealed class TrainingBoardRequestMaterialStruct : BaseStruct
{
    public TrainingBoardMaterialType MaterialType;

    /// <summary>Id of the item, or of the player's card that is used up.</summary>
    public string MaterialId = "";
    public int Quantity;
}
