namespace Tivane;

/// <summary>
/// The dormitory's buttons: one group is shown while the player has zoomed in on a room, the other while the whole house is visible.
/// </summary>
public sealed class DormitoryUIButton : Component
{
    [FromScene] private CanvasGroup roomButtons = null!, dormitoryButtons = null!;

    public void OnDisplayButtonUI(bool isZoom)
    {
        Show(roomButtons, isZoom);
        Show(dormitoryButtons, !isZoom);
    }

    /// <summary>Hides all buttons during the zoom animation.</summary>
    public void Hide()
    {
        Show(roomButtons, false);
        Show(dormitoryButtons, false);
    }

    private static void Show(CanvasGroup buttons, bool isShown) => (buttons.Alpha, buttons.BlocksTouches) = (isShown ? 1 : 0, isShown);
}
