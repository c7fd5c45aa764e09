/*
 * Composes the title screen from back to front: the sky, the idols, the sky's front part and
 * glints over them, then the logo, two texts and the menu button. Moving a step changes what
 * covers what.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Scenery;

namespace Tivane.ContentBuilder;

public static class TitleScreen
{
    public static void Draw(SKCanvas canvas)
    {
        var painter = new Painter(canvas);
        TitleSky.DrawBehind(canvas);

        foreach (var idol in Art.Scenery.TitleIdol.All) idol.Figure.DrawAt(canvas, idol.X, idol.Y, idol.Scale, new(Mood.Gentle, idol.Eyes, idol.Mouth));

        TitleSky.DrawInFront(canvas);
        Sky.Glints(painter, new(0, 20, 1280, 700), 70, 44, SKColors.White, new(0xFF, 0xF0, 0xA8), new(0xFF, 0xC9, 0xDA));

        // The using covers just the logo, so its scaling ends before the texts, whose positions
        // are in sheet pixels.
        using (painter.Space(SKMatrix.CreateScale(0.9f, 0.9f).PostConcat(SKMatrix.CreateTranslation(640, 502)))) Logo.Draw(canvas);
        new Lettering(canvas).Draw("TAP TO START", 640, 690, 29, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, Theme.Lilac.Line, 9, 4);
        new Lettering(canvas).Draw("Ver. 1.0.0", 24, 702, 15, Theme.Ink, weight: Weight.Bold, outline: SKColors.White, outlineWidth: 4);
        Controls.RoundButton(canvas, 1226, 50, 28, IconKind.Menu);
    }
}
