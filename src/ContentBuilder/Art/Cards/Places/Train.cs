using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Cards.Places;

/// <summary>Card background: inside a tram by the sea, with the sunset in its window.</summary>
public sealed class Train(SKCanvas canvas, SKColor key) : Place(canvas)
{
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
            for (var x = 60; x < 640; x += 260)
            {
                painter.Stroke($"{x},640 {x},210", 9, C("#6F5FA8"), null, _ => 1);
                painter.Stroke($"{x - 34},244 {x + 34},244", 6, C("#6F5FA8"), null, _ => 1);
            }
            painter.Stroke("20,236 190,262 320,246 450,262 620,238", 2.5f, C("#6F5FA8"), null, _ => 1);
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
}
