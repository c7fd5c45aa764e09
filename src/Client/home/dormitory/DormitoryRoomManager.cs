using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Manages the rooms of the dormitory. The player can zoom in on a room, or exchange two rooms: by a tap on each, or by dragging one onto the other.
/// </summary>
public sealed class DormitoryRoomManager : Component
{
    /// <summary>Added to the drawing order of an idol while her room is moved, so that she is drawn above everything else.</summary>
    private const int InFront = 100;

    /// <summary>The rooms in the order of their numbers, which start at 1.</summary>
    [FromScene] private DormitoryRoom[] rooms = [];

    /// <summary>Parent object of a selected room, which is thereby drawn above the other rooms.</summary>
    [FromScene] private SceneObject frontPosition = null!;

    /// <summary>Explains to the player how to exchange rooms. Visible as long as they can be exchanged.</summary>
    [FromScene] private SceneObject hint = null!;
    [FromScene] private CanvasGroup touches = null!;

    /// <summary>How long the rooms take to move to their places, in seconds.</summary>
    [FromScene] private float moveTime = 0.25f;
    private Action<SceneObject>? zoom;
    private Action? wholeDisplay;
    private DormitoryRoom? firstSelectRoom;
    private RoomSelectType roomSelectType = RoomSelectType.Zoom;

    /// <summary>Where the idol of <see cref="firstSelectRoom"/> stood when the room was selected, in world coordinates.</summary>
    private Vector3 initialPosition;

    /// <summary>Index of <see cref="firstSelectRoom"/> in <see cref="rooms"/>.</summary>
    private int moveRoomIndex;

    /// <summary>The action that a tap on a room performs.</summary>
    public enum RoomSelectType
    {
        Zoom = 0,
        Move = 1,
        LeaveRoom = 2,
    }

    public IReadOnlyList<DormitoryRoom> Rooms => rooms;

    public bool TakesTouches { set => touches.BlocksTouches = value; }

    public void SetRooms(Action<SceneObject> zoom, Action wholeDisplay, DormitoryTopStruct? top)
    {
        (this.zoom, this.wholeDisplay) = (zoom, wholeDisplay);
        LockRoom(top?.Room?.ListData ?? []);
        foreach (var room in rooms) room.SetupRoom(MovingRoom, OnChangeRoom);
    }

    /// <summary>Ends the mode in which rooms can be exchanged. A room that was already selected returns to its place.</summary>
    /// <returns>False if this mode wasn't active.</returns>
    public bool StopAllocation()
    {
        if (roomSelectType != RoomSelectType.Move) return false;
        PutBack();
        SetMode(RoomSelectType.Zoom);
        return true;
    }

    /// <summary>Unlocks the rooms that are unlocked according to the server, and locks all others.</summary>
    private void LockRoom(List<DormitoryRoomStruct> records)
    {
        for (var i = 0; i < rooms.Length; i++)
            rooms[i].IsLock = records.Find(record => int.TryParse(record.RoomId, out var number) && number == i + 1) is not { IsUnlocked: true };
    }

    private void OnUseRoomFunction(SceneObject target)
    {
        var room = target.Get<DormitoryRoom>()!;
        if (roomSelectType == RoomSelectType.Zoom) zoom?.Invoke(target);
        else if (room == firstSelectRoom) PutBack();
        else MovingRoom(room);
    }

    private void OnRoomAllocation()
    {
        if (!StopAllocation()) SetMode(RoomSelectType.Move);
    }

    private void OnWholeDisplay() => wholeDisplay?.Invoke();

    private void SetMode(RoomSelectType mode)
    {
        roomSelectType = mode;
        hint.Active = mode == RoomSelectType.Move;
    }

    private void MovingRoom(DormitoryRoom room)
    {
        if (roomSelectType != RoomSelectType.Move || room.IsLock || room == firstSelectRoom) return;
        if (firstSelectRoom is { } first) Exchange(first, room);
        else Pick(room);
    }

    private void Pick(DormitoryRoom room)
    {
        firstSelectRoom = room;
        room.IsChangeRoom = true;
        initialPosition = room.HostMiniCharacter.Transform.WorldPosition;
        moveRoomIndex = Array.IndexOf(rooms, room);
        Lift(room);
    }

    private void Exchange(DormitoryRoom first, DormitoryRoom second)
    {
        var (place, other, secondIndex) = (first.FirstRoomPosition, second.Transform.LocalPosition, Array.IndexOf(rooms, second));
        (rooms[moveRoomIndex], rooms[secondIndex]) = (second, first);
        var (figure, otherFigure) = (initialPosition, second.HostMiniCharacter.Transform.WorldPosition);
        Lift(second);
        Release(first);
        SetMode(RoomSelectType.Zoom);
        StartStep(Glide((first, other, otherFigure), (second, place, figure)));
    }

    private void PutBack()
    {
        if (firstSelectRoom is not { } room) return;
        Release(room);
        StartStep(Glide((room, room.FirstRoomPosition, initialPosition)));
    }

    private void Release(DormitoryRoom room)
    {
        room.IsChangeRoom = false;
        firstSelectRoom = null;
    }

    /// <summary>
    /// Called at the end of a drag. Exchanges the room with the one on which it was dropped, or returns it to its place if there is none.
    /// </summary>
    private void OnChangeRoom(PointerEvent pointer, DormitoryRoom room, Vector3 startPosition)
    {
        if (roomSelectType != RoomSelectType.Move || room != firstSelectRoom) return;
        if (Array.Find(rooms, other => other != room && !other.IsLock && other.Contains(pointer)) is { } found) MovingRoom(found);
        else PutBack();
    }

    /// <summary>Moves rooms and their idols to their new places. Touches are locked until all have arrived.</summary>
    private IEnumerator Glide(params (DormitoryRoom Room, Vector3 Place, Vector3 Figure)[] moves)
    {
        using var input = InputService.Instance.ScopeLock();
        Tween last = default;
        foreach (var (room, place, figure) in moves)
        {
            Game.Tweens.Create().MoveLocal(room.Transform, place, moveTime).SetTarget(room.Transform).SetEase(EaseType.easeOutCubic);
            last = Game.Tweens.Create().MoveWorld(room.HostMiniCharacter.Transform, figure, moveTime).SetTarget(room.HostMiniCharacter.Transform)
                .SetEase(EaseType.easeOutCubic);
        }
        yield return last;
        foreach (var (room, _, _) in moves)
        {
            room.Object.SetParent(Object, keepPlace: true);
            Raise(room, -InFront);
        }
        for (var i = 0; i < rooms.Length; i++) rooms[i].Object.SiblingIndex = i;
    }

    /// <summary>Draws a room and its idol above all others, until <see cref="Glide"/> has moved the room to its place.</summary>
    private void Lift(DormitoryRoom room)
    {
        room.Object.SetParent(frontPosition, keepPlace: true);
        Raise(room, InFront);
    }

    /// <summary>Changes the drawing order of the room's idol.</summary>
    private static void Raise(DormitoryRoom room, int by)
    {
        if (room.HostMiniCharacter.Character?.Get<SortingGroup>() is { } group) group.Order += by;
    }
}
