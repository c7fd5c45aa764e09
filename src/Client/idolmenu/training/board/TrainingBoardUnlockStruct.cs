/*
 * Pairs a list of squares with a list of materials as plain data: primary constructors store their
 * arguments in public fields, and the parameterless constructors chain to them, so both lists
 * exist, empty, even when nothing is passed.
 */
namespace Tivane;

/// <summary>Alternative format in which a server may describe opened squares. No screen uses it.</summary>
public sealed class TrainingBoardUnlockStruct(TrainingBoardSendNodeList sendNodes, TrainingBoardSendMaterialList sendMaterials) : BaseStruct
{
    /// <summary>
    /// Keeps the caller's list itself, not a copy, so later changes to that list show here too.
    /// </summary>
    public TrainingBoardSendNodeList SendNodes = sendNodes;
    public TrainingBoardSendMaterialList SendMaterials = sendMaterials;

    public TrainingBoardUnlockStruct() : this(new(), new())
    {
    }
}

public sealed class TrainingBoardSendNodeStruct(int nodeId, int materialGroupId) : BaseStruct
{
    public int NodeId = nodeId;
    public int MaterialGroupId = materialGroupId;

    public TrainingBoardSendNodeStruct() : this(0, 0)
    {
    }
}

public sealed class TrainingBoardSendMaterialStruct(TrainingBoardMaterialType materialType, string materialId, int quantity) : BaseStruct
{
    public TrainingBoardMaterialType MaterialType = materialType;
    public string MaterialId = materialId;
    public int Quantity = quantity;

    /// <summary>
    /// The default type is 0, which matches no named member because Item starts at 1, so set the
    /// type after creating a record this way.
    /// </summary>
    public TrainingBoardSendMaterialStruct() : this(default, "", 0)
    {
    }
}

public sealed class TrainingBoardNodeList : BaseList<TrainingBoardNodeStruct>;

public sealed class TrainingBoardMaterialGroupList : BaseList<TrainingBoardMaterialGroupStruct>;

public sealed class TrainingBoardMaterialList : BaseList<TrainingBoardMaterialStruct>;

/// <summary>
/// Element type differs from TrainingBoardNodeList: these entries carry just two ids, not the
/// square's values or its opened state.
/// </summary>
public sealed class TrainingBoardSendNodeList : BaseList<TrainingBoardSendNodeStruct>;

public sealed class TrainingBoardSendMaterialList : BaseList<TrainingBoardSendMaterialStruct>;
