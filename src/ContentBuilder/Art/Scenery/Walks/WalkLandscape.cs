using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Scenery;

/// <summary>
/// Base class of the landscapes through which small idols walk when cards are trained, by day and in the evening. Each repeats without a seam. Its
/// layers scroll at different speeds. Coordinates start at the upper left corner of a screen of 1280 by 720.
/// </summary>
internal abstract class WalkLandscape(string day, string evening)
{
    public const float Period = 1280;

    protected const float Horizon = 236;

    public static readonly Layer[] Layers = [new("Sky", Backdrop.Top, 400), new("Far", 0, 300), new("Ground", Horizon - 36, Backdrop.Bottom - Horizon + 36)];

    /// <summary>Colour matrix that turns a picture painted by day into one at dusk: darker and bluer.</summary>
    private static readonly float[] dusk =
    [
        0.44f, 0, 0.08f, 0, 0.09f,
        0.02f, 0.48f, 0.08f, 0, 0.04f,
        0.10f, 0.16f, 0.48f, 0, 0.17f,
        0, 0, 0, 1, 0,
    ];

    /// <summary>Colour matrix that tints white clouds cream for a sunset.</summary>
    private static readonly float[] glow =
    [
        1, 0, 0, 0, 0,
        0, 0.93f, 0, 0, 0,
        0, 0, 0.85f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    /// <summary>All landscapes, by day and in the evening. Each is named after the rarity of the cards that are trained there.</summary>
    public static IEnumerable<Sight> All => new WalkLandscape[] { new Meadow(), new Lagoon(), new BlossomLake(), new CloudSea(), new StarMirror() }
        .SelectMany(static landscape => (Sight[])[new(landscape.day, landscape, false), new(landscape.evening, landscape, true)]);

    private readonly string day = day, evening = evening;

    protected static SKColor C(string hex) => SKColor.Parse(hex);

    /// <summary>
    /// Draws hills over the full width of the landscape. They end at the height at which they begin, so that the landscape repeats without a seam.
    /// </summary>
    /// <param name="top">Average height (y) of the hills' upper edge, and by how much it rises and falls.</param>
    /// <param name="waves">Number of large and of small hills within the landscape's width.</param>
    /// <param name="turn">Moves the hills sideways: a share of the distance between two hills.</param>
    /// <param name="colors">The colours at the upper edge and further down, as a text with a space between them.</param>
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

    /// <summary>Draws things at random places on the ground, from the farthest to the nearest. Nearer ones are larger.</summary>
    protected static void Scatter(int count, int seed, float from, float to, Action<float, float, float, Random> draw)
    {
        var random = new Random(seed);
        for (var i = 0; i < count; i++)
        {
            var depth = (i + random.NextSingle()) / count;
            draw(random.NextSingle() * Period, from + (to - from) * depth, 0.45f + depth * 0.75f, random);
        }
    }

    /// <summary>Returns the colours of the sky, from the top down to the horizon.</summary>
    protected abstract SKColor[] Air(bool isEvening);

    protected abstract void Clouds(Painter painter, bool isEvening);

    /// <summary>Draws the things at the horizon.</summary>
    protected abstract void Far(Painter painter);

    /// <summary>Draws the surface of the ground, such as grass or water, over the full width.</summary>
    protected abstract void Bed(Painter painter);

    /// <summary>Draws small details on the ground. They have weak contrast, so that the stones on which the idols walk stand out.</summary>
    protected abstract void Ground(Painter painter);

    /// <summary>Draws the lights at the horizon, which only the evening version has.</summary>
    protected abstract void FarLights(Lights lights);

    protected abstract void GroundLights(Painter painter, Lights lights);

    /// <summary>Whether the evening version shows a sunset, with cream clouds, instead of a night sky.</summary>
    protected virtual bool HasSunset => false;

    private void Draw(SKCanvas canvas, Layer layer, bool isEvening)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        canvas.Translate(0, -layer.Top);
        if (layer.Name == "Sky") Sky.Fill(canvas, new(0, Backdrop.Top, Period, Horizon + 44), Air(isEvening));
        using var light = layer.Name != "Sky" ? SKColorFilter.CreateColorMatrix(dusk) : HasSunset ? SKColorFilter.CreateColorMatrix(glow) : null;
        using var paint = new SKPaint { ColorFilter = isEvening ? light : null };
        canvas.SaveLayer(paint);
        // The surface is drawn first, for all repetitions: otherwise it would cover details that reach across the ends of the landscape.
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
            // In the evening, the ground far away is tinted in the colour of the sky at the horizon, and the ground near the viewer gets dark.
            Shade(canvas, Horizon - 36, 480, (HasSunset ? C("#FF86B4") : Air(true)[^1]).WithAlpha(150), Air(true)[^2].WithAlpha(0));
            Shade(canvas, 400, Backdrop.Bottom, Air(true)[0].WithAlpha(0), Air(true)[0].WithAlpha(190));
        }
        var lights = new Lights(canvas);
        if (layer.Name == "Far") Repeated(canvas, () => FarLights(lights));
        if (layer.Name == "Ground") Repeated(canvas, () => GroundLights(painter, lights));
    }

    /// <summary>Draws a colour gradient over existing pixels. Transparent areas stay transparent.</summary>
    private static void Shade(SKCanvas canvas, float top, float bottom, SKColor from, SKColor to)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [from, to], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.SrcATop };
        canvas.DrawRect(0, top, Period, bottom - top, paint);
    }

    /// <summary>Draws three times side by side, so that what reaches beyond one end of the landscape appears at the other end.</summary>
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
