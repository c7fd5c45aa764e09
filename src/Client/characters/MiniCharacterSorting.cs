namespace Tivane;

/// <summary>
/// Keeps a small figure at the order of the canvas on which she stands. Canvases are numbered anew as views come and go; what a screen has added to
/// her order stays. Where the canvas is a sorting group too, as in every view, orders begin anew inside.
/// </summary>
[UpdateOrder(1)]
public sealed class MiniCharacterSorting : Component, ILateUpdate
{
    private SortingGroup group = null!;
    private Canvas? canvas;
    private int canvasOrder;

    public void LateUpdate()
    {
        if (canvas is null || canvas.Order == canvasOrder) return;
        group.Order += canvas.Order - canvasOrder;
        canvasOrder = canvas.Order;
    }

    protected override void OnEnable()
    {
        (group, canvas) = (Get<SortingGroup>()!, Object.GetAbove<Canvas>());
        if (canvas?.Get<SortingGroup>() is not null) canvas = null;
        LateUpdate();
    }
}
