using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>The stage of a live in layers, to be set up at their distances: a sky, what stands before it, the floor as from above, listeners.</summary>
internal static class StagePictures
{
    /// <summary>A little below the floor's far edge.</summary>
    private const float Horizon = Stage.Ground + 12;

    private const float CrowdWidth = 1100, CrowdHeight = 190, Person = 26;

    public static IEnumerable<Picture> All =>
    [
        // Down to where the floor begins, and placed by the middle of the screen.
        .. Stage.Ids.Select(static id => new Picture($"Tivane/Stage/{id}/{id}.png", 1280, Horizon - Backdrop.Top, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            Stage.DrawScenery(canvas, id);
        })
        { Scale = 1.5f, Pivot = new(0.5f, (Horizon - 360) / (Horizon - Backdrop.Top)) }),
        // Always seen from low down, so it needs few rows.
        .. StageFloor.Ids.Select(static id => new Picture($"Tivane/Stage/Floor/{id}.png", 2048, 256, canvas =>
        {
            canvas.Translate(1024, 0);
            canvas.Scale(1024, 256);
            StageFloor.DrawFromAbove(canvas, id);
        })
        { Scale = 1 }),
        .. StageFloor.Ids.Select(static id => new Picture($"Tivane/Stage/Floor/{id}_edge.png", 1280, 52, canvas =>
        {
            canvas.Translate(0, 16);
            StageFloor.DrawLip(canvas, id);
        })
        { Scale = 1 }),
        Part("monitor", 216, 168, Monitor) with { Reach = 14 },
        .. from row in Enumerable.Range(0, 3) select Part($"crowd_{row}", CrowdWidth, CrowdHeight, canvas =>
            new Crowd(canvas, [.. Cast.All.Select(idol => idol.Key)], row + 5).DrawRow(20, CrowdWidth - 40, 84, Person, row / 2f, 10 - row * 10)) with { Scale = 1.25f, Reach = 30 },
        Part("truss", 320, 36, canvas => new Lights(canvas).Truss(320, 36)) with { Scale = 1 },
        Part("beam", 130, 520, canvas => Sky.Beam(canvas, new(65, 0), 0, 520, 55, SKColors.White)) with { Scale = 0.5f, Pivot = new(0.5f, 1) },
        // From the player, below, into the distance.
        Part("lane", 16, 128, canvas => Fade(canvas, 16, 128)),
        Part("line", 8, 128, canvas =>
        {
            canvas.ClipRect(new(2, 0, 6, 128));
            Fade(canvas, 8, 128);
        }),
    ];

    private static Picture Part(string name, float width, float height, Action<SKCanvas, SKRect> draw) => Part(name, width, height, canvas => draw(canvas, SKRect.Create(width, height)));

    private static Picture Part(string name, float width, float height, Action<SKCanvas> draw) =>
        new($"Tivane/Live/Stage/{name}.png", width, height, draw) { Atlas = Atlases.Stage };

    /// <summary>The neon edge around a film, white to be tinted. Its middle line has the film's size, 204 by 153.</summary>
    private static void Monitor(SKCanvas canvas, SKRect box)
    {
        using var build = new SKPathBuilder();
        build.AddRoundRect(SKRect.Inflate(box, -6, -7.5f), 14, 14);
        using var edge = build.Detach();
        new Lights(canvas).Tube(edge, new(0xE6, 0xE0, 0xFF), 4.5f);
    }

    private static void Fade(SKCanvas canvas, float width, float height)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(150), SKColors.White], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, width, height, paint);
    }
}
