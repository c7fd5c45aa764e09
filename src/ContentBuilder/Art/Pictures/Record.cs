using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Pictures;

/// <summary>Draws a vinyl record with the song's cover on its label.</summary>
public static class Record
{
    public const float Size = 360;

    private const float Radius = Size / 2 - 2, Label = Size * 0.19f;

    private static readonly SKColor Vinyl = new(0x35, 0x24, 0x70), Groove = new(0x4A, 0x37, 0x8C), Sheen = new(0x9C, 0x86, 0xE8);

    /// <param name="cover">Draws the song's cover, in the size that covers have.</param>
    public static void Draw(SKCanvas canvas, Action<SKCanvas> cover)
    {
        canvas.Translate(Size / 2, Size / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = Vinyl };
        canvas.DrawCircle(0, 0, Radius, paint);
        // Two reflections of light on the grooves, opposite each other.
        using (var fans = SKShader.CreateSweepGradient(new(0, 0), [Sheen.WithAlpha(0), Sheen.WithAlpha(170), Sheen.WithAlpha(0), Sheen.WithAlpha(0), Sheen.WithAlpha(170), Sheen.WithAlpha(0), Sheen.WithAlpha(0)],
            [0.05f, 0.13f, 0.21f, 0.55f, 0.63f, 0.71f, 1]))
        using (var light = new SKPaint { IsAntialias = true, Shader = fans }) canvas.DrawCircle(0, 0, Radius - 4, light);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, Color = Groove };
        for (var radius = Label + 12; radius < Radius - 6; radius += 6.5f)
        {
            // The gaps between the songs are wider than the other grooves.
            line.StrokeWidth = (int)(radius / 6.5f) % 6 == 0 ? 3.4f : 1.6f;
            canvas.DrawCircle(0, 0, radius, line);
        }
        canvas.Save();
        using (var round = new SKPathBuilder())
        {
            round.AddCircle(0, 0, Label);
            using var label = round.Detach();
            canvas.ClipPath(label, SKClipOperation.Intersect, true);
        }
        // The hole of the record is below the idol's face, so the label extends beyond the cover. Its lower part has the blurred colours of the cover's
        // lower edge, into which the cover fades.
        using (var surface = SKSurface.Create(new SKImageInfo((int)Jacket.Size, (int)Jacket.Size)))
        {
            cover(surface.Canvas);
            using var picture = surface.Snapshot();
            canvas.Scale(Label * 2 / (Jacket.Size * 1.24f));
            canvas.Translate(-Jacket.Size * 0.5f, -Jacket.Size * 0.72f);
            var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
            using var whole = picture.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Decal, smooth);
            using var fade = SKShader.CreateLinearGradient(new(0, Jacket.Size * 0.95f), new(0, Jacket.Size), [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
            using var faded = SKShader.CreateCompose(fade, whole, SKBlendMode.SrcIn);
            using var edge = picture.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Clamp, smooth, SKMatrix.CreateTranslation(0, -Jacket.Size));
            using var soft = SKImageFilter.CreateBlur(150, 0);
            using var below = new SKPaint { Shader = edge, ImageFilter = soft };
            using var wide = new SKPaint { Shader = faded };
            canvas.DrawPaint(below);
            canvas.DrawPaint(wide);
        }
        canvas.Restore();
        foreach (var (radius, width, color) in ((float, float, SKColor)[])[(Label, 5, SKColors.White), (9, 0, SKColors.White), (5, 0, Vinyl)])
        {
            using var ring = new SKPaint { IsAntialias = true, Color = color, Style = width > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill, StrokeWidth = width };
            canvas.DrawCircle(0, 0, radius, ring);
        }
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, Color = Tone.Of(Vinyl).Line };
        canvas.DrawCircle(0, 0, Radius - 1, rim);
    }
}
