namespace Tivane;

/// <summary>The buttons of the dormitory: some go with a room seen from near, others with the whole house. What isn't seen can't be touched.</summary>
public sealed class DormitoryUIButton : Component
{
    [FromScene] private CanvasGroup roomButtons = null!, dormitoryButtons = null!;

    public void OnDisplayButtonUI(bool isZoom)
    {
        Show(roomButtons, isZoom);
        Show(dormitoryButtons, !isZoom);
    }

    /// <summary>While the house comes nearer or moves away there is nothing to choose.</summary>
    public void Hide()
    {
        Show(roomButtons, false);
        Show(dormitoryButtons, false);
    }

    private static void Show(CanvasGroup buttons, bool isShown) => (buttons.Alpha, buttons.BlocksTouches) = (isShown ? 1 : 0, isShown);
}
