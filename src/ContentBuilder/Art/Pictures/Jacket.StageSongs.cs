/*
 * Paints each cover from back to front with the class's canvas and painter: sky, scenery, the
 * idol, whatever lies over her, and the title last. What is drawn later covers what came before,
 * so the order of the statements decides what is visible. Scattered things take their places from
 * random numbers with a fixed seed, which keeps the picture the same on each run. One more or one
 * fewer call to such a generator shifts everything that is drawn from it afterwards.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Pictures;

/// <summary>This part draws the covers of three songs: a rebel queen with a paper crown, a ride through the night, and a snowfall.</summary>
public sealed partial class Jacket
{
    private void Riot(string title)
    {
        Sky.Fill(canvas, new(0, 0, Size, Size), C("#3A1450"), C("#A81F58"), C("#FF5A4E"));
        Sky.Discs(canvas, new(0, 0, Size, Size), 62, 3, C("#FFC24A").WithAlpha(120), C("#FF7FA6").WithAlpha(130), C("#B06BFF").WithAlpha(120));
        // Scraps of torn paper in the air. The idol's crown is made of paper too.
        var random = new Random(12);
        for (var i = 0; i < 34; i++)
        {
            var (x, y, size) = (random.Next(Size), random.Next(400), 7 + random.Next(13));
            // Keeps the scraps away from the idol's head and body: a scrap at 300,100 is left out,
            // one at 300,60 stays. The test comes before the random angle, so a skipped scrap uses
            // up three numbers instead of four, and other limits here would also move the scraps
            // that follow.
            if (MathF.Abs(x - 256) < 110 && y > 70) continue;
            using var turn = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(360)).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var scrap = Curve.Closed($"{-size},{-size * 0.6f}! {size * 0.2f},{-size * 0.8f}! {size},{-size * 0.3f}! {size * 0.8f},{size * 0.7f}! {-size * 0.9f},{size * 0.5f}!");
            painter.Shape(scrap, Tone.Distant(i % 3 == 0 ? "#FFE08A" : "#FFF6E4"), 3);
        }
        new StandingFigure(Cast.Of(4), Poses.Cheer with { HeadTilt = 0, HeadTurn = 0.4f }).DrawAt(canvas, 250, 246, 0.98f, new(Mood.Determined, EyeState.Open, MouthState.Wide));
        // The crown is drawn around 0,0, tilted there, and only then moved onto the head. With the
        // two matrices swapped, the rotation would also swing its position around the corner of
        // the cover. It has to follow the idol to lie on top of her hair.
        using (painter.Space(SKMatrix.CreateRotationDegrees(-7).PostConcat(SKMatrix.CreateTranslation(250, 142))))
        {
            painter.Line = 3;
            using var crown = Curve.Closed("-66,24! -82,-50! -44,-34! -26,-74! 0,-42! 27,-76! 46,-34! 84,-48! 66,24! 30,30! 0,32! -30,30!");
            painter.Shape(crown, Tone.Of("#FFF3D0"), 7, 2);
            foreach (var x in (float[])[-44, 0, 44])
            {
                using var drop = Curve.Closed($"{x},-8! {x + 9},5! {x},18! {x - 9},5!");
                painter.Fill(drop, x == 0 ? C("#FF4F7C") : C("#58BDF7"));
            }
            // The line width stays set on the shared painter, so it is put back before anything
            // else uses it.
            painter.Line = 2;
        }
        painter.Glow(256, 540, 420, 150, C("#5A1148"));
        Title(title, 256, 474, 50, C("#FFE27A"), C("#4A0F3C"));
    }

    private void NightRide(string title)
    {
        Sky.Fill(canvas, new(0, 0, Size, Size), C("#1B1B5E"), C("#54399C"), C("#F27FA0"), C("#FFC98A"));
        var random = new Random(31);
        // The pale, distant row comes first and the dark, nearer one covers its lower part. Roofs
        // lie between 171 and 285 in the first row, and between 281 and 355 in the second.
        foreach (var (ground, height, color) in ((int, int, string)[])[(400, 230, "#5B44A6"), (430, 150, "#382B80")])
            for (var x = -10; x < Size;)
            {
                var (width, top) = (34 + random.Next(36), ground - height / 2 - random.Next(height / 2));
                using (var house = new SKPaint { Color = C(color) }) canvas.DrawRect(x, top, width, Size, house);
                using var lamp = new SKPaint { Color = C("#FFE6A0") };
                // Windows start 7 units from the left wall and stop early enough to keep off the
                // right one: a house 34 wide has columns at 7 and 19, but none at 31. About two in
                // five are lit. A number is drawn for dark windows too.
                for (var row = top + 12; row < ground; row += 16)
                    for (var column = x + 7; column < x + width - 8; column += 12)
                        if (random.Next(5) < 2) canvas.DrawRect(column, row, 6, 8, lamp);
                x += width + 3;
            }
        var lights = new Lights(canvas);
        for (var i = 0; i < 15; i++) lights.Glow(random.Next(Size), 250 + random.Next(180), 16 + random.Next(20), 16 + random.Next(20), Lights.Candy[i % 5].WithAlpha(170));
        new StandingFigure(Cast.Of(8).In(Outfit.Everyday), Poses.Shy with { HeadTurn = 1.5f, HeadTilt = 8 })
            .DrawAt(canvas, 196, 232, 0.9f, new(Mood.Gentle, EyeState.Open, MouthState.Closed));
        // The window of the vehicle in which the idol sits, seen from outside.
        using (var side = new SKPaint { Color = C("#3FB8AC") }) canvas.DrawRect(0, 400, Size, Size, side);
        // Three strokes on the same outline, from wide to narrow, make a striped frame: 6 units of
        // the dark colour stay visible at each edge, then 20 of the lighter one, around a middle
        // line of 12. In reverse order the widest would hide the others.
        using (var frame = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke })
            foreach (var (width, color) in ((float, string)[])[(64, "#1F6E74"), (52, "#3FB8AC"), (12, "#FFF1D6")])
            {
                (frame.StrokeWidth, frame.Color) = (width, C(color));
                canvas.DrawRoundRect(new(6, 6, Size - 6, 412), 62, 62, frame);
            }
        using (var stripe = new SKPaint { Color = C("#FFF1D6") }) canvas.DrawRect(0, 500, Size, 6, stripe);
        // Drawn after the idol, so that the light lies over her like a reflection on the glass.
        foreach (var x in (float[])[300, 390]) Sky.Beam(canvas, new(x, 30), 24, 430, 16, SKColors.White.WithAlpha(90));
        Title(title, 256, 470, 44, C("#FFF6E0"), C("#12474E"));
    }

    private void Snowfall(string title)
    {
        Sky.Fill(canvas, new(0, 0, Size, Size), C("#7C9CDC"), C("#B9D2F6"), C("#F3F3FF"), C("#FFFFFF"));
        new Lights(canvas).Glow(392, 128, 190, 190, C("#FFE9BE"));
        painter.Stroke("392,150 392,470", 9, C("#6C7DB4"), null, _ => 1);
        using (var lamp = Curve.Closed("368,92! 416,92! 408,152! 376,152!")) painter.Shape(lamp, Tone.Of("#FFE7A4"), 5, 2);
        using (var roof = Curve.Closed("356,94! 392,66 428,94! 392,88")) painter.Shape(roof, Tone.Of("#FFFFFF"), 4);
        foreach (var (x, height) in ((int, int)[])[(28, 220), (92, 170), (480, 190)])
            for (var tier = 0; tier < 3; tier++)
            {
                // Each tier is half as high as the tree and starts a quarter lower than the last,
                // so tiers overlap and the third ends at 440. For a height of 220 they start at
                // 220, 275 and 330, with half widths of 26, 39 and 52.
                var (y, half) = (440 - height + tier * height / 4, 26 + tier * 13);
                using var tree = Curve.Closed($"{x},{y}! {x + half},{y + height / 2}! {x},{y + height / 2 - 9} {x - half},{y + height / 2}!");
                painter.Fill(tree, C("#EAF2FF"), C("#A9C2EC"));
            }
        new StandingFigure(Cast.Of(2), Poses.Shy with { HeadTurn = 1, HeadTilt = 9 }).DrawAt(canvas, 226, 218, 0.9f, new(Mood.Gentle, EyeState.Open, MouthState.Closed));
        using (painter.Space(SKMatrix.CreateTranslation(222, 316))) Ornament.Scarf(painter, Tone.Of("#FF7F96"), C("#FFF6EA"));
        foreach (var (x, width, seed) in ((float, float, int)[])[(60, 300, 5), (456, 300, 12), (256, 290, 8)]) Sky.Cloud(painter, x, 536, width, seed, C("#CBDDF8"));
        var random = new Random(6);
        for (var i = 0; i < 90; i++)
        {
            // The third power makes most flakes small: 0.5 gives a size of about 2.9, and 0.9
            // gives 7.1. The size stays below 9.
            var size = 2 + 7 * MathF.Pow(random.NextSingle(), 3);
            painter.Glow(random.Next(Size), random.Next(460), size * 1.5f, size * 1.5f, SKColors.White);
        }
        Title(title, 256, 478, 48, SKColors.White, C("#4A62A8"));
    }
}
