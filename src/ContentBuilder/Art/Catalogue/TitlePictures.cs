using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the title screen. Its idols consist of layers that have the same size, with the face in the middle: <c>1.png</c> has no eyes,
/// <c>1_eyes.png</c> and <c>1_blink.png</c> are drawn over it.
/// </summary>
internal static class TitlePictures
{
    public static IEnumerable<Picture> All =>
    [
        new("Tivane/Title/logo.png", 900, 290, canvas =>
        {
            canvas.Translate(450, 130);
            Logo.Draw(canvas);
        }),
        .. TitleIdol.All.SelectMany(Layers),
        LogoPart("wings", Logo.DrawWings),
        .. from letter in Enumerable.Range(0, Logo.LetterCount) from rim in Enumerable.Range(0, 3) select LogoPart($"{letter}_rim{rim}", canvas => Logo.DrawRim(canvas, letter, rim)),
        .. from letter in Enumerable.Range(0, Logo.LetterCount) select LogoPart($"{letter}", canvas => Logo.DrawLetter(canvas, letter)),
        LogoPart("star", Logo.DrawStar),
        LogoPart("banner", Logo.DrawBanner),
        // The light that turns behind the idols.
        new("Tivane/Title/halo.png", 1500, 1500, canvas => Sky.Halo(canvas, 750, 750, 750, 200)) { Scale = 0.5f },
        new("Tivane/View/Splash/studio.png", 760, 300, Studio),
    ];

    /// <summary>Returns a piece of the logo. All pieces have the same size, so that they fit when the game draws them at the same position.</summary>
    private static Picture LogoPart(string name, Action<SKCanvas> draw) => new($"Tivane/Title/Logo/{name}.png", 900, 290, canvas =>
    {
        canvas.Translate(450, 130);
        draw(canvas);
    })
    { Atlas = "Tivane/Title/Logo/Logo.atlas" };

    /// <summary>Draws the emblem of the game's studio for the first screen: a star for each idol, and the studio's name.</summary>
    private static void Studio(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        foreach (var idol in Cast.All)
        {
            var place = idol.Id - 5;
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(place * 9).PostConcat(SKMatrix.CreateTranslation(380 + place * 66, 96 + place * place * 4.2f)));
            using var star = Ornament.Star(32 - Math.Abs(place) * 2.6f, 5, 0.6f);
            painter.Line = 3;
            painter.Shape(star, Tone.Of(idol.Key), 6);
            painter.Glow(-8, -10, 10, 6, SKColors.White.WithAlpha(220));
        }
        new Lettering(canvas).Draw("Nine Stars Workshop", 380, 250, 50, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold);
    }

    private static IEnumerable<Picture> Layers(TitleIdol idol) =>
    [
        Layer(idol, "", (figure, canvas) =>
        {
            figure.DrawBody(canvas);
            figure.DrawMouth(canvas, idol.Mouth, Mood.Gentle);
        }),
        Layer(idol, "_eyes", (figure, canvas) => figure.DrawEyes(canvas, idol.Eyes, Mood.Gentle)),
        .. Enum.GetValues<MouthState>().Select(state => Layer(idol, $"_mouth{(int)state + 1}", (figure, canvas) => figure.DrawMouthOnFace(canvas, state, Mood.Gentle))),
        Layer(idol, "_blink", (figure, canvas) => figure.DrawEyes(canvas, idol.Eyes == EyeState.Smiling ? EyeState.Smiling : EyeState.Closed, Mood.Gentle)),
    ];

    private static Picture Layer(TitleIdol idol, string name, Action<StandingFigure, SKCanvas> draw) =>
        FigureLayer.Of($"Tivane/Title/Idol/{idol.Id}{name}.png", idol.Figure, idol.Scale, draw) with { Atlas = Atlases.Title };
}
