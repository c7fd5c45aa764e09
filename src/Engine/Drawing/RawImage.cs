using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws a texture, or a part of it, over its object's rectangle. Used for photographs and render textures.</summary>
public sealed class RawImage : Graphic, ILayoutSource
{
    [FromScene] public Texture? Texture { get; set; }

    /// <summary>
    /// The visible part of the texture: (0, 0) is its lower left corner, (1, 1) its upper right one. A part that reaches beyond these repeats the
    /// texture, if <see cref="Texture.Repeats"/> is set.
    /// </summary>
    [FromScene] public Rect Part { get; set; } = new(0, 0, 1, 1);

    /// <summary>Shader and blend mode for the picture; null draws it unchanged.</summary>
    [FromScene] public Material? Material { get; set; }

    float ILayoutSource.PreferredWidth => NativeSize.X;

    float ILayoutSource.PreferredHeight => NativeSize.Y;

    private Vector2 NativeSize => Texture is { } texture ? new Vector2(texture.Width, texture.Height) / texture.PixelsPerUnit * Part.Size : Vector2.Zero;

    /// <summary>Gives the object the size of the visible part of the texture.</summary>
    public void SetNativeSize()
    {
        if (Texture is not null) Transform.Size = NativeSize;
    }

    /// <summary>Chooses the visible part so that the picture fills the rectangle without distortion. Cuts off what is too wide or too high.</summary>
    public void Cover()
    {
        if (Texture is not { } texture) return;
        var share = Transform.Rect.Width / Transform.Rect.Height * texture.Height / texture.Width;
        Part = share < 1 ? new((1 - share) / 2, 0, share, 1) : new(0, (1 - 1 / share) / 2, 1, 1 / share);
    }

    protected internal override void Draw(Painter painter) =>
        painter.Draw(new(Transform.Rect, new(Part.X, 1 - Part.Y), new(Part.Right, 1 - Part.Top)), Texture, painter.Shade(Color * Tint), Material, Sides.All);
}
