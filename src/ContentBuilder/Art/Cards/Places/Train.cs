using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: inside a tram by the sea, with the sunset in its window.</summary>
public sealed class Train(SKCanvas canvas, SKColor key) : Place(canvas)
{
    /// <summary>The crossbars of the telegraph poles (y), and the insulators on them (x, relative to the pole).</summary>
    private static readonly float[] Crossbars = [226, 258], Insulators = [-38, -20, 20, 38];

    /// <summary>Whether the sun has set already.</summary>
    public bool IsNight { get; init; }

    public override void Draw()
    {
        var accent = Tone.Of(Oklch.From(key).Mix(Oklch.From(SKColors.White), 0.28f));
        Air("#F4F1FF", "#E3E6FB", "#CFD6F4");
        using (var pane = Curve.Closed("34,170! 50,154! 590,154! 606,170! 606,604! 590,620! 50,620! 34,604!"))
        {
            painter.Line = 16;
            painter.Outline(pane, C("#FFF8EE"));
            painter.Line = 2;
            using var _ = painter.Inside(pane);
            if (IsNight) Sky.Fill(canvas, new(30, 150, 610, 500), C("#5F74D8"), C("#A9BCF8"));
            else
            {
                Sky.Fill(canvas, new(30, 150, 610, 500), C("#7C8BE6"), C("#F2A0C4"), C("#FFC98F"), C("#FFF0B8"));
                painter.Glow(440, 480, 250, 220, C("#FFF6C8"));
                Dot(440, 470, 62, C("#FFFBE4"), C("#FFD98A"));
            }
            Sky.Cloud(painter, 150, 300, 220, 6, C("#F5B4CE"));
            Sky.Cloud(painter, 540, 260, 180, 3, C("#F5B4CE"));
            Sky.Fill(canvas, new(30, 490, 610, 624), C(IsNight ? "#7C8FE6" : "#F7A9B4"), C(IsNight ? "#5F6CC8" : "#8C86DA"));
            for (var i = 0; i < 24 && !IsNight; i++) painter.Stroke($"{380 + i * 37 % 130},{496 + i * 5} {430 + i * 37 % 130},{496 + i * 5}", 4, C("#FFF3C0").WithAlpha(200));
            for (var x = -200; x < 640; x += 260) Wires(x);
            for (var x = 60; x < 640; x += 260) Pole(x);
        }
        painter.Stroke("-10,60 650,60", 12, C("#D9C7E8"), null, _ => 1);
        for (var i = 0; i < 6; i++)
        {
            var x = 40 + i * 112;
            painter.Stroke($"{x},60 {x + 3},118", 10, C("#FFF8EE"), null, _ => 1);
            using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 8, Color = accent.Base };
            canvas.DrawCircle(x + 3, 136, 20, ring);
        }
        for (var x = 96; x < 640 && IsNight; x += 224)
        {
            using var lamp = Curve.Closed($"{x - 40},92 {x - 30},84 {x + 30},84 {x + 40},92 {x + 40},104 {x + 30},112 {x - 30},112 {x - 40},104");
            painter.Shape(lamp, Tone.Distant("#FFF6D8"), 4);
        }
        // The seats have the same colour for all idols, because in an idol's own colour they would merge with her hair and dress.
        for (var x = -96; x < 640; x += 166)
        {
            using var back = Curve.Closed($"{x},708 {x + 24},672 {x + 136},672 {x + 160},708 {x + 160},846 {x + 136},862 {x + 24},862 {x},846");
            painter.Shape(back, Tone.Distant("#7F93EA"), 12, 4);
            using var cloth = Curve.Closed($"{x + 34},666! {x + 126},666! {x + 122},728! {x + 38},728!");
            painter.Shape(cloth, Tone.Distant("#FFFDF8"), 4);
            using var seat = Curve.Closed($"{x},880 {x + 20},862 {x + 140},862 {x + 160},880 {x + 160},980! {x},980!");
            painter.Shape(seat, Tone.Distant("#9DADF3"), 10, 4);
        }
        if (!IsNight) Sky.Beam(canvas, new(470, 380), 24, 760, 190, new(0xFF, 0xE6, 0xA8, 130));
    }

    /// <summary>Draws a telegraph pole. It ends at the upper crossbar and carries a transformer, so that it doesn't look like a cross.</summary>
    private void Pole(float x)
    {
        var wood = C("#6F5FA8");
        painter.Stroke($"{x},640 {x},222", 8, wood, null, _ => 1);
        foreach (var y in Crossbars)
        {
            painter.Stroke($"{x - 44},{y} {x + 44},{y}", 6, wood, null, _ => 1);
            foreach (var side in Insulators) painter.Stroke($"{x + side},{y - 2} {x + side},{y - 13}", 7, C("#FFF3E6"), null, _ => 1);
        }
        foreach (var side in (float[])[-1, 1]) painter.Stroke($"{x + side * 30},{Crossbars[1]} {x},{Crossbars[1] + 30}", 4, wood, null, _ => 1);
        using var transformer = Curve.Closed($"{x + 5},300! {x + 27},300! {x + 27},336 {x + 16},341 {x + 5},336!");
        painter.Shape(transformer, Tone.Distant("#9A8CCB"), 4);
    }

    /// <summary>Draws the wires from one telegraph pole to the next one on the right.</summary>
    private void Wires(float x)
    {
        foreach (var y in Crossbars)
            foreach (var side in Insulators) painter.Stroke($"{x + side},{y - 13} {x + side + 130},{y + 9} {x + side + 260},{y - 13}", 1.8f, C("#6F5FA8"), null, _ => 1);
    }
}
