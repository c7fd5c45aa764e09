using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sets the drawing order of the global menu: above the screen that shows it, and below everything that opens later, such as pop-ups.
/// </summary>
[UpdateOrder(1)] // Updates after SortingService, because it uses the drawing order that SortingService sets.
[Requires(typeof(Canvas))]
public sealed class GlobalMenuOrder : Component, ILateUpdate
{
    /// <summary>
    /// The scenes of all open screens that have shown the menu, the oldest first. When the newest one closes, the menu returns to the one before.
    /// </summary>
    private readonly List<Scene> callers = [];
    private Canvas canvas = null!;

    /// <summary>All open views except pop-ups, the oldest first.</summary>
    public static IEnumerable<TivaneViewBase> Screens =>
        ViewService.Instance.GetViews<TivaneViewBase>().Where(static view => view.Object.GetBelow<CommonPopup>(includeInactive: true) is null);

    /// <summary>Puts the menu above the newest screen. Pop-ups that are already open over that screen stay above the menu.</summary>
    public void BringToFront()
    {
        if (Screens.LastOrDefault()?.Object.Scene is { } screen && !callers.Contains(screen)) callers.Add(screen);
    }

    public void LateUpdate()
    {
        callers.RemoveAll(static scene => !scene.IsOpen);
        var order = OrderOfNext();
        if (canvas.Order != order) canvas.Order = order;
    }

    protected override void OnCreate() => canvas = Get<Canvas>()!;

    /// <summary>
    /// Returns the order of the first canvas above the screen that shows the menu. With the same order, the menu is drawn below that canvas, because
    /// the menu's scene was opened earlier.
    /// </summary>
    private int OrderOfNext()
    {
        var open = Game.Scenes.Open;
        var (order, last) = (int.MaxValue, int.MaxValue);
        for (var i = open.Count - 1; i >= 0; i--)
        {
            if (callers.Contains(open[i])) return order;
            if (open[i].Roots is [var root, ..] && root.Get<Canvas>() is { } next) (order, last) = (next.Order, order);
        }
        // The screen that showed the menu has closed, and the next one hasn't shown it yet. That next screen is the lowest canvas, so the menu goes
        // right above it.
        return last;
    }
}
