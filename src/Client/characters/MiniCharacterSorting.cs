namespace Tivane;

/// <summary>
/// Adapts a small figure's drawing order whenever its canvas gets a new one, which happens when views open and close. The difference between the two
/// orders stays the same. Not needed if the canvas has a sorting group, because orders inside a group are independent of the canvas.
/// </summary>
[UpdateOrder(1)] // Updates after SortingService, because it uses the drawing order that SortingService sets.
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
