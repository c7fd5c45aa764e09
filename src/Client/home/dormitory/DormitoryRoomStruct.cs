namespace Tivane;

/// <summary>A room of the dormitory.</summary>
public sealed class DormitoryRoomStruct : BaseStruct
{
    /// <summary>Number of the room, from 1.</summary>
    public string RoomId = "";
    public bool IsUnlocked;
    public string CharacterId = "";
    public DecorationItemList? DecorationItemList;

    public override string Key => RoomId;
}

public sealed class DormitoryRoomList : BaseList<DormitoryRoomStruct>;
