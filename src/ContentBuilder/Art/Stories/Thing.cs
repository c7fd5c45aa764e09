/*
 * Draws single objects as vector pictures and offers them by name through the table All, whose
 * values take just the canvas. A drawing makes its own Painter and paints from back to front, so
 * the order of statements decides what covers what. Turns, shifts and clips are opened with using
 * and end with their scope, and a nested one works inside the outer one. Shape and Round build an
 * outline, hand it to the painter and dispose of it. Two drawings reach further: Poster calls
 * Chair for its picture, and Photograph shares its painter, line width included, with Girl.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Draws the objects that stories show to the player, centred on 0,0 and about 260 units wide.</summary>
public static class Thing
{
    /// <summary>
    /// The drawing methods are private, so a new picture can be reached by callers only after it
    /// gets an entry here. Keys are compared exactly, including case. A key written twice would not
    /// fail: the later entry would silently replace the earlier one.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Action<SKCanvas>> All = new Dictionary<string, Action<SKCanvas>>
    {
        ["key"] = Key, ["map"] = Map, ["phone"] = Phone, ["letter"] = Letter, ["poster"] = Poster, ["cat"] = Cat, ["chair"] = Chair, ["calendar"] = Calendar, ["cake"] = Cake,
        ["note"] = Note, ["coin"] = Coin, ["ice-cream"] = IceCream, ["lantern"] = Lantern, ["watch"] = Watch, ["ladder"] = Ladder,
        ["tea"] = Tea, ["photograph"] = Photograph,
    };

    private static void Key(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-24));
        // With the even-odd rule, a point within both circles is enclosed twice and stays empty,
        // which makes the hole of the ring. The default winding rule would fill it, because both
        // circles run in the same direction.
        using (var path = new SKPathBuilder { FillType = SKPathFillType.EvenOdd })
        {
            path.AddCircle(-74, 0, 46);
            path.AddCircle(-74, 0, 22);
            using var ring = path.Detach();
            painter.Shape(ring, Theme.Gold, 10, 3);
        }
        // The shaft starts at x -30, while the ring ends at -74 + 46 = -28. The overlap of 2 units
        // hides the joint, so keep it if either part moves.
        Shape(painter, "-30,-10! 106,-10! 106,34! 88,34! 88,16! 76,16! 76,42! 56,42! 56,10! -30,10!", Theme.Gold, 7);
        painter.Glow(-96, -26, 14, 10, SKColors.White.WithAlpha(230));
        // The turn by 24 degrees cancels the key's -24, so the tag hangs upright. It is applied
        // before the shift, which therefore still counts along the tilted key. The cord's start at
        // 12,-22 lands near -92,19, about 26 units from the ring's centre and so on its metal
        // between the radii 22 and 46.
        using (painter.Space(SKMatrix.CreateRotationDegrees(24).PostConcat(SKMatrix.CreateTranslation(-112, 34))))
        {
            painter.Stroke("12,-22 2,-8 0,6", 5, Theme.Mint.Line, null, static _ => 1);
            Shape(painter, "-14,0! 14,0! 28,16! 28,74! -28,74! -28,16!", Theme.Mint, 7);
            using (var hole = Ornament.Oval(0, 12, 5, 5)) painter.Fill(hole, SKColors.White);
            using (painter.Space(SKMatrix.CreateTranslation(0, 46))) using (var star = Ornament.Star(18)) painter.Fill(star, SKColors.White);
        }
    }

    private static void Map(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(4));
        using var sheet = Curve.Closed("-138,-84! -46,-100! 46,-84! 138,-100! 138,84! 46,100! -46,84! -138,100!");
        painter.Shape(sheet, Tone.Of("#FFF4DC"), 0);
        // The sea and the shadow of the fold reach beyond the paper, so they are clipped to the
        // sheet. The clip ends before the red cross is drawn.
        using (painter.Inside(sheet))
        {
            using (var sea = Curve.Closed("-150,40! -90,30 -40,58 20,40 80,62 150,44! 150,120! -150,120!")) painter.Fill(sea, new(0x9A, 0xDF, 0xF6));
            foreach (var (x, y, w) in ((float, float, float)[])[(-86, -34, 40), (20, -52, 50), (96, -8, 34)]) painter.Glow(x, y, w, w * 0.7f, new(0xA9, 0xE2, 0xA8, 230));
            // Nine dashes, each 12 units long with gaps of 12. The term with i % 3 cancels the
            // climb within a group of three: dashes 0 to 2 start at y 26, 3 to 5 at -1 and 6 to 8
            // at -28. The route thus rises in three steps towards the cross.
            for (var i = 0; i < 9; i++) painter.Stroke($"{-112 + i * 24},{26 - i * 9 + (i % 3) * 9} {-100 + i * 24},{20 - i * 9 + (i % 3) * 9}", 6, new(0xF2, 0x85, 0x7E), null, static _ => 1);
            // Darkens the middle panel between the creases at x -46 and 46. Its slanted ends run
            // parallel to the sheet's edge, 10 units outside it, so that the clip trims them
            // exactly.
            using (var fold = Curve.Closed("-46,-110! 46,-94! 46,110! -46,94!")) painter.Fill(fold, new(0xC9, 0xA8, 0x8C, 40));
        }
        painter.Stroke("88,-78 114,-50", 9, Theme.Red.Base, null, static _ => 1);
        painter.Stroke("114,-78 88,-50", 9, Theme.Red.Base, null, static _ => 1);
    }

    private static void Phone(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(7));
        Round(painter, SKRect.Create(-70, -130, 140, 260), 26, Theme.Lilac);
        using var glass = new SKRoundRect(SKRect.Create(-58, -112, 116, 218), 12, 12);
        canvas.Save();
        // The background is filled as a rectangle, so without this clip its corners would cover
        // the phone's body outside the rounded screen. Restore must follow before other things are
        // drawn.
        canvas.ClipRoundRect(glass, SKClipOperation.Intersect, true);
        Sky.Fill(canvas, glass.Rect, new(0xFF, 0xE3, 0xEC), new(0xE4, 0xDC, 0xFF));
        canvas.Restore();
        // Bubbles on the left start at x -50 and those on the right end at x 50, whatever their
        // width: a width of 62 gives a left edge of -12. This leaves 8 units to the screen's edge
        // at 58 on both sides.
        foreach (var (y, isLeft, width) in ((float, bool, float)[])[(-92, true, 78), (-52, false, 62), (-12, true, 88), (28, true, 52), (66, false, 74)])
            Round(painter, SKRect.Create(isLeft ? -50 : 50 - width, y, width, 28), 13, isLeft ? Theme.White : Theme.Mint);
    }

    private static void Letter(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-6));
        Round(painter, SKRect.Create(-128, -80, 256, 164), 10, Tone.Of("#FFF9F0"));
        Shape(painter, "-126,-76! 126,-76! 14,22 -14,22", Tone.Of("#FFEAD8"), 6);
        // Puts the seal over the tip of the flap, which ends at y 22. The heart and its highlight
        // are both placed relative to this point, so moving the seal takes only this line.
        using var at = painter.Space(SKMatrix.CreateTranslation(0, 20));
        using var seal = Ornament.Heart(27);
        painter.Shape(seal, Theme.Red, 6);
        painter.Glow(-11, -11, 8, 6, SKColors.White.WithAlpha(210));
    }

    private static void Poster(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-3));
        var sheet = SKRect.Create(-110, -150, 220, 300);
        Round(painter, sheet, 4, Tone.Of("#FFF9F0"));
        canvas.Save();
        // Leaves a margin of 10 units at the top and sides and ends the picture at y 66, which
        // keeps the lower part of the sheet free for the two lines of text. The sky is given the
        // whole sheet and cut off here.
        canvas.ClipRect(SKRect.Create(-100, -140, 200, 206), SKClipOperation.Intersect, true);
        Sky.Fill(canvas, sheet, new(0x7E, 0x62, 0xD8), new(0xFF, 0x9C, 0xB8), new(0xFF, 0xD9, 0xA0));
        Sky.Glints(painter, SKRect.Create(-100, -140, 200, 120), 18, 3, SKColors.White, new(0xFF, 0xEE, 0xB0));
        Sky.Beam(canvas, new(0, -150), 0, 226, 78, new(0xFF, 0xF6, 0xD6, 150));
        painter.Glow(0, 54, 74, 14, new(0xFF, 0xF0, 0xC8, 190));
        // Chair makes its own painter on the same canvas, so it follows the scale set here without
        // touching this painter's settings. Its feet at y 140 land at 140 * 0.56 - 24 = 54.4, on
        // the pool of light drawn at y 54.
        using (painter.Space(SKMatrix.CreateScaleTranslation(0.56f, 0.56f, 0, -24))) Chair(canvas);
        canvas.Restore();
        var letters = new Lettering(canvas);
        letters.Draw("ONE HUNDRED DAYS", 0, 98, 17, Theme.Red.Line, SKTextAlign.Center, Weight.ExtraBold);
        letters.Draw("The Old Theatre by the Sea", 0, 124, 11.5f, Theme.Ink, SKTextAlign.Center);
        foreach (var x in (float[])[-88, 88]) Shape(painter, $"{x - 20},-156! {x + 18},-160! {x + 20},-144! {x - 18},-140!", Tone.Of("#A9E6D8"), 0);
    }

    private static void Cat(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        var fur = Tone.Of("#FFC98F");
        // The tail comes first so that the body covers its root. The width factor shrinks slowly
        // from 1 to about 0.81 at t = 15/16, where 4 * sqrt(1 - t) falls below 1; from there it
        // drops quickly to 0 and rounds the tip.
        using (var tail = Ribbon.Along("50,92 112,84 128,34 100,4", 27, static t => MathF.Min(1, 4 * MathF.Sqrt(1 - t)) * (1 - 0.2f * t))) painter.Shape(tail, fur, 6);
        Shape(painter, "0,-30 52,10 74,70 62,112 0,122 -62,112 -74,70 -52,10", fur, 12);
        // The front legs, with a white paw each.
        foreach (var side in (float[])[-1, 1])
        {
            // Lets both legs share one outline written for the side with positive x; side -1
            // mirrors it. Within this loop the name hides the method Map that draws the map.
            SKPoint Map(SKPoint p) => new(p.X * side, p.Y);
            using (var leg = Curve.Closed("3,44! 24,44 30,70 31,104 35,118 20,125 3,121!", Map))
            {
                painter.Shape(leg, fur, 5);
                // The stroke is 19 wide and runs past both sides of the leg, so the clip gives the
                // paw its shape. Without it, white would spill onto the body and the background.
                using (painter.Inside(leg)) painter.Stroke("0,116 40,116", 19, new(0xFF, 0xF9, 0xF0), Map, static _ => 1);
            }
            foreach (var toe in (float[])[14, 23]) painter.Stroke($"{toe},114 {toe},123", 3, fur.Line, Map, static _ => 1);
        }
        using (var bib = Curve.Closed("-34,6! 34,6! 26,34 14,46! 8,42 0,58! -8,42 -14,46! -26,34")) painter.Fill(bib, new(0xFF, 0xF9, 0xF0));
        foreach (var side in (float[])[-1, 1])
        {
            // The ears are drawn before the head, which then covers their lower ends.
            using (var ear = Curve.Closed("22,-92! 62,-134! 70,-72!", p => new(p.X * side, p.Y))) painter.Shape(ear, fur, 6);
            using var inner = Curve.Closed("36,-92! 58,-116! 62,-80!", p => new(p.X * side, p.Y));
            painter.Fill(inner, new(0xFF, 0xA9, 0xB6));
        }
        Shape(painter, "0,-110 50,-100 80,-58 66,-16 0,2 -66,-16 -80,-58 -50,-100", fur, 10);
        foreach (var x in (float[])[-14, 0, 14]) painter.Stroke($"{x},-108 {x * 0.9f},-86", 8, new(0xF0, 0x9A, 0x5A), null, Ribbon.Flick);
        foreach (var side in (float[])[-1, 1])
        {
            SKPoint Map(SKPoint p) => new(p.X * side, p.Y);
            painter.Stroke("20,-50 32,-60 46,-50", 6, Theme.Ink, Map);
            painter.Stroke("0,-30 8,-24 17,-29", 4, Theme.Ink, Map);
            // The factor 1.8 makes the whiskers fan out: the one at y -34 ends at -42, 8 units
            // higher, and the one at -25 ends at -16.8, about 8 units lower.
            foreach (var y in (float[])[-34, -25]) painter.Stroke($"54,{y} 96,{y - 8 + (y + 34) * 1.8f}", 3, fur.Line, Map);
        }
        Shape(painter, "-7,-38 0,-41 7,-38 0,-31!", Tone.Of("#FF8FA0"), 0);
        using (painter.Space(SKMatrix.CreateScale(0.62f, 0.62f).PostConcat(SKMatrix.CreateTranslation(0, 10)))) Ornament.Bow(painter, Theme.Mint, 0.4f);
    }

    /// <summary>
    /// Also appears on the poster, which relies on the feet being at y 140. A change of size or
    /// position here has to be checked there too.
    /// </summary>
    private static void Chair(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        var wood = Tone.Of("#E8B27E");
        // The legs lead from x at the seat to foot at the floor, so the outer pair spreads and the
        // inner pair leans inwards. Their upper ends at y 20 are hidden by the seat, which is
        // drawn later and covers y 2 to 34.
        foreach (var (x, foot) in ((float, float)[])[(-58, -66), (58, 66), (-46, -40), (46, 40)]) Shape(painter, $"{x - 8},20! {x + 8},20! {foot + 6},140! {foot - 6},140!", wood, 4);
        foreach (var x in (float[])[-54, 54]) Shape(painter, $"{x - 8},-140 {x + 8},-140 {x + 8},20! {x - 8},20!", wood, 4);
        Shape(painter, "-62,-132! 62,-132! 62,-72! -62,-72!", Theme.Red, 9);
        Shape(painter, "-74,2 74,2 82,34 -82,34", Theme.Red, 9);
        using var at = painter.Space(SKMatrix.CreateTranslation(0, -102));
        using var star = Ornament.Star(22);
        painter.Shape(star, Theme.Yellow, 3);
    }

    private static void Calendar(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(4));
        Round(painter, SKRect.Create(-110, -112, 220, 232), 16, Tone.Of("#FFFDF8"));
        // The header's upper corners are drawn to follow the rounding of the sheet beneath, so its
        // radius of 16 and these points belong together.
        Shape(painter, "-110,-62! -110,-100 -96,-112 96,-112 110,-100 110,-62!", Theme.Red, 6);
        foreach (var x in (float[])[-58, 58]) painter.Stroke($"{x},-130 {x},-92", 10, Theme.Ink, null, static _ => 1);
        var letters = new Lettering(canvas);
        letters.Draw("100", 0, 56, 104, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold);
        letters.Draw("days to go", 0, 96, 24, Theme.Red.Line, SKTextAlign.Center, Weight.ExtraBold);
    }

    private static void Cake(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        var (sponge, cream) = (Tone.Of("#F6C89A"), Tone.Of("#FFF6EC"));
        Shape(painter, "-138,92 0,72 138,92 118,118 0,128 -118,118", Tone.Of("#DDE6FA"), 6);
        // The lower tier must come first, as the upper one stands in front of its cream. The upper
        // tier reaches down to -52 + 74 + 6 = 28, below the lower tier's top at 18, so no gap
        // shows between them.
        foreach (var (top, half, high) in ((float, float, float)[])[(18, 112, 78), (-52, 76, 74)])
        {
            Shape(painter, $"{-half},{top}! {half},{top}! {half},{top + high * 0.8f} {half * 0.6f},{top + high} 0,{top + high + 6} {-half * 0.6f},{top + high} {-half},{top + high * 0.8f}", sponge, 9);
            painter.Stroke($"{-half},{top + high * 0.55f} 0,{top + high * 0.72f} {half},{top + high * 0.55f}", 9, Theme.Red.Base, null, static _ => 1);
            // Splits the lower edge of the cream into eight equal parts, so the drips fit tiers of
            // any width. For half = 112 the points lie 28 apart, and the cream hangs alternately
            // further (26, 32, 36) and less far (12, 16).
            var drip = half / 4;
            Shape(painter, $"{-half - 4},{top} {-half * 0.5f},{top - 16} 0,{top - 20} {half * 0.5f},{top - 16} {half + 4},{top} {half},{top + 26} {half - drip},{top + 12} {half - drip * 2},{top + 32} {half - drip * 3},{top + 16} 0,{top + 36} {-half + drip * 3},{top + 16} {-half + drip * 2},{top + 32} {-half + drip},{top + 12} {-half},{top + 26}", cream, 6);
        }
        foreach (var x in (float[])[-96, 96])
            using (painter.Space(SKMatrix.CreateTranslation(x * 0.96f, 11))) using (var berry = Ornament.Heart(13)) painter.Shape(berry, Theme.Red, 3);
        for (var i = 0; i < 9; i++)
        {
            var x = (i - 4) * 15.5f;
            // Places the candles on an arc, with the odd ones 7 units lower as a front row: foot
            // is -64 for i = 0, about -63.2 for i = 3 and -70.4 for i = 4. The root reaches
            // exactly 0 at both ends, so more than nine candles would need a number larger than
            // 16, or it becomes NaN.
            var foot = -64 - MathF.Sqrt(16 - (i - 4) * (i - 4)) * 1.6f + i % 2 * 7;
            painter.Stroke($"{x},{foot} {x},{foot - 34}", 6, i % 3 == 0 ? Theme.Red.Base : i % 3 == 1 ? Theme.Mint.Base : Theme.Lilac.Base, null, static _ => 1);
            painter.Glow(x, foot - 46, 20, 24, new(0xFF, 0xC8, 0x6A, 130));
            using var flame = Curve.Closed($"{x},{foot - 60}! {x + 5.5f},{foot - 44} {x},{foot - 36} {x - 5.5f},{foot - 44}");
            painter.Fill(flame, new(0xFF, 0xF2, 0xB4), new(0xFF, 0xA6, 0x4C));
        }
    }

    /// <summary>Draws a page torn out of a notebook, with hurried handwriting.</summary>
    private static void Note(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(5));
        Shape(painter, "-96,-112! 96,-112! 96,82! 62,118! -96,118!", Tone.Of("#FFFBEA"), 5);
        // The turned-up corner: its long edge is the same line from 96,82 to 62,118 along which
        // the page above is cut off.
        Shape(painter, "96,82! 62,118! 58,78!", Tone.Of("#F3E4BE"), 3);
        // The end of a line also sets the point before it, at half its value. It has to stay
        // positive, or the pen would run backwards.
        foreach (var (y, end) in ((float, float)[])[(-70, 66), (-36, 40), (-2, 70), (32, 10)])
            painter.Stroke($"-70,{y} -50,{y - 9} -30,{y + 5} -8,{y - 6} {end * 0.5f},{y + 5} {end},{y - 3}", 6, Theme.Ink.WithAlpha(190), null, static _ => 1);
        Shape(painter, "-34,-128! 32,-122! 30,-98! -36,-104!", Tone.Of("#A9E6D8"), 0);
    }

    /// <summary>Draws a coin with a crowned head.</summary>
    private static void Coin(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 4 };
        // A radius of half the box turns the rounded square into a circle; Watch uses the same
        // trick.
        Round(painter, SKRect.Create(-96, -96, 192, 192), 96, Theme.Gold);
        using (var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = Theme.Gold.Line.WithAlpha(150) }) canvas.DrawCircle(0, 0, 76, rim);
        Shape(painter, "-40,-34! -38,-62! -18,-44! 0,-66! 18,-44! 38,-62! 40,-34! 46,2 30,40 0,52 -30,40 -46,2", Tone.Of("#FFE9A6"), 7);
        foreach (var side in (float[])[-1, 1]) painter.Stroke($"{10 * side},-4 {19 * side},-12 {28 * side},-4", 6, Theme.Gold.Line, null, static _ => 1);
        painter.Stroke("-14,18 0,28 14,18", 6, Theme.Gold.Line, null, static _ => 1);
        painter.Glow(-52, -52, 20, 13, SKColors.White.WithAlpha(230));
    }

    private static void IceCream(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 2 };
        // The steps apply from left to right. The shift comes first, in the prop's own units, and
        // brings its point -30,24 to 0,0, so the turn and the enlargement happen around that
        // point. The scale also widens lines, which is why Line is 2 here: 2 * 1.6 is close to the
        // 3 used in most drawings.
        using var _ = painter.Space(SKMatrix.CreateTranslation(30, -24).PostConcat(SKMatrix.CreateRotationDegrees(98)).PostConcat(SKMatrix.CreateScale(1.6f, 1.6f)));
        Props.IceCream(painter);
    }

    private static void Lantern(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        painter.Glow(0, 10, 150, 150, new(0xFF, 0xD0, 0x7A, 150));
        painter.Stroke("0,-150 0,-92", 6, Theme.Ink, null, static _ => 1);
        Shape(painter, "-44,-76! 44,-76! 92,0 44,92! -44,92! -92,0", Tone.Of("#FFB27C"), 8);
        painter.Glow(0, 12, 62, 74, new(0xFF, 0xF8, 0xD0, 240));
        // The ribs get shorter away from y 6 to stay within the paper: their half width is 76 at y
        // -10 but 57 at y 60, where the paper is about 61 wide on each side.
        foreach (var y in (float[])[-44, -10, 26, 60]) painter.Stroke($"{-84 + MathF.Abs(y - 6) * 0.5f},{y} 0,{y + 12} {84 - MathF.Abs(y - 6) * 0.5f},{y}", 3, new(0xE0, 0x84, 0x58, 150), null, static _ => 1);
        foreach (var y in (float[])[-92, 84]) Round(painter, SKRect.Create(-48, y, 96, 20), 8, Theme.Red);
    }

    private static void Watch(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 4 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(8));
        Round(painter, SKRect.Create(-16, -136, 32, 44), 8, Theme.Mint);
        // The small button is the same kind of knob turned around 0,0. Both knobs are drawn before
        // the case, which covers their inner ends.
        using (painter.Space(SKMatrix.CreateRotationDegrees(42))) Round(painter, SKRect.Create(-12, -120, 24, 30), 6, Theme.Mint);
        Round(painter, SKRect.Create(-100, -96, 200, 200), 100, Theme.Mint);
        Round(painter, SKRect.Create(-78, -74, 156, 156), 78, Theme.White);
        for (var i = 0; i < 12; i++)
            using (painter.Space(SKMatrix.CreateRotationDegrees(i * 30).PostConcat(SKMatrix.CreateTranslation(0, 4)))) painter.Stroke("0,-66 0,-54", i % 3 == 0 ? 8 : 4, Theme.Ink, null, static _ => 1);
        painter.Stroke("0,4 30,-40", 7, Theme.Red.Base, null, static _ => 1);
        painter.Glow(0, 4, 9, 9, Theme.Red.Base);
    }

    private static void Tea(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        var (china, tea) = (Tone.Of("#FFF9F2"), Tone.Of("#E0985A"));
        foreach (var (x, top) in ((float, float)[])[(-34, -96), (4, -122), (42, -92)])
        {
            // Steam is drawn twice along one path, wide and faint and then narrow and bright, for
            // a soft edge. It starts at y -34, behind the cup's rim that is drawn later, so it
            // seems to rise from inside. Keep both paths equal.
            painter.Stroke($"{x},-34 {x - 14},{top * 0.4f - 34} {x + 12},{top * 0.75f - 20} {x},{top - 10}", 13, SKColors.White.WithAlpha(90), null, Ribbon.Flick);
            painter.Stroke($"{x},-34 {x - 14},{top * 0.4f - 34} {x + 12},{top * 0.75f - 20} {x},{top - 10}", 7, SKColors.White.WithAlpha(220), null, Ribbon.Flick);
        }
        using (var saucer = Ornament.Oval(0, 102, 136, 28)) painter.Shape(saucer, china, 7);
        painter.Glow(0, 106, 92, 14, new(0xDE, 0xB4, 0xB8, 200));
        // The wide dark stroke under the narrower light one leaves an outline of (21 - 14) / 2 =
        // 3.5 units on each side. The cup drawn next hides both ends of the handle.
        painter.Stroke("78,4 126,-2 130,44 66,62", 21, china.Line, null, static _ => 1);
        painter.Stroke("78,4 126,-2 130,44 66,62", 14, china.Base, null, static _ => 1);
        Shape(painter, "-92,-20! 92,-20! 84,40 52,92 0,102 -52,92 -84,40", china, 12);
        using (var rim = Ornament.Oval(0, -20, 93, 20)) painter.Shape(rim, china, 0);
        using (var surface = Ornament.Oval(0, -17, 80, 13)) painter.Shape(surface, tea, 4);
        painter.Glow(-30, -22, 26, 6, SKColors.White.WithAlpha(170));
        using var at = painter.Space(SKMatrix.CreateTranslation(-8, 44));
        using var heart = Ornament.Heart(21);
        painter.Shape(heart, Theme.Red, 5);
    }

    /// <summary>Draws an old photograph of nine girls on a stage. The one in the middle has been cut out.</summary>
    private static void Photograph(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 3 };
        using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-4));
        using var hole = Curve.Closed("-22,-62! 21,-66! 25,56! -20,60!");
        canvas.Save();
        // Keeps everything up to the second Restore out of the hole, so the canvas behind the
        // photograph shows through it. Merely painting over the girl would not do that.
        canvas.ClipPath(hole, SKClipOperation.Difference, true);
        Round(painter, SKRect.Create(-136, -98, 272, 204), 6, Tone.Of("#FFF7E8"));
        var picture = SKRect.Create(-122, -84, 244, 158);
        canvas.Save();
        canvas.ClipRect(picture, SKClipOperation.Intersect, true);
        Sky.Fill(canvas, picture, new(0xC9, 0xA6, 0x7E), new(0xE9, 0xCF, 0xA6));
        foreach (var side in (float[])[-1, 1])
            for (var i = 0; i < 3; i++) painter.Stroke($"{side * (118 - i * 16)},-90 {side * (114 - i * 15)},0 {side * (118 - i * 16)},80", 13, new(0x9A, 0x6E, 0x52, 190), null, static _ => 1);
        painter.Stroke("-130,62 130,62", 30, new(0xB4, 0x8A, 0x62), null, static _ => 1);
        painter.Line = 1.6f;
        for (var i = 0; i < 9; i++)
            if (i != 4) Girl(painter, i);
        canvas.Restore();
        canvas.Restore();
        // Girl used the thinner line set above, so the width is put back first. The edge of the
        // hole can be drawn only now, because the clip would have cut away the inner half of its
        // line.
        painter.Line = 3;
        painter.Outline(hole, new(0xFF, 0xFD, 0xF6));
    }

    /// <summary>Draws one of the girls on the photograph. They stand in a half circle, hand in hand; the outer ones are nearer to the viewer.</summary>
    private static void Girl(Painter painter, int place)
    {
        var outwards = Math.Sign(place - 4);
        // Neighbours stand 24.2 apart, and outwards adds 12 on each side of the gap: place 5 lands
        // at x 36.2 and place 8 at 108.8. Each step outwards is also 4 units lower. The scale
        // applies before the shift, so these are units of the photograph.
        using var _ = painter.Space(SKMatrix.CreateScale(0.86f, 0.86f).PostConcat(SKMatrix.CreateTranslation((place - 4) * 24.2f + outwards * 12, 8 + Math.Abs(place - 4) * 4)));
        var (hair, dress) = (Tone.Of(place % 3 == 0 ? "#7A5642" : place % 3 == 1 ? "#A87C54" : "#5E4638"), Tone.Of(place % 2 == 0 ? "#8FA3B8" : "#B5705E"));
        var skin = Tone.Of("#FBE3C4");
        if (place % 2 == 0) Shape(painter, "-12,-34 0,-44 12,-34 13,-4! -13,-4!", hair, 0);
        else foreach (var side in (float[])[-1, 1]) Shape(painter, $"{side * 4},-42 {side * 8},-49 {side * 14},-44 {side * 11},-36", hair, 0);
        foreach (var side in (float[])[-1, 1])
        {
            Limb($"{side * 4.5f},20 {side * 4.5f},42", 4.5f);
            Shape(painter, $"{side * 4.5f - 3.5f},43 {side * 4.5f},39 {side * 4.5f + 3.5f},43 {side * 4.5f + 3.5f},46! {side * 4.5f - 3.5f},46!", hair, 0);
        }
        Shape(painter, "-7,-17! 7,-17! 6.5,0! 12,27! -12,27! -6.5,0!", dress, 3);
        foreach (var side in (int[])[-1, 1])
        {
            // The outermost girls, and those beside the hole, have a free hand.
            var isFree = place - 4 == -side || place - 4 == side * 4;
            // Hands meet because these numbers match the spacing: 14 * 0.86 is about half of 24.2.
            // The 2.3 lowers the outer hand and raises the inner one; the difference of 4.6 * 0.86
            // makes up for the 4 units between neighbours. Change scale, spacing and arms
            // together.
            Limb(isFree ? $"{side * 8},-13 {side * 11},-3 {side * 11},9" : $"{side * 8},-13 {side * 11},-3 {side * 14},{5 + side * outwards * 2.3f}", 4);
            Shape(painter, $"{side * 5},-17! {side * 9},-16 {side * 12},-8! {side * 7},-6!", dress, 0);
        }
        Shape(painter, "-10,-30 0,-41 10,-30 0,-17", skin, 0);
        Shape(painter, "-11.5,-25! -11,-39 0,-46 11,-39 11.5,-25! 7,-35! 0,-33 -7,-35!", hair, 0);
        foreach (var eye in (float[])[-4, 4]) painter.Stroke($"{eye},-32 {eye},-28", 2.2f, new(0x5E, 0x46, 0x38), null, static _ => 1);
        painter.Stroke("-3,-25 0,-23 3,-25", 1.7f, new(0xB8, 0x5A, 0x50), null, static _ => 1);

        // Draws an arm or leg as two strokes, the darker one 1.8 wider, which leaves an outline of
        // 0.9 on each side.
        void Limb(Points way, float width)
        {
            painter.Stroke(way, width + 1.8f, skin.Line, null, static _ => 1);
            painter.Stroke(way, width, skin.Base, null, static _ => 1);
        }
    }

    /// <summary>
    /// Draws a ladder. It fills the full height of these pictures, because stories also show it enlarged behind an idol who stands on it.
    /// </summary>
    private static void Ladder(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 2 };
        var wood = Tone.Of("#F0C48E");
        // Gives seven rungs, from y -138 to 138. They end at x 76 and -76, which lies under the
        // rails at both the narrow top and the wide bottom; the rails come later and cover the
        // ends. At the lowest rung this overlap is only about 1 unit, so spreading the rails
        // further needs longer rungs.
        for (var y = -138; y < 160; y += 46) Shape(painter, $"-76,{y}! 76,{y}! 76,{y + 13}! -76,{y + 13}!", wood, 3);
        foreach (var side in (float[])[-1, 1]) Shape(painter, $"{70 * side - 8},-164 {70 * side + 8},-164 {84 * side + 8},166! {84 * side - 8},166!", wood, 4);
    }

    private static void Shape(Painter painter, Points points, Tone tone, float shade)
    {
        using var shape = Curve.Closed(points);
        painter.Shape(shape, tone, shade);
    }

    /// <summary>
    /// Rounded counterpart of Shape with a fixed shade of 6. Detach hands over a path of its own,
    /// so the path and its builder are both disposed of here.
    /// </summary>
    private static void Round(Painter painter, SKRect box, float radius, Tone tone)
    {
        using var path = new SKPathBuilder();
        path.AddRoundRect(box, radius, radius);
        using var shape = path.Detach();
        painter.Shape(shape, tone, 6);
    }
}
