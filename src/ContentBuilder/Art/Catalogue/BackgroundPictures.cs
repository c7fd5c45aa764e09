using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>Backgrounds that fill the whole screen, even on the highest screens.</summary>
internal static class BackgroundPictures
{
    public static IEnumerable<Picture> All =>
    [
        Background("room", canvas => new Room(canvas).Draw()),
        Background("seaside", canvas => new Seaside(canvas).Draw()),
        Background("sports_field", canvas => new SportsField(canvas).Draw()),
        Background("sky", TitleSky.DrawBehind),
        // Clouds in front of the feet of idols who stand in the sky. Scenes place this picture 280 units below the middle of the screen.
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
        // Background for screens with much text. It is nearly white, so that scenes can tint it.
        Background("paper", Paper.Draw),
    ];

    private static Picture Background(string name, Action<SKCanvas> draw) => new($"Tivane/Common/Image/Background/{name}.png", 1280, Backdrop.Height, canvas =>
    {
        canvas.Translate(0, -Backdrop.Top);
        draw(canvas);
    })
    { Scale = 1 };
}
