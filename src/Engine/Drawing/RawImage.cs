using System.Numerics;

namespace Tivane.Engine;

/// <summary>Shows a texture, or a part of it, over its object's rectangle: photographs, render textures.</summary>
public sealed class RawImage : Graphic, ILayoutSource
{
    [FromScene] public Texture? Texture { get; set; }

    /// <summary>The part that is shown, with (0, 0) at its lower left corner. Beyond 1 a repeating texture repeats.</summary>
    [FromScene] public Rect Part { get; set; } = new(0, 0, 1, 1);

    /// <summary>Another way of drawing than showing the picture as it is.</summary>
    [FromScene] public Material? Material { get; set; }

    float ILayoutSource.PreferredWidth => NativeSize.X;

    float ILayoutSource.PreferredHeight => NativeSize.Y;

    private Vector2 NativeSize => Texture is { } texture ? new Vector2(texture.Width, texture.Height) / texture.PixelsPerUnit * Part.Size : Vector2.Zero;

    /// <summary>Gives the object the size of the picture.</summary>
    public void SetNativeSize()
    {
        if (Texture is not null) Transform.Size = NativeSize;
    }

    /// <summary>Lets the picture fill the object without a change of its shape: what is too much on two sides is left out.</summary>
    public void Cover()
    {
        if (Texture is not { } texture) return;
        var share = Transform.Rect.Width / Transform.Rect.Height * texture.Height / texture.Width;
        Part = share < 1 ? new((1 - share) / 2, 0, share, 1) : new(0, (1 - 1 / share) / 2, 1, 1 / share);
    }

    protected internal override void Draw(Painter painter) =>
        painter.Draw(new(Transform.Rect, new(Part.X, 1 - Part.Y), new(Part.Right, 1 - Part.Top)), Texture, painter.Shade(Color * Tint), Material, Sides.All);
}
