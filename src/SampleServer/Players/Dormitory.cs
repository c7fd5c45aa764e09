namespace Tivane.SampleServer;

/// <summary>A row of the dormitory's rooms. The first column is the room's number.</summary>
internal sealed class DormitoryRoom
{
    public string DormitoryRoomId = "";
    public string CharacterId = "";
    public bool IsUnlocked;

    /// <summary>What its idol does there.</summary>
    public string MotionId = "";
}

internal sealed class Dormitory : Area
{
    /// <summary>An idol lives there as soon as the player has a card of her, and wears what the first of them brings. Without a room she is out.</summary>
    [Path("dormitory/dormitoryTopStruct")]
    public DormitoryTopStruct Top() => new()
    {
        Room = new() { ListData = [.. Master.Of<DormitoryRoom>().Select(Show)] },
        MiniCharacter = new() { ListData = [.. Master.Of<DormitoryRoom>().Select(ShowIdol).OfType<DormitoryMiniCharacterStruct>()] },
    };

    private static DormitoryRoomStruct Show(DormitoryRoom room) =>
        new() { RoomId = room.DormitoryRoomId, IsUnlocked = room.IsUnlocked, CharacterId = room.CharacterId };

    private DormitoryMiniCharacterStruct? ShowIdol(DormitoryRoom room)
    {
        var card = Of<CardBox>().Cards.Select(card => card.Trained(Master)).FirstOrDefault(card => card.CharacterId == room.CharacterId);
        return card is null ? null : new()
        {
            CharacterId = card.CharacterId,
            DressId = card.DressId,
            RoomId = room.IsUnlocked ? room.DormitoryRoomId : "0",
            Position = room.IsUnlocked ? DormitoryPosition.Room : DormitoryPosition.SharedSpace,
            MotionList = new() { ListData = [new() { MotionId = room.MotionId }] },
        };
    }
}
