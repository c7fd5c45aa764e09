using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Illustration for a story: nine girls in coats wait politely in a theatre into which snow falls.</summary>
public sealed class SnowedIn(SKCanvas canvas) : StoryPlace(canvas)
{
    private static readonly (string Coat, string Scarf, string Hair)[] girls =
    [
        ("#7896C4", "#F2B872", "#5B4A6E"), ("#A286BA", "#A9DDC8", "#E9D3A6"), ("#79AEB2", "#F29B9B", "#8A5A52"), ("#9096D0", "#F6E08C", "#CFD8F2"), ("#CC7E92", "#DCE8FF", "#4A4670"),
        ("#78A2C6", "#F4A8C8", "#C98A5E"), ("#8DAE94", "#F8C9A0", "#6E5A8C"), ("#9E88B8", "#A8D4F4", "#F0C3B0"), ("#8898C2", "#F2A58C", "#7A6A5E"),
    ];

    public override void Draw()
    {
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
            var size = 2 + 7 * MathF.Pow(random.NextSingle(), 4);
            painter.Glow(random.Next(1280), random.Next((int)Backdrop.Top, 800), size, size, SKColors.White.WithAlpha((byte)random.Next(120, 245)));
        }
    }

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
        using var _ = painter.Space(SKMatrix.CreateScale(scale, scale).PostConcat(SKMatrix.CreateTranslation(640 + side * 134, 372 + MathF.Abs(side) * 13)));
        Shape("-70,-2! 70,-2! 74,60! -74,60!", "#B77A92", 5);
        foreach (var leg in (float[])[-62, 62]) Shape($"{leg - 5},50! {leg + 5},50! {leg + 5},262! {leg - 5},262!", "#8E6478", 1);
        foreach (var foot in (float[])[-27, 27]) Shape($"{foot - 19},180! {foot + 19},180! {foot + 17},250 {foot + 21},272 {foot - 21},272 {foot - 17},250", "#6A4E74", 5);
        Shape("0,-8 42,14 58,70 62,150 74,196 66,218 0,226 -66,218 -74,196 -62,150 -58,70 -42,14", coat, 12);
        foreach (var y in (float[])[74, 112]) painter.Glow(0, y, 6, 6, new(0xFF, 0xE6, 0xB0));
        // She warms her hands on a cup of tea.
        foreach (var hand in (float[])[-1, 1]) Shape($"{hand * 54},70 {hand * 66},110 {hand * 44},160 {hand * 8},168 {hand * 10},146 {hand * 36},128", coat, 6);
        Shape("-19,122! 19,122! 17,160 10,166 -10,166 -17,160", "#FFFDF8", 4);
        Shape("-19,122 0,117 19,122 0,127", "#C98A5E", 0);
        foreach (var steam in (float[])[-7, 7]) painter.Stroke($"{steam},114 {steam - 5},102 {steam + 4},92 {steam},80", 6, SKColors.White.WithAlpha(210));
        foreach (var hand in (float[])[-1, 1]) Shape("9,136 16,130 28,134 34,146 30,162 18,166 10,158", scarf, 4, p => new(p.X * hand, p.Y));

        Shape("0,-112 48,-98 68,-48 56,4 0,24 -56,4 -68,-48 -48,-98", coat, 10);
        using (var face = Curve.Closed("0,-88 38,-74 48,-36 36,0 0,14 -36,0 -48,-36 -38,-74"))
        {
            painter.Fill(face, new(0xFF, 0xF0, 0xE6), new(0xFD, 0xDC, 0xD2));
            using var inside = painter.Inside(face);
            Shape("-60,-110! 60,-110! 56,-34 40,-58! 24,-40 10,-64! -8,-42 -22,-62! -40,-40 -56,-30", hair, 6);
            foreach (var eye in (float[])[-1, 1])
            {
                painter.Stroke($"{eye * 11},-21 {eye * 21},-31 {eye * 31},-21", 6, new(0x6A, 0x44, 0x66));
                painter.Glow(eye * 27, -9, 12, 8, new(0xFF, 0x84, 0x90, 230));
            }
            Shape("-9,-9! 0,-7 9,-9! 6,1 0,4 -6,1", "#E0607A", 0);
        }
        Shape("-52,4 0,22 52,4 56,26 0,46 -56,26", scarf, 6);
        Shape("18,28 40,24 46,86! 24,92!", scarf, 4);
        // A little heap of snow on the hood, and her breath in the cold air.
        Shape("-41,-97! -36,-112 -20,-116 -12,-132 4,-136 16,-122 30,-117 41,-97! 26,-101 12,-93 -4,-101 -20,-93 -32,-100", "#FFFFFF", 5);
        foreach (var (x, y, size) in ((float, float, float)[])[(30, 8, 9), (43, 1, 13), (60, -5, 17)]) painter.Glow(x, y, size, size * 0.8f, SKColors.White.WithAlpha(225));
    }
}
