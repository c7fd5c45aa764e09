using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// The root of interface pictures and texts. Its rectangle is what its camera sees. One below another canvas keeps the place that the scene
/// gives it, and only has an order of its own.
/// </summary>
public sealed class Canvas : Component, ISorted
{
    private (Matrix4x4 Place, Vector2 Area) fitted;

    /// <summary>The camera that draws it; none means the first one that sees its layer, or else the screen itself.</summary>
    [FromScene] public Camera? Camera { get; set => Redraw(ref field, value); }

    /// <summary>Canvases of a higher order lie over others of the same camera; equal ones lie as in the tree.</summary>
    [FromScene] public int Order { get; set => Redraw(ref field, value); }

    public int SortingLayer { get; set => Redraw(ref field, value); }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    /// <summary>Stays at the place and size that the scene gives it, for a panel that stands in the world.</summary>
    [FromScene] public bool InWorld { get; set; }

    /// <summary>The camera that really draws it; none is the screen itself.</summary>
    internal Camera? ShownBy { get; set; }

    protected override void OnCreate()
    {
        if (Object.Parent?.GetAbove<Canvas>() is null) Fit();
    }

    protected override void OnEnable() => Object.Scene.Touch();

    protected override void OnDisable() => Object.Scene.Touch();

    /// <summary>Spans the view of its camera. Only a change of that view moves it, so animations can move it too.</summary>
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
