using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Brings a room near, and the whole house back. Lies on the house, whose middle is that of the screen but for its own place.</summary>
public sealed class DormitoryScaleManager : Component
{
    [FromScene] private DormitoryUIButton button = null!;

    /// <summary>A room then fills the screen.</summary>
    [FromScene] private float zoomSize = 4.9f;

    /// <summary>Seconds that it takes.</summary>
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
        // A room that is seen from near is looked at, not chosen.
        roomManager.TakesTouches = !isNear;
        button.Hide();
        house.Go(place, scale, zoomSpeed).OnComplete(() => button.OnDisplayButtonUI(isNear));
    }
}
