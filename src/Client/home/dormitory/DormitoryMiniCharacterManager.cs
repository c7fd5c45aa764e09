using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// The small idols in the dormitory. Each stands in front of her room, and all are moved and scaled with the house when the player zooms in.
/// </summary>
public sealed class DormitoryMiniCharacterManager : Component
{
    /// <summary>The idols' size is divided by this number, because they are smaller here than on other screens.</summary>
    [FromScene] private float miniCharacterBaseSize = 3.5f;
    private DormitoryZoom figures = null!;

    /// <summary>Size of an idol, and position of this object, while the whole house is visible.</summary>
    private Vector3 defaultScale, defaultMiniCharacters;
    private float zoomSpeed, zoomSize;

    /// <summary>Loads the idols and plays the first motion of each. Idols without a room are left out.</summary>
    public IEnumerator SetupCharacters(DormitoryTopStruct? top, float zoomSize, float zoomSpeed, DormitoryRoomManager roomManager)
    {
        (this.zoomSize, this.zoomSpeed) = (zoomSize, zoomSpeed);
        (figures, defaultMiniCharacters) = (new(Transform), Transform.LocalPosition);
        defaultScale = new(ScreenHelper.CanvasSpriteScale / miniCharacterBaseSize, ScreenHelper.CanvasSpriteScale / miniCharacterBaseSize, 1);
        yield return APIHelper.SideBySide((top?.MiniCharacter?.ListData ?? []).Select(SetUp));

        IEnumerator SetUp(DormitoryMiniCharacterStruct record)
        {
            if (!int.TryParse(record.RoomId, out var number) || number < 1 || number > roomManager.Rooms.Count) yield break;
            var room = roomManager.Rooms[number - 1];
            var figure = room.HostMiniCharacter;
            yield return figure.SetLoadCharacterAsset(record.DressId, false);
            figure.Transform.WorldPosition = room.PlayerMovableRange.Transform.WorldPosition;
            figure.Transform.Scale = defaultScale;
            yield return MiniCharacterHelper.LoadCharacterContoroller(record.DressId, MiniCharacterHelper.HomeMotion, figure.SetLoadedCharacterController);
            if (record.MotionList?.ListData is [var first, ..]) figure.PlayMotion(first.MotionId);
        }
    }

    /// <summary>Moves and scales the idols together with the house when the player zooms in on a room.</summary>
    public void SetZoomCharacter(SceneObject room, float scale) =>
        figures.Go((defaultMiniCharacters - Transform.Object.Parent!.Transform.ToLocal(room.Transform.WorldPosition)) * scale, scale, zoomSpeed);

    public void ResetMiniCharacters() => figures.Go(defaultMiniCharacters, 1, zoomSpeed);
}
