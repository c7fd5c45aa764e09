namespace Tivane.SampleServer;

/// <summary>A row of the table of the dormitory's rooms. The first column is the room's number.</summary>
internal sealed class DormitoryRoom
{
    public string DormitoryRoomId = "";
    public string CharacterId = "";
    public bool IsUnlocked;

    /// <summary>Id of the motion that the idol plays in the room.</summary>
    public string MotionId = "";
}

internal sealed class Dormitory : Area
{
    /// <summary>
    /// Returns all rooms, and the idols of whom the player owns a card. Each idol wears the dress of her first card. An idol whose room is locked
    /// gets no room, so the client doesn't show her.
    /// </summary>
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
