using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws a sprite over its object's rectangle, or a plain rectangle without one. An object that has no size yet gets the sprite's.</summary>
public sealed class Image : Graphic, ILayoutSource
{
    /// <summary>The size that the object last got from a sprite. As long as it still has this size, another sprite may change it.</summary>
    private Vector2 sizeTaken;

    /// <summary>
    /// The picture to draw; null draws a plain rectangle. When the picture is stretched, its borders (see <see cref="Sprite.Border"/>) keep their
    /// size.
    /// </summary>
    [FromScene]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (Object is null) return;
            TakeSize();
            Game.Layout.Changed(this);
        }
    }

    /// <summary>
    /// Whether the picture is repeated from the lower left corner instead of stretched. If it has borders, the part between them is repeated a whole
    /// number of times and stretched a little to fit.
    /// </summary>
    [FromScene] public bool Tiled { get; set; }

    /// <summary>Whether the picture keeps its aspect ratio. It then fits into the rectangle and leaves space at two sides.</summary>
    [FromScene] public bool PreserveAspect { get; set; }

    /// <summary>Direction in which the picture appears while <see cref="FillAmount"/> grows: for gauges and clocks.</summary>
    [FromScene] public ImageFill Fill { get; set; }

    /// <summary>The visible share of the picture, from 0 to 1, if <see cref="Fill"/> is set.</summary>
    [FromScene] public float FillAmount { get; set; } = 1;

    /// <summary>Angle in degrees at which a clockwise or counter-clockwise fill begins: 0 is to the right, 90 at the top.</summary>
    [FromScene] public float FillStart { get; set; } = 90;

    /// <summary>Shader and blend mode for the picture; null draws it unchanged.</summary>
    [FromScene] public Material? Material { get; set; }

    float ILayoutSource.PreferredWidth => Sprite is { } sprite && !Stretches(sprite) ? sprite.Size.X : 0;

    float ILayoutSource.PreferredHeight => Sprite is { } sprite && !Stretches(sprite) ? sprite.Size.Y : 0;

    protected internal override bool IsSolid =>
        Color.A * Tint.A >= 1 && Material is null && Fill == ImageFill.None && !Tiled && !PreserveAspect
            && (Sprite is null || Sprite.Texture.IsOpaque && Sprite.Trim == Vector4.Zero && Sprite.Border == Vector4.Zero);

    /// <summary>Gives the object the size of the sprite.</summary>
    public void SetNativeSize()
    {
        if (Sprite is { } sprite) Transform.Size = sprite.Size;
    }

    protected override void OnCreate() => TakeSize();

    protected internal override void Draw(Painter painter)
    {
        var pen = new PatchPen(painter, Sprite?.Texture, painter.Shade(Color * Tint), Material);
        var place = Transform.Rect;
        if (Sprite is not { } sprite)
        {
            Show(pen, new(place, Vector2.Zero, Vector2.One), place);
            return;
        }
        if (PreserveAspect) place = Fit(sprite.Size, place);
        if (sprite.Border != Vector4.Zero) DrawSlices(pen, sprite, place);
        else if (Tiled) DrawTiles(pen, sprite, place);
        else Show(pen, sprite.Over(place), place);
    }

    /// <summary>Whether the picture can fill any size well. A layout then doesn't need to reserve the sprite's own size.</summary>
    private bool Stretches(Sprite sprite) => Tiled || sprite.Border != Vector4.Zero;

    /// <summary>Gives the object the size of the sprite, unless a scene or other code has set a size, or anchors stretch the object.</summary>
    private void TakeSize()
    {
        if (Sprite is null || Transform.SizeDelta != sizeTaken || Transform.AnchorMin != Transform.AnchorMax) return;
        SetNativeSize();
        sizeTaken = Transform.SizeDelta;
    }

    private void Show(in PatchPen pen, in Patch patch, Rect whole, Sides edges = Sides.All)
    {
        switch (Fill)
        {
            case ImageFill.None:
                pen.Draw(patch, edges);
                break;
            case ImageFill.Clockwise or ImageFill.CounterClockwise:
                pen.DrawWedge(patch, whole.Center, FillStart, FillAmount * (Fill == ImageFill.Clockwise ? -360 : 360));
                break;
            default:
                pen.Draw(patch.Within(Filled(whole)));
                break;
        }
    }

    private Rect Filled(Rect whole)
    {
        var (width, height) = (whole.Width * Math.Clamp(FillAmount, 0, 1), whole.Height * Math.Clamp(FillAmount, 0, 1));
        return Fill switch
        {
            ImageFill.Rightwards => whole with { Width = width },
            ImageFill.Leftwards => whole with { X = whole.Right - width, Width = width },
            ImageFill.Upwards => whole with { Height = height },
            _ => whole with { Y = whole.Top - height, Height = height },
        };
    }

    private void DrawTiles(in PatchPen pen, Sprite sprite, Rect place)
    {
        for (var y = place.Y; y < place.Top; y += sprite.Size.Y)
            for (var x = place.X; x < place.Right; x += sprite.Size.X)
                Show(pen, sprite.Over(new(x, y, sprite.Size.X, sprite.Size.Y)).Within(place), place, Sides.None);
    }

    private void DrawSlices(in PatchPen pen, Sprite sprite, Rect place)
    {
        var columns = new Slices(place.Width, sprite.Size.X, sprite.Border.X, sprite.Border.Z, sprite.Trim.X, sprite.Trim.Z);
        var rows = new Slices(place.Height, sprite.Size.Y, sprite.Border.Y, sprite.Border.W, sprite.Trim.Y, sprite.Trim.W);
        var (uvFrom, uvSize) = (new Vector2(sprite.UvMin.X, sprite.UvMax.Y), new Vector2(sprite.UvMax.X - sprite.UvMin.X, sprite.UvMin.Y - sprite.UvMax.Y));
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var (from, to) = (new Vector2(columns.Place(column), rows.Place(row)), new Vector2(columns.Place(column + 1), rows.Place(row + 1)));
                if (to.X <= from.X || to.Y <= from.Y) continue;
                var (shareFrom, shareTo) = (new Vector2(columns.Share(column), rows.Share(row)), new Vector2(columns.Share(column + 1), rows.Share(row + 1)));
                var patch = new Patch(Rect.Between(place.Min + from, place.Min + to), uvFrom + shareFrom * uvSize, uvFrom + shareTo * uvSize);
                if (Tiled) ShowTimes(pen, patch, column == 1 ? columns.Repeats : 1, row == 1 ? rows.Repeats : 1, place);
                else Show(pen, patch, place, columns.EdgesOf(column, Sides.Left, Sides.Right) | rows.EdgesOf(row, Sides.Lower, Sides.Upper));
            }
        }
    }

    /// <summary>Fills the patch's rectangle with a grid of smaller copies. Each copy shows the patch's whole part of the texture.</summary>
    private void ShowTimes(in PatchPen pen, in Patch patch, int across, int upwards, Rect whole)
    {
        var size = patch.Place.Size / new Vector2(across, upwards);
        for (var row = 0; row < upwards; row++)
            for (var column = 0; column < across; column++)
                Show(pen, patch with { Place = new(patch.Place.X + column * size.X, patch.Place.Y + row * size.Y, size.X, size.Y) }, whole, Sides.None);
    }

    private static Rect Fit(Vector2 size, Rect place)
    {
        var shown = size * MathF.Min(place.Width / size.X, place.Height / size.Y);
        return Rect.Between(place.Center - shown / 2, place.Center + shown / 2);
    }
}
