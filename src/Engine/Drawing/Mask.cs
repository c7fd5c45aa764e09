namespace Tivane.Engine;

/// <summary>Shows what lies below only where the graphic on this object covers it: a circle, a rounded frame, any picture.</summary>
public sealed class Mask : Component
{
    /// <summary>False for a graphic that only gives its shape.</summary>
    [FromScene] public bool ShowsGraphic { get; set => Redraw(ref field, value); } = true;

    protected override void OnStart()
    {
        if (Get<Graphic>() is null) Game.Log.Warning($"{this} has no shape: add an Image to its object, or use a RectMask.");
    }
}
