/*
 * Paints a theatre stage, 1280 wide, from back to front: brick wall, windows, boards, chairs, side
 * curtains, an optional lamp, the valance, and finally beams of light with dust. Chairs and
 * HasLamp are set on creation and select the variant; all else is fixed. Window, Chair and Curtain
 * each draw one piece that Draw repeats at other positions.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: the empty stage of an old theatre, with dust in the light and nine chairs.</summary>
public sealed class Hall(SKCanvas canvas) : StoryPlace(canvas)
{
    private const float Floor = 462;

    /// <summary>Number of chairs on the stage. Some pictures show the stage without any.</summary>
    public int Chairs { get; init; } = 9;

    /// <summary>Whether a lamp hangs over the middle of the stage, for the evening.</summary>
    public bool HasLamp { get; init; }

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Floor), new(0xE3, 0xD3, 0xE8), new(0xF6, 0xE4, 0xDF), new(0xFB, 0xEC, 0xDD));
        Bricks();
        foreach (var x in (float[])[330, 640, 950]) Window(x);
        Boards(Floor, "#DDB18F", "#F3D2AF", "#B98463");
        Box(-5, Floor - 14, 1290, 14, "#E9CDB2", 3);
        // The chairs stand 93 apart from 268 to 1012, with number 4 at 640, the middle of the
        // picture. Their y grows from 470 there to 482 at both ends, which forms a shallow arc. A
        // smaller number leaves out chairs from the right.
        for (var i = 0; i < Chairs; i++) Chair(268 + i * 93, 470 + MathF.Abs(i - 4) * 3);
        foreach (var side in (float[])[-1, 1]) Curtain(side);
        // The lamp has to precede the valance, which hides the upper end of its cord.
        if (HasLamp) Lamp();
        Valance();
        foreach (var (x, spread) in ((float, float)[])[(300, 100), (610, 130), (920, 100)]) Sky.Beam(canvas, new(x, 40), 16, 800, spread, new(0xFF, 0xF6, 0xD6, 96));
        // The fixed seed gives the same dust whenever the picture is drawn. Each speck takes four
        // numbers in a fixed order, so another call in between would move all later ones.
        var random = new Random(3);
        for (var i = 0; i < 70; i++) painter.Glow(random.Next(180, 1100), random.Next(60, 640), 2 + random.NextSingle() * 2.5f, 2 + random.NextSingle() * 2.5f, SKColors.White.WithAlpha(190));
    }

    private void Bricks()
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xD9, 0xBB, 0xC4, 110), StrokeWidth = 2 };
        // Odd rows start at 46, half a brick of 92, so that the joints alternate. The last row
        // reaches 490, past the floor's edge at 462, and the boards drawn later cover the rest.
        for (var row = 0; row < 15; row++)
        {
            var y = -80 + row * 38;
            canvas.DrawLine(0, y, 1280, y, paint);
            for (var x = row % 2 * 46; x < 1280; x += 92) canvas.DrawLine(x, y, x, y + 38, paint);
        }
    }

    private void Window(float x)
    {
        using var glass = Curve.Closed($"{x - 74},330! {x - 74},130 {x - 50},66 {x},42 {x + 50},66 {x + 74},130 {x + 74},330!");
        using (painter.Inside(glass))
        {
            // The sky is a plain rectangle wider than the window; the clip gives it the arched
            // shape.
            Sky.Fill(canvas, new(x - 80, 40, x + 80, 332), new(0xA5, 0xDC, 0xFF), new(0xF7, 0xFC, 0xFF));
            Sky.Cloud(painter, x + 20, 270, 190, (int)x);
        }
        painter.Line = 9;
        painter.Outline(glass, new(0xF9, 0xF1, 0xEC));
        painter.Line = 2;
        painter.Stroke($"{x},44 {x},330", 6, new(0xF9, 0xF1, 0xEC), null, _ => 1);
        foreach (var y in (float[])[140, 232]) painter.Stroke($"{x - 74},{y} {x + 74},{y}", 6, new(0xF9, 0xF1, 0xEC), null, _ => 1);
        Box(x - 94, 328, 188, 15, "#F3E2DA", 3);
    }

    private void Chair(float x, float y)
    {
        // The origin is at the height of the seat: legs go down from 0 and posts go up. The seat
        // comes last and covers the joints between them.
        using var _ = painter.Space(SKMatrix.CreateTranslation(x, y));
        foreach (var leg in (float[])[-21, 17]) Box(leg, 0, 5, 44, "#C9976F", 1);
        foreach (var leg in (float[])[-21, 17]) Box(leg, -62, 5, 62, "#C9976F", 1);
        Shape("-25,-62! 25,-62! 24,-34! -24,-34!", "#F0A0A8", 4);
        Shape("-27,-4 27,-4 30,9 -30,9", "#F0A0A8", 4);
    }

    private void Curtain(float side)
    {
        // Points are distances from the middle of the stage. With 396, the curtain's edge is at
        // 1036 on the right and at 244 on the left.
        SKPoint Map(SKPoint p) => new(640 + side * p.X, p.Y);
        Shape("660,-130! 396,-130! 404,40 446,190 500,300 520,340! 506,420 486,560! 560,574 660,566!", "#E87C92", 14, Map);
        // The folds stop at about 330 and start again at 350. The golden band drawn afterwards
        // covers this gap, so move both together.
        foreach (var fold in (string[])["440,-120 462,100 530,320", "500,-120 520,110 556,326", "560,-120 576,120 586,330", "620,-120 622,120 618,330", "530,350 520,450 508,556", "560,352 560,460 552,564", "592,352 602,460 606,566"])
            painter.Stroke(fold, 15, new(0xCB, 0x5A, 0x7C, 150), Map);
        Shape("500,318! 660,306! 660,346! 502,354!", "#FFD98A", 5, Map);
    }

    private void Lamp()
    {
        painter.Stroke("640,-20 640,120", 5, new(0x9C, 0x76, 0x92), null, _ => 1);
        // The bulb reaches from 150 to 190 and the shade, drawn over it, ends at 168, so only the
        // lower part shines out.
        using (var bulb = Curve.Closed("618,158 640,150 662,158 660,178 640,190 620,178")) painter.Fill(bulb, new(0xFF, 0xF6, 0xD8));
        Shape("628,112! 652,112! 660,130 696,152 704,168! 576,168! 584,152 620,130", "#E87C92", 6);
    }

    private void Valance()
    {
        // Eight arcs of 160 fill the 1280 exactly. Each is 4 wider on both sides to overlap its
        // neighbours, while the golden trims meet end to end.
        for (var i = 0; i < 8; i++)
        {
            var x = i * 160f;
            Shape($"{x - 4},-130! {x + 164},-130! {x + 164},-16 {x + 80},48 {x - 4},-16", "#F08CA0", 12);
            painter.Stroke($"{x},-14 {x + 80},46 {x + 160},-14", 9, new(0xFF, 0xD9, 0x8A), null, _ => 1);
        }
    }
}
