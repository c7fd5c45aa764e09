namespace Tivane;

/// <summary>Who lives in which room.</summary>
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

/// <summary>Lets idols move out, in, or to another room.</summary>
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
