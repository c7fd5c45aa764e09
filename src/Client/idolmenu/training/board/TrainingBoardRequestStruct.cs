namespace Tivane;

/// <summary>Opens squares.</summary>
public sealed class TrainingBoardRequestStruct : BaseStruct
{
    public string UserCardId = "";
    public List<TrainingBoardRequestNodeStruct> Nodes = [];
    public List<TrainingBoardRequestMaterialStruct> Materials = [];
}

public sealed class TrainingBoardRequestNodeStruct : BaseStruct
{
    public int NodeId;

    /// <summary>How it is paid for.</summary>
    public TrainingBoardMaterialType UsingMaterialGroup;
}

public sealed class TrainingBoardRequestMaterialStruct : BaseStruct
{
    public TrainingBoardMaterialType MaterialType;

    /// <summary>An item, or the very card that is given.</summary>
    public string MaterialId = "";
    public int Quantity;
}
