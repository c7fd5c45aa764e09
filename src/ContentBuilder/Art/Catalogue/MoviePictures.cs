using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>A short film: how it is drawn at each moment, in seconds, in a rectangle from 0,0 to its size.</summary>
public sealed record Film(string Path, int Width, int Height, float Seconds, Action<SKCanvas, float> Draw);

/// <summary>What runs on the monitors of the stages: shapes of neon that come out of the depth, one every half second.</summary>
public static class MoviePictures
{
    private const int Width = 480, Height = 270;

    /// <summary>A round of the loop, and how many shapes are on their way at once.</summary>
    private const float Round = 4;
    private const int Shapes = 8;

    public static IEnumerable<Film> All =>
    [
        Monitor(1, static size => Ornament.Star(size), Lights.Candy, new(0x12, 0x0E, 0x3C), new(0x3A, 0x1E, 0x7A)),
        Monitor(2, Crescent, [new(0x8F, 0xD8, 0xFF), new(0xC9, 0xB8, 0xFF), new(0xFF, 0xF0, 0xB4)], new(0x08, 0x14, 0x3A), new(0x1C, 0x3C, 0x78)),
        Monitor(3, static size => Ornament.Heart(size * 0.9f), [new(0xFF, 0x8F, 0xB8), new(0xFF, 0xC9, 0x8A), new(0xE3, 0x9C, 0xFF)], new(0x2C, 0x0E, 0x48), new(0x7A, 0x2A, 0x74)),
    ];

    private static Film Monitor(int id, Func<float, SKPath> shape, SKColor[] colors, SKColor dark, SKColor light) => new($"Movie/Live/{id}.usm", Width, Height, Round, (canvas, time) =>
    {
        Sky.Fill(canvas, SKRect.Create(Width, Height), dark, light, dark);
        canvas.Translate(Width / 2f, Height / 2f);
        var lights = new Lights(canvas);
        // A glow on every beat, which dies away until the next.
        var beat = 1 - time * 2 % 1;
        lights.Glow(0, 0, 150 + 40 * beat, 100 + 30 * beat, colors[0].WithAlpha((byte)(70 + 90 * beat * beat)));
        for (var i = 0; i < 12; i++) Sky.Beam(canvas, new(0, 0), i * 30 + time / Round * 30, 330, 26, colors[i % colors.Length].WithAlpha(40));
        for (var i = 0; i < Shapes; i++)
        {
            // From the depth to beyond the edge, faster and faster.
            var way = (time / Round + (float)i / Shapes) % 1;
            var size = 8 * MathF.Pow(42, way);
            using var outline = shape(size);
            outline.Transform(SKMatrix.CreateRotationDegrees((i % 2 == 0 ? 1 : -1) * (1 - way) * 40));
            lights.Tube(outline, colors[i % colors.Length].WithAlpha((byte)(255 * Math.Min(1, way * 5))), 1.5f + size * 0.035f);
        }
        Sparks(canvas, time, colors);
    });

    /// <summary>Glints that fly outwards between the shapes.</summary>
    private static void Sparks(SKCanvas canvas, float time, SKColor[] colors)
    {
        var random = new Random(3);
        var painter = new Painter(canvas);
        for (var i = 0; i < 40; i++)
        {
            var (angle, start) = (random.NextSingle() * MathF.Tau, random.NextSingle());
            var way = (time / Round * 2 + start) % 1;
            using var _ = painter.Space(SKMatrix.CreateTranslation(MathF.Cos(angle) * way * way * 300, MathF.Sin(angle) * way * way * 300));
            using var glint = Ornament.Sparkle(1.5f + 9 * way);
            painter.Fill(glint, colors[i % colors.Length].WithAlpha((byte)(230 * Math.Min(1, way * 4))));
        }
    }

    private static SKPath Crescent(float size)
    {
        using var moon = new SKPathBuilder();
        moon.AddCircle(0, 0, size);
        using var bite = new SKPathBuilder();
        bite.AddCircle(size * 0.45f, -size * 0.2f, size * 0.8f);
        using SKPath whole = moon.Detach(), part = bite.Detach();
        return whole.Op(part, SKPathOp.Difference);
    }
}
