using System.Numerics;

namespace Tivane;

/// <summary>A room of the dormitory. While rooms are being exchanged, the player can drag it onto another one.</summary>
public sealed class DormitoryRoom : Component, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>Marks the place where the idol of this room stands.</summary>
    [FromScene] private SceneObject playerMovableRange = null!;

    /// <summary>Highlights the room while it is selected for an exchange.</summary>
    [FromScene] private Image roomArea = null!;
    [FromScene] private StandardButton roomButton = null!;
    [FromScene] private SceneObject shutter = null!;
    [FromScene] private MiniCharacter hostMiniCharacter = null!;
    private Action<DormitoryRoom>? onBeginChangeRoom;
    private Action<PointerEvent, DormitoryRoom, Vector3>? onChangeEnd;
    private bool isChangeRoom, isLock = true;
    private int? pointerId;

    public MiniCharacter HostMiniCharacter { get => hostMiniCharacter; set => hostMiniCharacter = value; }

    public SceneObject PlayerMovableRange => playerMovableRange;

    public Image RoomArea => roomArea;

    public StandardButton RoomButton => roomButton;

    /// <summary>Position of the room when it was selected for an exchange. If there is no exchange, the room returns there.</summary>
    public Vector3 FirstRoomPosition { get; private set; }

    /// <summary>Whether the room is selected for an exchange, so that it can be dragged.</summary>
    public bool IsChangeRoom
    {
        get => isChangeRoom;
        set
        {
            if (value && !isChangeRoom) FirstRoomPosition = Transform.LocalPosition;
            isChangeRoom = roomArea.Enabled = value;
        }
    }

    public bool IsLock
    {
        get => isLock;
        set
        {
            isLock = shutter.Active = value;
            roomButton.Interactable = !value;
        }
    }

    public void SetupRoom(Action<DormitoryRoom> onBeginChangeRoom, Action<PointerEvent, DormitoryRoom, Vector3> onChangeEnd) =>
        (this.onBeginChangeRoom, this.onChangeEnd) = (onBeginChangeRoom, onChangeEnd);

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (isLock || Game.Input.TouchCount > 1) return;
        pointerId = pointer.Id;
        onBeginChangeRoom?.Invoke(this);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!isChangeRoom || pointer.Id != pointerId || InWorld(pointer) is not { } place) return;
        Transform.WorldPosition = place;
        hostMiniCharacter.Transform.WorldPosition = playerMovableRange.Transform.WorldPosition;
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (pointer.Id != pointerId) return;
        pointerId = null;
        if (isChangeRoom) onChangeEnd?.Invoke(pointer, this, FirstRoomPosition);
    }

    /// <summary>Returns whether a touch lies on the room, including its edges.</summary>
    public bool Contains(PointerEvent pointer) =>
        pointer.PositionOn(this) is { } at && Vector2.Abs(at) is var distance && distance.X <= Transform.Size.X / 2 && distance.Y <= Transform.Size.Y / 2;

    private Vector3? InWorld(PointerEvent pointer) => pointer.PositionOn(this) is { } at ? Transform.ToWorld(new(at, 0)) : null;
}
