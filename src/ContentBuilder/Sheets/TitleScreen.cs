using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Gallery;

public static class TitleScreen
{
    public static void Draw(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        Sky.Fill(canvas, new(0, 0, 1280, 720), new(0x55, 0xB2, 0xF7), new(0x9E, 0xDC, 0xFF), new(0xFF, 0xF4, 0xF0), new(0xFF, 0xDC, 0xE6));
        Sky.Rainbow(canvas, 640, 760, 730, 26, 130);
        for (var i = 0; i < 14; i++) Sky.Beam(canvas, new(640, 360), i * 25.7f, 900, 74, SKColors.White.WithAlpha(70));
        Sky.Cloud(painter, 110, 330, 460, 3);
        Sky.Cloud(painter, 1170, 320, 480, 9);
        Sky.Cloud(painter, 420, 420, 520, 8);
        Sky.Cloud(painter, 860, 410, 560, 21);

        Stand(canvas, 8, 246, 176, 0.56f, Poses.Gentle, EyeState.Smiling, MouthState.Closed);
        Stand(canvas, 2, 464, 140, 0.56f, Poses.Gentle, EyeState.Open, MouthState.Closed);
        Stand(canvas, 7, 826, 146, 0.56f, Poses.Cheer, EyeState.Open, MouthState.Open);
        Stand(canvas, 6, 1056, 172, 0.56f, Poses.Shy, EyeState.Half, MouthState.Small);
        Stand(canvas, 5, 104, 284, 0.64f, Poses.Proud, EyeState.Smiling, MouthState.Wide);
        Stand(canvas, 9, 1176, 288, 0.64f, Poses.Proud, EyeState.Open, MouthState.Open);
        Stand(canvas, 3, 352, 276, 0.62f, Poses.Proud, EyeState.Open, MouthState.Closed);
        Stand(canvas, 4, 936, 280, 0.66f, Poses.Wave, EyeState.Open, MouthState.Open);
        Stand(canvas, 1, 632, 226, 0.78f, Poses.Wave, EyeState.Open, MouthState.Wide);

        foreach (var (x, y, width, seed) in ((float, float, float, int)[])[(90, 690, 460, 4), (1190, 690, 460, 11), (420, 730, 520, 6), (860, 730, 520, 17), (640, 770, 700, 2)])
            Sky.Cloud(painter, x, y, width, seed, new(0xF6, 0xD3, 0xEA));
        Sky.Fill(canvas, new(0, 610, 1280, 720), new(0xFF, 0xF6, 0xFB, 0), new(0xFF, 0xF6, 0xFB), new(0xFF, 0xEC, 0xF5));
        Sky.Glints(painter, new(0, 20, 1280, 700), 70, 44, SKColors.White, new(0xFF, 0xF0, 0xA8), new(0xFF, 0xC9, 0xDA));

        using (painter.Space(SKMatrix.CreateScale(0.9f, 0.9f).PostConcat(SKMatrix.CreateTranslation(640, 502)))) Logo.Draw(canvas);
        new Lettering(canvas).Draw("TAP TO START", 640, 690, 29, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, Theme.Lilac.Line, 9, 4);
        new Lettering(canvas).Draw("Ver. 1.0.0", 24, 702, 15, Theme.Ink, weight: Weight.Bold, outline: SKColors.White, outlineWidth: 4);
        Controls.RoundButton(canvas, 1226, 50, 28, IconKind.Menu);
    }

    private static void Stand(SKCanvas canvas, int id, float x, float y, float scale, Pose pose, EyeState eyes, MouthState mouth) =>
        new StandingFigure(Cast.Of(id), pose).DrawAt(canvas, x, y, scale, new(Mood.Gentle, eyes, mouth));
}
