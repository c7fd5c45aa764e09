using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>What fills the whole screen, up to its greatest height.</summary>
internal static class BackgroundPictures
{
    public static IEnumerable<Picture> All =>
    [
        Background("room", canvas => new Room(canvas).Draw()),
        Background("seaside", canvas => new Seaside(canvas).Draw()),
        Background("sports_field", canvas => new SportsField(canvas).Draw()),
        Background("sky", TitleSky.DrawBehind),
        // Lies before the idols on the sky, its middle 280 below that of the screen.
        new("Tivane/Common/Image/Background/clouds.png", 1280, 400, canvas =>
        {
            canvas.Translate(0, 400 - Backdrop.Bottom);
            TitleSky.DrawInFront(canvas);
        })
        { Scale = 1 },
        Background("stage", canvas =>
        {
            Stage.Draw(canvas, 1);
            StageFloor.Draw(canvas, 1);
            new Crowd(canvas, [.. Cast.All.Select(idol => idol.Key)], 5).Draw(new(-20, 466, 1300, Backdrop.Bottom), 9);
        }),
        // White, to be tinted: behind everything that has to be read.
        Background("paper", Paper.Draw),
    ];

    private static Picture Background(string name, Action<SKCanvas> draw) => new($"Tivane/Common/Image/Background/{name}.png", 1280, Backdrop.Height, canvas =>
    {
        canvas.Translate(0, -Backdrop.Top);
        draw(canvas);
    })
    { Scale = 1 };
}
