using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Zooms in on a room of the dormitory, and out again to the whole house. This component belongs to the object that contains the house.
/// </summary>
public sealed class DormitoryScaleManager : Component
{
    [FromScene] private DormitoryUIButton button = null!;

    /// <summary>Scale of the house at which a single room fills the screen.</summary>
    [FromScene] private float zoomSize = 4.9f;

    /// <summary>Duration of the zoom, in seconds.</summary>
    [FromScene] private float zoomSpeed = 0.5f;
    private DormitoryRoomManager roomManager = null!;
    private DormitoryMiniCharacterManager miniCharacterManager = null!;
    private DormitoryZoom house = null!;
    private Vector3 defaultDormiotryLocalPosition;
    private bool isZoom;

    public float ZoomSize => zoomSize;

    public float ZoomSpeed => zoomSpeed;

    public void SetupDormitory(DormitoryRoomManager roomManager, DormitoryMiniCharacterManager miniCharacterManager)
    {
        (this.roomManager, this.miniCharacterManager) = (roomManager, miniCharacterManager);
        (house, defaultDormiotryLocalPosition) = (new(Transform), Transform.LocalPosition);
        button.OnDisplayButtonUI(isZoom: false);
    }

    public void ZoomDisplay(SceneObject target)
    {
        if (isZoom) return;
        Show(true, target.Transform.LocalPosition * -zoomSize, zoomSize);
        miniCharacterManager.SetZoomCharacter(target, zoomSize);
    }

    public void DisplayWhole()
    {
        if (!isZoom) return;
        Show(false, defaultDormiotryLocalPosition, 1);
        miniCharacterManager.ResetMiniCharacters();
    }

    private void Show(bool isNear, Vector3 place, float scale)
    {
        isZoom = isNear;
        // While the player has zoomed in on a room, taps on rooms do nothing.
        roomManager.TakesTouches = !isNear;
        button.Hide();
        house.Go(place, scale, zoomSpeed).OnComplete(() => button.OnDisplayButtonUI(isNear));
    }
}
