using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the global menu between the screen that shows it and whatever opens later, such as a pop-up.</summary>
[UpdateOrder(1)] // After the sorting service, whose numbers it follows.
[Requires(typeof(Canvas))]
public sealed class GlobalMenuOrder : Component, ILateUpdate
{
    /// <summary>Those that have shown the menu and are still open. When the newest goes, the menu returns to the one before.</summary>
    private readonly List<Scene> callers = [];
    private Canvas canvas = null!;

    /// <summary>The open views that fill the screen, the oldest first: all but pop-ups.</summary>
    public static IEnumerable<TivaneViewBase> Screens =>
        ViewService.Instance.GetViews<TivaneViewBase>().Where(static view => view.Object.GetBelow<CommonPopup>(includeInactive: true) is null);

    /// <summary>The newest screen shows the menu from now on. What has come up over it meanwhile, such as word of a new version, stays whole.</summary>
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

    /// <summary>Of two with the same number, the one whose scene was opened first lies behind: that is always the menu.</summary>
    private int OrderOfNext()
    {
        var open = Game.Scenes.Open;
        var (order, last) = (int.MaxValue, int.MaxValue);
        for (var i = open.Count - 1; i >= 0; i--)
        {
            if (callers.Contains(open[i])) return order;
            if (open[i].Roots is [var root, ..] && root.Get<Canvas>() is { } next) (order, last) = (next.Order, order);
        }
        // The screen has gone, and the next one has not called yet: what lies over that one is a pop-up.
        return last;
    }
}
