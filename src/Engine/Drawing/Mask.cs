namespace Tivane.Engine;

/// <summary>
/// Shows the objects below only where the graphic on this object covers them: inside a circle, a rounded frame or any other picture.
/// </summary>
public sealed class Mask : Component
{
    /// <summary>Whether the graphic is also drawn; false if it only gives the mask its shape.</summary>
    [FromScene] public bool ShowsGraphic { get; set => SetAndRedraw(ref field, value); } = true;

    protected override void OnStart()
    {
        if (Get<Graphic>() is null) Game.Log.Warning($"{this} has no shape: add an Image to its object, or use a RectMask.");
    }
}
