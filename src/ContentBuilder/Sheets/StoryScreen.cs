/*
 * Mocks up a moment of a story from back to front: the seaside, two idols, the message window,
 * then three glass buttons. Later parts cover earlier ones, so idol 1, drawn after idol 3, is in
 * front wherever they overlap.
 */
using SkiaSharp;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.ContentBuilder;

public static class StoryScreen
{
    public static void Draw(SKCanvas canvas)
    {
        new Seaside(canvas).Draw();
        Stand(canvas, 3, 850, 204, Poses.Proud, new(Mood.Gentle, EyeState.Half, MouthState.Closed));
        Stand(canvas, 1, 436, 238, Poses.Wave, new(Mood.Joyful, EyeState.Open, MouthState.Wide));
        MessageWindow.Draw(canvas, SKRect.Create(120, 512, 1040, 176), "Hinori", Cast.All[0].Key,
            "The sea! Look, Rui, it's even bigger than the stage!", "Last one in the water buys ice cream for all nine!");

        // Three boxes, 108 wide in steps of 120, end at 900 + 240 + 108 = 1248, which leaves 32 to
        // the sheet's right edge.
        var x = 900f;
        foreach (var label in (string[])["Log", "Auto", "Skip"])
        {
            var box = SKRect.Create(x, 22, 108, 46);
            new Surface(canvas).Glass(box, 23, 240);
            new Lettering(canvas).Draw(label, box.MidX, box.MidY + 7, 20, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold);
            x += 120;
        }
    }

    private static void Stand(SKCanvas canvas, int id, float x, float y, Pose pose, Expression expression) =>
        new StandingFigure(Cast.Of(id), pose).DrawAt(canvas, x, y, 1, expression);
}
