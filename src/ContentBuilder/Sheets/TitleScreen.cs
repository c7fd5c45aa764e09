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
        TitleSky.DrawBehind(canvas);

        Stand(canvas, 8, 246, 176, 0.56f, Poses.Gentle, EyeState.Smiling, MouthState.Closed);
        Stand(canvas, 2, 464, 140, 0.56f, Poses.Gentle, EyeState.Open, MouthState.Closed);
        Stand(canvas, 7, 826, 146, 0.56f, Poses.Cheer, EyeState.Open, MouthState.Open);
        Stand(canvas, 6, 1056, 172, 0.56f, Poses.Shy, EyeState.Half, MouthState.Small);
        Stand(canvas, 5, 104, 284, 0.64f, Poses.Proud, EyeState.Smiling, MouthState.Wide);
        Stand(canvas, 9, 1176, 288, 0.64f, Poses.Proud, EyeState.Open, MouthState.Open);
        Stand(canvas, 3, 352, 276, 0.62f, Poses.Proud, EyeState.Open, MouthState.Closed);
        Stand(canvas, 4, 936, 280, 0.66f, Poses.Wave, EyeState.Open, MouthState.Open);
        Stand(canvas, 1, 632, 226, 0.78f, Poses.Wave, EyeState.Open, MouthState.Wide);

        TitleSky.DrawInFront(canvas);
        Sky.Glints(painter, new(0, 20, 1280, 700), 70, 44, SKColors.White, new(0xFF, 0xF0, 0xA8), new(0xFF, 0xC9, 0xDA));

        using (painter.Space(SKMatrix.CreateScale(0.9f, 0.9f).PostConcat(SKMatrix.CreateTranslation(640, 502)))) Logo.Draw(canvas);
        new Lettering(canvas).Draw("TAP TO START", 640, 690, 29, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, Theme.Lilac.Line, 9, 4);
        new Lettering(canvas).Draw("Ver. 1.0.0", 24, 702, 15, Theme.Ink, weight: Weight.Bold, outline: SKColors.White, outlineWidth: 4);
        Controls.RoundButton(canvas, 1226, 50, 28, IconKind.Menu);
    }

    private static void Stand(SKCanvas canvas, int id, float x, float y, float scale, Pose pose, EyeState eyes, MouthState mouth) =>
        new StandingFigure(Cast.Of(id), pose).DrawAt(canvas, x, y, scale, new(Mood.Gentle, eyes, mouth));
}
