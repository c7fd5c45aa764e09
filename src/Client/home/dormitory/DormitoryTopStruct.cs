namespace Tivane;

/// <summary>The data for the dormitory screen: the rooms and the idols who live there.</summary>
public sealed class DormitoryTopStruct : BaseStruct
{
    public DormitoryMiniCharacterList? MiniCharacter;
    public string BackGroundId = "";
    public DormitoryRoomList? Room;
}
