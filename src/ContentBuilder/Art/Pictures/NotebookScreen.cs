using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws the screen with the idols' laptop for the help pages: the laptop on its desk in the dark room, with the icons of its programs.
/// </summary>
internal static class NotebookScreen
{
    /// <summary>Width of a program's icon, and height of the desk.</summary>
    public const float Program = 148, Desk = 400;

    /// <summary>Draws the whole screen, with everything at the same place as in the game.</summary>
    public static void Draw(SKCanvas canvas)
    {
        new Room(canvas).Draw();
        canvas.DrawColor(new(0x5A, 0x46, 0x8C, 150), SKBlendMode.SrcOver);
        HomeScreen.At(canvas, 0, 532, 1, () => DrawDesk(canvas));
        HomeScreen.At(canvas, 190, 491, 1, () => new OpenNotebook(canvas).DrawKeys());
        HomeScreen.At(canvas, 260, 125, 1, () => new OpenNotebook(canvas).DrawScreen());
        var text = new Lettering(canvas);
        foreach (var (x, tone, icon, name) in ((float, Tone, IconKind, string)[])[(354, Theme.Red, IconKind.Radio, "Radio"), (566, Theme.Blue, IconKind.Music, "Jukebox"), (778, Theme.Yellow, IconKind.Camera, "Feed")])
        {
            HomeScreen.At(canvas, x, 214, 1, () => DrawProgram(canvas, tone, icon));
            text.Draw(name, x + Program / 2, 408, 24, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, Theme.Ink, 6);
        }
        Bars.Header(canvas, PlayerStatus.Sample, isHome: false);
    }

    /// <summary>Draws the icon of a program, in a square whose upper left corner is at 0,0.</summary>
    public static void DrawProgram(SKCanvas canvas, Tone tone, IconKind icon)
    {
        var (surface, box) = (new Surface(canvas), SKRect.Create(Program, Program));
        surface.Shadow(box, 40, 5, 7, 70);
        surface.Enamel(box, 40, tone with { Base = Surface.Mix(tone.Base, SKColors.White, 0.45f) }, 5);
        new Painter(canvas).Glow(Program / 2, Program / 2 + 4, 62, 58, SKColors.White.WithAlpha(190));
        Icon.Draw(canvas, icon, Program / 2, Program / 2 + 2, 1.95f);
    }

    /// <summary>Draws the top of the desk.</summary>
    public static void DrawDesk(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 2 };
        using (var top = Curve.Closed("-20,2! 1300,2! 1300,420! -20,420!")) painter.Shape(top, Tone.Distant("#FBD9B6"), 0);
        for (var y = 26; y < Desk; y += 10 + y / 5) painter.Stroke($"-10,{y} 420,{y + 2} 900,{y - 1} 1290,{y + 1}", 2.4f, new(0xEA, 0xB9, 0x8F, 130), null, _ => 1);
        using var edge = Curve.Closed("-20,2! 1300,2! 1300,10! -20,10!");
        painter.Fill(edge, SKColors.White.WithAlpha(120));
    }
}
