/*
 * Paints nine girls with cups of tea in a dark theatre while snow falls. Draw first lets NightSky
 * darken the hall, then adds the cold light, a drift behind the girls, the girls themselves, a
 * drift in front of their feet and finally the flakes. Girl places one figure by her number and
 * calls Cup, which draws in the girl's own coordinates. This order creates the depth, as nothing
 * else decides what covers what.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Illustration for a story: nine girls in coats wait politely in a theatre into which snow falls.</summary>
public sealed class SnowedIn(SKCanvas canvas) : StoryPlace(canvas)
{
    /// <summary>
    /// The index is the girl's place from left to right. Girl takes place 4 as the middle, and Draw
    /// lists the places 0 to 8 itself, so another number of girls needs changes there too. The
    /// scarf's colour also serves for the mittens and for the star on the cup.
    /// </summary>
    private static readonly (string Coat, string Scarf, string Hair)[] girls =
    [
        ("#7896C4", "#F2B872", "#5B4A6E"), ("#A286BA", "#A9DDC8", "#E9D3A6"), ("#79AEB2", "#F29B9B", "#8A5A52"), ("#9096D0", "#F6E08C", "#CFD8F2"), ("#CC7E92", "#DCE8FF", "#4A4670"),
        ("#78A2C6", "#F4A8C8", "#C98A5E"), ("#8DAE94", "#F8C9A0", "#6E5A8C"), ("#9E88B8", "#A8D4F4", "#F0C3B0"), ("#8898C2", "#F2A58C", "#7A6A5E"),
    ];

    public override void Draw()
    {
        // Without a moon there are no stars, so the horizon of 0 has no effect, and the empty list
        // adds no lights: the hall is just darkened. The beam and the glow follow afterwards,
        // because inside the callback they would be darkened as well.
        NightSky.Over(canvas, static day => new Hall(day) { Chairs = 0 }.Draw(), 0, null, []);
        Sky.Beam(canvas, new(640, -150), 0, 1000, 420, new(0xC8, 0xDC, 0xFF, 150));
        painter.Glow(640, 560, 620, 120, new(0xE6, 0xF0, 0xFF, 190));
        Drift("-10,600! 160,566 380,580 640,556 900,580 1120,566 1290,602! 1290,850! -10,850!", 10);
        // The girls in the middle sit farther back, so they are drawn first.
        foreach (var place in (int[])[4, 3, 5, 2, 6, 1, 7, 0, 8]) Girl(place);
        Drift("-10,700! 200,664 460,690 700,668 980,692 1290,660! 1290,850! -10,850!", 8);
        var random = new Random(12);
        for (var i = 0; i < 240; i++)
        {
            // The fourth power keeps large flakes rare. Sizes lie between 2 and 9, but a random
            // value of 0.5 gives just 2 + 7 * 0.0625 = 2.44.
            var size = 2 + 7 * MathF.Pow(random.NextSingle(), 4);
            painter.Glow(random.Next(1280), random.Next((int)Backdrop.Top, 800), size, size, SKColors.White.WithAlpha((byte)random.Next(120, 245)));
        }
    }

    /// <summary>
    /// The edge must be a whole outline, including the lower corners, because the curve is closed
    /// from its last point to its first.
    /// </summary>
    private void Drift(Points edge, float shade)
    {
        using var snow = Curve.Closed(edge);
        painter.Shape(snow, Tone.Distant("#E9F0FF"), shade);
    }

    private void Girl(int place)
    {
        var side = place - 4;
        var (coat, scarf, hair) = girls[place];
        var scale = 0.84f + MathF.Abs(side) * 0.05f;
        // Scales around the girl's own origin, then moves her into the row. Place 4 gets scale
        // 0.84 at (640, 372); place 0 has side -4 and gets scale 1.04 at (104, 424), larger and
        // lower because she sits nearer.
        using var _ = painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(640 + side * 134, 372 + MathF.Abs(side) * 13)));
        Shape("-70,-2! 70,-2! 74,60! -74,60!", "#B77A92", 5);
        foreach (var leg in (float[])[-62, 62]) Shape($"{leg - 5},50! {leg + 5},50! {leg + 5},262! {leg - 5},262!", "#8E6478", 1);
        // The boots start at 180, above the hem of the coat at 226, so they have to be drawn
        // before the coat, which hides their tops.
        foreach (var foot in (float[])[-27, 27]) Shape($"{foot - 19},180! {foot + 19},180! {foot + 17},250 {foot + 21},272 {foot - 21},272 {foot - 17},250", "#6A4E74", 5);
        Shape("0,-8 42,14 58,70 62,150 74,196 66,218 0,226 -66,218 -74,196 -62,150 -58,70 -42,14", coat, 12);
        foreach (var y in (float[])[74, 112]) painter.Glow(0, y, 6, 6, new(0xFF, 0xE6, 0xB0));
        Shape("0,-112 48,-98 68,-48 56,4 0,24 -56,4 -68,-48 -48,-98", coat, 10);
        using (var face = Curve.Closed("0,-88 38,-74 48,-36 36,0 0,14 -36,0 -48,-36 -38,-74"))
        {
            painter.Fill(face, new(0xFF, 0xF0, 0xE6), new(0xFD, 0xDC, 0xD2));
            // The hair reaches beyond the face, and this clip trims it to the opening of the hood.
            // It ends with the block, so the scarf and the cup below are not cut.
            using var inside = painter.Inside(face);
            Shape("-60,-110! 60,-110! 56,-34 40,-58! 24,-40 10,-64! -8,-42 -22,-62! -40,-40 -56,-30", hair, 6);
            foreach (var eye in (float[])[-1, 1])
            {
                painter.Stroke($"{eye * 11},-21 {eye * 21},-31 {eye * 31},-21", 6, new(0x6A, 0x44, 0x66));
                painter.Glow(eye * 27, -9, 12, 8, new(0xFF, 0x84, 0x90, 230));
            }
            Shape("-9,-9! 0,-7 9,-9! 6,1 0,4 -6,1", "#E0607A", 0);
        }
        using (painter.Space(SKMatrix.CreateScale(0.7f, 0.7f).PostConcat(SKMatrix.CreateTranslation(0, 10)))) Ornament.Scarf(painter, Tone.Distant(scarf), new(0xFF, 0xFA, 0xF2));
        // Handles alternate between right and left along the row, so that neighbours don't look
        // alike.
        Cup(place % 2 == 0 ? 1 : -1, coat, scarf);
        // A flat layer of snow on the hood, and her breath in the cold air.
        Shape("-46,-92! -36,-108 -16,-116 6,-117 28,-112 46,-92! 36,-96 26,-90 12,-97 -2,-91 -16,-97 -30,-91", "#FFFFFF", 4);
        foreach (var (x, y, size) in ((float, float, float)[])[(30, 8, 9), (43, 1, 13), (60, -5, 17)]) painter.Glow(x, y, size, size * 0.8f, SKColors.White.WithAlpha(225));
    }

    /// <summary>Draws a wide cup of tea in front of the girl's chest. She holds its handle with one hand, and its other side with the other.</summary>
    /// <param name="side">1 if the handle is on the right, −1 if it is on the left.</param>
    private void Cup(int side, string coat, string mitten)
    {
        // Mirrors the handle, the steam and the arms when side is -1. The rim and the tea need no
        // mapping, as they are centred on 0, and the star applies side to its own shift.
        SKPoint Map(SKPoint p) => new(p.X * side, p.Y);
        foreach (var steam in (float[])[-15, 3]) painter.Stroke($"{steam},70 {steam - 7},58 {steam + 5},48 {steam - 1},34", 7, SKColors.White.WithAlpha(200), Map);
        // The handle is drawn twice: the narrower light stroke leaves (12 - 7.5) / 2 = 2.25 of the
        // darker one visible on each side as an outline.
        painter.Stroke("30,84 50,80 50,102 26,104", 12, Tone.Distant("#FFFDF8").Line, Map, static _ => 1);
        painter.Stroke("30,84 50,80 50,102 26,104", 7.5f, new(0xFF, 0xFD, 0xF8), Map, static _ => 1);
        Shape("-37,74! 37,74! 33,100 18,117 -18,117 -33,100", "#FFFDF8", 6, Map);
        using (var rim = Ornament.Oval(0, 74, 38, 9)) painter.Shape(rim, Tone.Distant("#FFFDF8"), 0);
        using (var tea = Ornament.Oval(0, 75, 32, 6)) painter.Fill(tea, new(0xE8, 0xA8, 0x6E));
        using (painter.Space(SKMatrix.CreateTranslation(side * 3, 98)))
        {
            using var star = Ornament.Star(10);
            painter.Fill(star, SKColor.Parse(mitten));
        }
        // The sleeves, from the shoulders over the elbows to the hands.
        Shape("-50,46 -66,84 -66,124 -50,134 -30,122 -26,106! -40,100! -44,104 -42,80", coat, 6, Map);
        Shape("50,46 68,84 70,122 58,132 44,122 42,108! 58,102! 56,92 44,76", coat, 6, Map);
        // The mittens come last, so that they cover the ends of the sleeves, the side of the cup
        // and its handle.
        Shape("-44,110 -46,96 -37,86 -25,88 -22,97 -28,103 -26,113 -35,118", mitten, 4, Map);
        Shape("60,110 64,96 57,83 43,82 39,92 46,98 43,108 50,114", mitten, 4, Map);
    }
}
