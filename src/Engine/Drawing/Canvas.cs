using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Root of interface pictures and texts. Its rectangle fills the view of the camera that draws it. A canvas below another canvas keeps the position
/// and size from its scene and only has a drawing order of its own. While a canvas is disabled, nothing on it is drawn.
/// </summary>
public sealed class Canvas : Component, ISorted
{
    private (Matrix4x4 Place, Vector2 Area) fitted;

    /// <summary>
    /// The camera that draws the canvas. Null: the first camera that sees its layer, or the screen without a camera if there is none.
    /// </summary>
    [FromScene] public Camera? Camera { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Drawing order among the canvases of a camera: higher ones are drawn on top, equal ones in the order of the scene tree.</summary>
    [FromScene] public int Order { get; set => SetAndRedraw(ref field, value); }

    public int SortingLayer { get; set => SetAndRedraw(ref field, value); }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    /// <summary>
    /// Whether the canvas keeps the position and size from its scene instead of filling the camera's view: for a panel that is part of the 3D world.
    /// </summary>
    [FromScene] public bool InWorld { get; set; }

    /// <summary>
    /// The camera that the <see cref="DrawList"/> has chosen to draw the canvas; null if it is drawn on the screen without a camera. Not set for a
    /// canvas below another one, which is drawn with that one.
    /// </summary>
    internal Camera? ShownBy { get; set; }

    protected override void OnCreate()
    {
        if (Object.Parent?.GetAbove<Canvas>() is null) Fit();
    }

    // The order of drawing is cached, and has to be computed again.
    protected override void OnEnable() => Object.Scene.MarkChanged();

    protected override void OnDisable() => Object.Scene.MarkChanged();

    /// <summary>
    /// Gives the canvas the position and size of its camera's view. Does nothing while that view stays the same, so animations can move the canvas.
    /// </summary>
    internal void Fit()
    {
        if (InWorld) return;
        var area = ShownBy?.Area ?? Game.Screen.Size;
        var scale = ShownBy is null ? 1 : ShownBy.HalfHeight * 2 / area.Y;
        var place = Matrix4x4.CreateScale(scale);
        place.Translation = new((Transform.Pivot - new Vector2(0.5f)) * area * scale, ShownBy?.CanvasDistance ?? 0);
        if (ShownBy is { } camera) place *= camera.Transform.World;
        if (fitted == (place, area)) return;
        fitted = (place, area);
        Transform.SetWorld(place);
        Transform.Size = area;
    }
}
