using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws the idols' laptop: its lower half with the keys, its closed lid from outside, and the inside of its open lid with the screen.
/// </summary>
internal sealed class OpenNotebook(SKCanvas canvas)
{
    /// <summary>
    /// Size of the laptop's lower half, which lies on the desk, and of its open lid. The upper edge of the lower half, the hinge, is as wide as the
    /// lid.
    /// </summary>
    public const float Width = 900, Depth = 178, LidWidth = 760, LidHeight = 368;

    /// <summary>Height of the laptop's keyboard side in the picture, from the hinge to the front edge.</summary>
    private const float Top = 156, Rim = 18;

    private static readonly Tone Shell = Tone.Distant("#D9CCFA"), Board = Tone.Distant("#F1EAFF"), Key = Tone.Distant("#FFFFFF");

    private readonly Painter painter = new(canvas) { Line = 2 };

    public void DrawKeys()
    {
        Shadow();
        using (var front = Curve.Closed($"0,{Top}! {Width},{Top}! {Width - 12},{Depth - 4}! 12,{Depth - 4}!")) painter.Shape(front, Shell, 6);
        using (var top = Flat(0, 1, 0, 1)) painter.Shape(top, Board, 5, 2);
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 12; column++)
            {
                // The lowest row has the space bar in the middle.
                if (row == 3 && column is > 3 and < 9) continue;
                var (left, width) = row == 3 && column == 3 ? (3, 6) : (column, 1);
                var (x, y) = (0.06f + left * 0.0735f, 0.07f + row * 0.135f);
                using var key = Flat(x, x + 0.0735f * width - 0.009f, y, y + 0.11f);
                painter.Shape(key, Key, 2);
            }
        using (var pad = Flat(0.37f, 0.63f, 0.68f, 0.94f)) painter.Shape(pad, Tone.Distant("#E4D9FB"), 3);
        Sticker(0.09f, 0.81f, 20, -12, Ornament.Heart(17), Theme.Red);
        Sticker(0.17f, 0.83f, 20, 8, Ornament.Star(19), Theme.Yellow);
        Sticker(0.25f, 0.8f, 20, 14, Ornament.Star(17, 8, 0.8f), Theme.Mint);
        Sticker(0.75f, 0.82f, 20, -8, Ornament.Star(17, 6, 0.7f), Theme.Blue);
        Sticker(0.91f, 0.82f, 20, 10, Ornament.Heart(18), Theme.Lilac);
        using (painter.Space(Lying(0.83f, 0.82f, 0.42f, -10))) Ornament.Bow(painter, Theme.Red, 0.7f, SKColors.White);
    }

    /// <summary>Draws the closed lid, which covers the keys. It has a sticker for each of the nine idols.</summary>
    public void DrawLid()
    {
        Shadow();
        using (var front = Curve.Closed($"0,{Top}! {Width},{Top}! {Width - 12},{Depth - 4}! 12,{Depth - 4}!")) painter.Shape(front, Shell, 6);
        using (var top = Flat(0, 1, 0, 1)) painter.Shape(top, Shell, 6, 3);
        using (painter.Space(Lying(0.5f, 0.5f, 1.7f, 0)))
        {
            using var heart = Ornament.Heart(24);
            painter.Shape(heart, Theme.Red, 4);
        }
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            Sticker(0.5f + sin * 0.3f, 0.5f - cos * 0.33f, 20, i * 17, Ornament.Star(24), Tone.Of(Cast.Of(i + 1).Key));
        }
        using (painter.Space(Lying(0.08f, 0.7f, 0.6f, -14))) Ornament.Bow(painter, Theme.Mint, 0.6f, SKColors.White);
        using (painter.Space(Lying(0.92f, 0.26f, 1.1f, 10))) Ornament.Flower(painter, Theme.White, Theme.Yellow);
    }

    /// <summary>Draws the inside of the open lid, with its bright screen.</summary>
    public void DrawScreen()
    {
        var (shell, surface) = (SKRect.Create(3, 3, LidWidth - 6, LidHeight - 3), new Surface(canvas));
        using (var corners = new SKRoundRect())
        using (var outline = new SKPathBuilder())
        {
            corners.SetRectRadii(shell, [new(26, 26), new(26, 26), new(0, 0), new(0, 0)]);
            outline.AddRoundRect(corners);
            using var frame = outline.Detach();
            painter.Shape(frame, Shell, 7, 3);
        }
        var glass = SKRect.Create(18, 20, LidWidth - 36, LidHeight - 48);
        using (surface.Inside(glass, 14))
        {
            Sky.Fill(canvas, glass, new(0x8F, 0xD4, 0xFF), new(0xC9, 0xEB, 0xFF), new(0xFF, 0xF3, 0xF6));
            Sky.Rainbow(canvas, 380, 440, 330, 14, 70);
            Sky.Cloud(painter, 80, 366, 290, 4);
            Sky.Cloud(painter, 676, 372, 300, 9);
            Sky.Cloud(painter, 372, 396, 260, 14);
            Sky.Glints(painter, new(30, 60, 730, 300), 16, 5, SKColors.White, new(0xFF, 0xF3, 0xC0));
            using var gleam = Curve.Closed("520,0! 640,0! 430,420! 310,420!");
            painter.Fill(gleam, SKColors.White.WithAlpha(34));
        }
        surface.Edge(glass, 14, Shell.Line.WithAlpha(150), 2.4f);
        using var eye = new SKPaint { IsAntialias = true, Color = Shell.Line };
        canvas.DrawCircle(LidWidth / 2, 11.5f, 3, eye);
    }

    private void Shadow()
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = new(0x7A, 0x4A, 0x60, 90) };
        canvas.DrawRoundRect(SKRect.Create(-2, Depth - 26, Width + 4, 30), 14, 14, paint);
    }

    /// <summary>
    /// Returns a rectangle on the lower half of the laptop, in perspective. Its edges are shares of the lower half's width and depth.
    /// </summary>
    private static SKPath Flat(float left, float right, float back, float front)
    {
        var ((x1, y1), (x2, _), (x3, y3), (x4, _)) = (Place(left, back), Place(right, back), Place(right, front), Place(left, front));
        return Curve.Closed($"{x1},{y1}! {x2},{y1}! {x3},{y3}! {x4},{y3}!");
    }

    private static (float X, float Y) Place(float x, float y)
    {
        var inset = (Width - LidWidth) / 2 * (1 - y);
        return (inset + x * (Width - inset * 2), y * Top);
    }

    private static SKMatrix Lying(float x, float y, float scale, float turn)
    {
        var (px, py) = Place(x, y);
        return SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateScale(scale, scale * 0.5f)).PostConcat(SKMatrix.CreateTranslation(px, py));
    }

    /// <summary>Draws a sticker with a white rim.</summary>
    private void Sticker(float x, float y, float rim, float turn, SKPath shape, Tone tone)
    {
        using var sticker = shape;
        using var _ = painter.Space(Lying(x, y, 1, turn));
        using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = rim / 2.4f, StrokeJoin = SKStrokeJoin.Round, Color = SKColors.White };
        canvas.DrawPath(sticker, edge);
        painter.Shape(sticker, tone, 3);
    }
}
