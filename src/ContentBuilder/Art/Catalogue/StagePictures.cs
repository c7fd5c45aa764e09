using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the stage in a live, which the game places at different distances from the camera: the scenery, the floor as seen from above, the
/// audience.
/// </summary>
internal static class StagePictures
{
    /// <summary>Height (y) at which the scenery ends: a little below the far edge of the floor, which covers its end.</summary>
    private const float Horizon = Stage.Ground + 12;

    private const float CrowdWidth = 1100, CrowdHeight = 190, Person = 26;

    public static IEnumerable<Picture> All =>
    [
        // The scenery down to the beginning of the floor. Its pivot is the middle of the screen.
        .. Stage.Ids.Select(static id => new Picture($"Tivane/Stage/{id}/{id}.png", 1280, Horizon - Backdrop.Top, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            Stage.DrawScenery(canvas, id);
        })
        { Scale = 1.5f, Pivot = new(0.5f, (Horizon - 360) / (Horizon - Backdrop.Top)) }),
        // The floor needs few rows of pixels, because the camera is always near the ground.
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
        // The lanes fade out from the player (at the bottom) into the distance.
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

    /// <summary>
    /// Draws the neon frame around the film on a monitor, white for the game to tint. The middle of its line has the size of the film, 204 by 153.
    /// </summary>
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
