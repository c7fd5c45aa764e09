namespace Tivane;

/// <summary>An idol who lives in the dormitory.</summary>
public sealed class DormitoryMiniCharacterStruct : BaseStruct
{
    public string CharacterId = "";
    public string DressId = "";

    /// <summary>The idol's motions. Only the first one is played.</summary>
    public MotionList? MotionList;
    public MotionList? RoomMotionList;
    public DormitoryPosition Position = DormitoryPosition.Room;

    /// <summary>Number of the idol's room, from 1. "0" if she has none.</summary>
    public string RoomId = "";
    public RoomMoveConditionList? MoveConditionList;
    public string ScenarioId = "";
    public string PartnerCharacterId = "";

    public override string Key => CharacterId;
}

public sealed class DormitoryMiniCharacterList : BaseList<DormitoryMiniCharacterStruct>;

public enum DormitoryPosition
{
    Room = 1, SharedSpace = 2,
}
