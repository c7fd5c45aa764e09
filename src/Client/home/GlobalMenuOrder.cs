using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the global menu between the screen that shows it and whatever opens later, such as a pop-up.</summary>
[UpdateOrder(1)] // After the sorting service, whose numbers it follows.
[Requires(typeof(Canvas))]
public sealed class GlobalMenuOrder : Component, ILateUpdate
{
    private Canvas canvas = null!;
    private Scene? screen;

    /// <summary>The newest view is the screen that shows the menu from now on.</summary>
    public void BringToFront() => screen = ViewService.Instance.GetViews<ViewService.ViewBase>().LastOrDefault()?.Object.Scene;

    public void LateUpdate()
    {
        var order = OrderOfNext();
        if (canvas.Order != order) canvas.Order = order;
    }

    protected override void OnCreate() => canvas = Get<Canvas>()!;

    /// <summary>Of two with the same number, the one whose scene was opened first lies behind: that is always the menu.</summary>
    private int OrderOfNext()
    {
        var open = Game.Scenes.Open;
        var order = int.MaxValue;
        for (var i = open.Count - 1; i >= 0; i--)
        {
            if (open[i] == screen) return order;
            if (open[i].Roots is [var root, ..] && root.Get<Canvas>() is { } next) order = next.Order;
        }
        // The screen has gone, and the next one has not called yet.
        return int.MaxValue;
    }
}
