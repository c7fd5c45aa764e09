namespace Tivane;

/// <summary>The condition under which an idol goes to another room. No screen uses this record.</summary>
public sealed class RoomMoveConditionStruct : BaseStruct
{
    public string MoveRoomId = "";

    /// <summary>Number of a <see cref="RoomMoveCondition"/>.</summary>
    public int Type;
    public int Parameter;

    public override string Key => MoveRoomId;
}

public sealed class RoomMoveConditionList : BaseList<RoomMoveConditionStruct>;

public enum RoomMoveCondition
{
    WaitTime = 1,
}
