namespace Tivane;

/// <summary>The dormitory, with its rooms and those who live in it.</summary>
public sealed class DormitoryTopStruct : BaseStruct
{
    public DormitoryMiniCharacterList? MiniCharacter;
    public string BackGroundId = "";
    public DormitoryRoomList? Room;
}
