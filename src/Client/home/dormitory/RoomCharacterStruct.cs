namespace Tivane;

/// <summary>An idol and the dormitory room where she lives. No screen uses the records in this file.</summary>
public sealed class RoomCharacterStruct : BaseStruct
{
    public string CharacterId = "";
    public string DressId = "";
    public string RoomId = "";
    public bool IsLock;

    public override string Key => CharacterId;
}

public sealed class RoomCharacterList : BaseList<RoomCharacterStruct>;

public sealed class RoomCharacterListStruct : BaseStruct
{
    public RoomCharacterList? CharacterList;
}

/// <summary>Request to move idols out of a room, into a room, or from one room to another.</summary>
public sealed class RoomCharacterUpdateStruct(RoomCharacterUpdateType type, string roomId, string afterRoomId, string characterId) : BaseStruct
{
    public RoomCharacterUpdateType Type = type;
    public string RoomId = roomId;
    public string AfterRoomId = afterRoomId;
    public string CharacterId = characterId;

    public RoomCharacterUpdateStruct() : this(RoomCharacterUpdateType.AllRemove, "", "", "") { }

    public override string Key => RoomId;
}

public enum RoomCharacterUpdateType
{
    AllRemove = 1, Remove = 2, ChangeCharacter = 3, ChangeRoom = 4,
}
