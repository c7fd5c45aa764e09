using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the global menu between the screen that shows it and whatever opens later, such as a pop-up.</summary>
[UpdateOrder(1)] // After the sorting service, whose numbers it follows.
[Requires(typeof(Canvas))]
public sealed class GlobalMenuOrder : Component, ILateUpdate
{
    private Canvas canvas = null!;
    private ViewService.ViewBase? screen;

    /// <summary>The newest view is the screen that shows the menu from now on.</summary>
    public void BringToFront() => screen = Views.LastOrDefault();

    public void LateUpdate()
    {
        // Of two with the same number, the one whose scene was opened first lies behind: that is always the menu.
        var next = screen.Exists() ? Views.SkipWhile(view => view != screen).Skip(1).FirstOrDefault() : null;
        var order = next?.Object.GetBelow<Canvas>(includeInactive: true)?.Order ?? int.MaxValue;
        if (canvas.Order != order) canvas.Order = order;
    }

    protected override void OnCreate() => canvas = Get<Canvas>()!;

    private static ViewService.ViewBase[] Views => ViewService.Instance.GetViews<ViewService.ViewBase>();
}
