using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>The stage of a live in layers, to be set up at their distances: a sky, what stands before it, the floor as from above, listeners.</summary>
internal static class StagePictures
{
    private const float CrowdWidth = 1100, CrowdHeight = 190, Person = 26;

    public static IEnumerable<Picture> All =>
    [
        new("Tivane/Live/Stage/sky.png", 1280, Backdrop.Height, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            new RainbowStage(canvas).DrawSky();
        })
        { Scale = 1 },
        // Placed by the middle of its lower edge, which is the ground.
        new("Tivane/Live/Stage/arches.png", 800, 400, canvas =>
        {
            canvas.Translate(400 - 640, 400 - 20 - Stage.Ground);
            new RainbowStage(canvas).DrawArches();
        })
        { Scale = 1.5f, IsInWorld = true, Pivot = new(0.5f, 0) },
        Part("star", 150, 150, canvas =>
        {
            canvas.Translate(75, 78);
            new RainbowStage(canvas).DrawStar();
        }),
        // Always seen from low down, so it needs few rows.
        new("Tivane/Live/Stage/floor.png", 2048, 256, canvas =>
        {
            canvas.Translate(1024, 0);
            canvas.Scale(1024, 256);
            StageFloor.DrawFromAbove(canvas);
        })
        { Scale = 1, IsInWorld = true },
        .. from row in Enumerable.Range(0, 3) select Part($"crowd_{row}", CrowdWidth, CrowdHeight, canvas =>
            new Crowd(canvas, [.. Cast.All.Select(idol => idol.Key)], row + 5).DrawRow(20, CrowdWidth - 40, 84, Person, row / 2f, 10 - row * 10)) with { Scale = 1.25f },
        Part("truss", 320, 36, canvas => new Lights(canvas).Truss(320, 36)) with { Scale = 1 },
        Part("beam", 130, 520, canvas => Sky.Beam(canvas, new(65, 0), 0, 520, 55, SKColors.White)) with { Scale = 0.5f, Pivot = new(0.5f, 1) },
        // From the player, below, into the distance.
        Part("lane", 16, 128, canvas => Fade(canvas, 16, 128)),
        Part("line", 8, 128, canvas =>
        {
            canvas.ClipRect(new(2, 0, 6, 128));
            Fade(canvas, 8, 128);
        }),
        Part("lip", 1280, 52, canvas =>
        {
            canvas.Translate(0, 16);
            StageFloor.DrawLip(canvas);
        }) with { Scale = 1 },
    ];

    private static Picture Part(string name, float width, float height, Action<SKCanvas> draw) =>
        new($"Tivane/Live/Stage/{name}.png", width, height, draw) { Atlas = Atlases.Stage, IsInWorld = true };

    private static void Fade(SKCanvas canvas, float width, float height)
    {
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(150), SKColors.White], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, width, height, paint);
    }
}
