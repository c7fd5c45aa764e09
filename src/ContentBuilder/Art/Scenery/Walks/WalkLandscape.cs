using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>
/// Long landscapes through which small idols walk, by day and in the evening. Each begins anew where it ends. Its layers lie behind one another
/// and move at their own pace; places count from the upper left corner of a screen of 1280 by 720.
/// </summary>
internal abstract class WalkLandscape(string day, string evening)
{
    public const float Period = 1280;

    protected const float Horizon = 236;

    public static readonly Layer[] Layers = [new("Sky", Backdrop.Top, 400), new("Far", 0, 300), new("Ground", Horizon - 36, Backdrop.Bottom - Horizon + 36)];

    /// <summary>Dusk over what was painted by day: darker and bluer.</summary>
    private static readonly float[] dusk =
    [
        0.44f, 0, 0.08f, 0, 0.09f,
        0.02f, 0.48f, 0.08f, 0, 0.04f,
        0.10f, 0.16f, 0.48f, 0, 0.17f,
        0, 0, 0, 1, 0,
    ];

    /// <summary>The last sun on clouds.</summary>
    private static readonly float[] glow =
    [
        1, 0, 0, 0, 0,
        0, 0.74f, 0, 0, 0,
        0, 0, 0.84f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    /// <summary>Named like the rarities whose cards are trained there.</summary>
    public static IEnumerable<Sight> All => new WalkLandscape[] { new Meadow(), new Lagoon(), new BlossomLake(), new CloudSea(), new StarMirror() }
        .SelectMany(static landscape => (Sight[])[new(landscape.day, landscape, false), new(landscape.evening, landscape, true)]);

    private readonly string day = day, evening = evening;

    protected static SKColor C(string hex) => SKColor.Parse(hex);

    /// <summary>Land from one end to the other, which ends as high as it begins.</summary>
    /// <param name="painter">Draws it.</param>
    /// <param name="top">How high it lies, and by how much it rises and falls.</param>
    /// <param name="waves">How many hills there are: of a large kind, and of a small one.</param>
    /// <param name="turn">Where they begin.</param>
    /// <param name="colors">At its upper edge, and further down.</param>
    protected static void Land(Painter painter, (float Y, float Rise) top, (int Large, int Small) waves, float turn, string colors)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(-1, Backdrop.Bottom);
        for (var x = -1f; x <= Period + 1; x += 8) path.LineTo(x, Height(x));
        path.LineTo(Period + 1, Height(Period + 1));
        path.LineTo(Period + 1, Backdrop.Bottom);
        using var land = path.Detach();
        var ends = colors.Split(' ');
        using var shader = SKShader.CreateLinearGradient(new(0, top.Y - top.Rise), new(0, top.Y + 130), [C(ends[0]), C(ends[1])], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        painter.Canvas.DrawPath(land, paint);

        float Height(float x) => top.Y - top.Rise * (0.7f * MathF.Sin((x / Period * waves.Large + turn) * MathF.Tau) + 0.3f * MathF.Sin((x / Period * waves.Small + turn * 2.3f) * MathF.Tau));
    }

    /// <summary>Things scattered over the ground, larger the nearer they are.</summary>
    protected static void Scatter(int count, int seed, float from, float to, Action<float, float, float, Random> draw)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var depth = (i + random.NextSingle()) / count;
            draw(random.NextSingle() * Period, from + (to - from) * depth, 0.45f + depth * 0.75f, random);
        }
    }

    /// <summary>From above down to the horizon.</summary>
    protected abstract SKColor[] Air(bool isEvening);

    protected abstract void Clouds(Painter painter, bool isEvening);

    /// <summary>What stands at the horizon.</summary>
    protected abstract void Far(Painter painter);

    /// <summary>What the stones lie in, from one end to the other.</summary>
    protected abstract void Bed(Painter painter);

    /// <summary>What lies on it. Quiet, so that the stones are what is seen.</summary>
    protected abstract void Ground(Painter painter);

    /// <summary>What shines in the evening.</summary>
    protected abstract void FarLights(Lights lights);

    protected abstract void GroundLights(Lights lights);

    /// <summary>Its evening begins while the sun is still there.</summary>
    protected virtual bool HasSunset => false;

    private void Draw(SKCanvas canvas, Layer layer, bool isEvening)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        canvas.Translate(0, -layer.Top);
        if (layer.Name == "Sky") Sky.Fill(canvas, new(0, Backdrop.Top, Period, Horizon + 44), Air(isEvening));
        using var light = layer.Name != "Sky" ? SKColorFilter.CreateColorMatrix(dusk) : HasSunset ? SKColorFilter.CreateColorMatrix(glow) : null;
        using var paint = new SKPaint { ColorFilter = isEvening ? light : null };
        canvas.SaveLayer(paint);
        // Before all else, or it would cover what reaches across the ends.
        if (layer.Name == "Ground") Repeated(canvas, () => Bed(painter));
        Repeated(canvas, () =>
        {
            if (layer.Name == "Sky") Clouds(painter, isEvening);
            else if (layer.Name == "Far") Far(painter);
            else Ground(painter);
        });
        canvas.Restore();
        if (!isEvening) return;
        if (layer.Name == "Ground")
        {
            // The ground has the sky's last colour far away, and night comes from this side.
            Shade(canvas, Horizon - 36, 480, (HasSunset ? C("#FF86B4") : Air(true)[^1]).WithAlpha(150), Air(true)[^2].WithAlpha(0));
            Shade(canvas, 400, Backdrop.Bottom, Air(true)[0].WithAlpha(0), Air(true)[0].WithAlpha(190));
        }
        var lights = new Lights(canvas);
        if (layer.Name == "Far") Repeated(canvas, () => FarLights(lights));
        if (layer.Name == "Ground") Repeated(canvas, () => GroundLights(lights));
    }

    /// <summary>Colours what is there, and nothing else.</summary>
    private static void Shade(SKCanvas canvas, float top, float bottom, SKColor from, SKColor to)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [from, to], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.SrcATop };
        canvas.DrawRect(0, top, Period, bottom - top, paint);
    }

    /// <summary>What reaches beyond one end comes in at the other.</summary>
    private static void Repeated(SKCanvas canvas, Action draw)
    {
        foreach (var turn in (float[])[-Period, 0, Period])
        {
            canvas.Save();
            canvas.Translate(turn, 0);
            draw();
            canvas.Restore();
        }
    }

    public sealed record Layer(string Name, float Top, float Height);

    public sealed record Sight(string Name, WalkLandscape Landscape, bool IsEvening)
    {
        public void Draw(SKCanvas canvas, Layer layer) => Landscape.Draw(canvas, layer, IsEvening);
    }
}
