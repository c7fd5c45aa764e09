namespace Tivane;

/// <summary>An idol in the dormitory.</summary>
public sealed class DormitoryMiniCharacterStruct : BaseStruct
{
    public string CharacterId = "";
    public string DressId = "";

    /// <summary>She does the first of these.</summary>
    public MotionList? MotionList;
    public MotionList? RoomMotionList;
    public DormitoryPosition Position = DormitoryPosition.Room;

    /// <summary>The number of a room; 0 for none.</summary>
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
