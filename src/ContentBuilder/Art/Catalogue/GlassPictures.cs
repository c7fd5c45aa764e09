using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures for the sample view GalleryView: magic wands with a lens that shows the picture behind it enlarged. Each has the white shape of the lens
/// for a mask, the wand around it, and a small icon for its button.
/// </summary>
internal static class GlassPictures
{
    private const float Size = 200, Handle = 130, Icon = 48;

    public static IEnumerable<Picture> All =>
    [
        .. Glass("star", Ornament.Star(92, waist: 0.62f), Theme.Yellow),
        .. Glass("heart", Ornament.Heart(88), Theme.Red),
        .. Glass("round", Circle(80), Theme.Blue),
    ];

    private static IEnumerable<Picture> Glass(string name, SKPath shape, Tone tone) =>
    [
        // This mask needs no high resolution, because the wand covers its edge.
        Around(name, painter => painter.Fill(shape, SKColors.White)) with { Scale = 1 },
        Around(name + "_wand", painter => Wand(painter, shape, tone)) with { Reach = Handle },
        new($"Tivane/Gallery/Glass/{name}_icon.png", Icon, Icon, canvas =>
        {
            canvas.Translate(Icon * 0.42f, Icon * 0.42f);
            canvas.Scale(Icon / 310);
            var painter = new Painter(canvas) { Line = 6 };
            Stick(painter, tone);
            painter.Line = 10;
            painter.Shape(shape, tone, 22);
            painter.Glow(-34, -44, 30, 18, SKColors.White.WithAlpha(220));
        })
        { Atlas = Atlases.Gallery, Reach = 4 },
    ];

    private static void Wand(Painter painter, SKPath shape, Tone tone)
    {
        painter.Canvas.Save();
        painter.Canvas.ClipPath(shape, SKClipOperation.Difference, true);
        Stick(painter, tone);
        painter.Canvas.Restore();
        foreach (var (width, color) in ((float, SKColor)[])[(10, tone.Line), (8, tone.Base), (3, tone.Light)])
        {
            painter.Line = width;
            painter.Outline(shape, color);
        }
        using (painter.Inside(shape)) painter.Glow(-34, -44, 22, 13, SKColors.White.WithAlpha(150));
    }

    private static SKPath Circle(float radius) => Ornament.Oval(0, 0, radius, radius);

    private static void Stick(Painter painter, Tone tone)
    {
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-32));
        using var stick = Curve.Closed("-7,40! 7,40! 8,190 0,198 -8,190");
        painter.Shape(stick, Theme.White.WithLine(tone.Line), 5);
        using var knob = Ornament.Star(15);
        using (painter.Space(SKMatrix.CreateTranslation(0, 196))) painter.Shape(knob, tone, 5);
    }

    private static Picture Around(string name, Action<Painter> draw) => new($"Tivane/Gallery/Glass/{name}.png", Size, Size, canvas =>
    {
        canvas.Translate(Size / 2, Size / 2);
        draw(new(canvas));
    })
    { Atlas = Atlases.Gallery };
}
