/*
 * Paints a street between two mirrored rows of houses, by day through Draw and by night through
 * DrawAtNight. By day, the sky and the sea come first, then the ground, the houses, the lanterns
 * and the flowers in front. By night, NightSky darkens that whole picture, and LightUp then paints
 * bright windows over chosen dark ones. House and LightUp each describe a house in fractions of
 * its size, so their formulas and window positions must agree.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: a street of the old town that leads down to the sea.</summary>
public sealed class Street(SKCanvas canvas) : StoryPlace(canvas)
{
    private const float Sea = 372;

    /// <summary>
    /// The houses on one side of the street: distance from the middle, width, height (y) of the roof, and colours. The other side mirrors them.
    /// </summary>
    private static readonly (float Near, float Width, float Roof, string Wall, string Tiles, string Awning)[] houses =
    [
        (186, 120, 214, "#FFF1D2", "#F7B08C", "#8DE3CF"), (296, 160, 130, "#FFE1E2", "#F29B8E", "#FF9DB2"), (446, 230, 20, "#EAF0FF", "#F7B08C", "#FFD46B"),
    ];

    public static void DrawAtNight(SKCanvas canvas)
    {
        // The two lights belong to the lanterns, which Draw puts at 640 - 194 = 446 and 640 + 194
        // = 834. They are written out here, so moving the lanterns means changing both places.
        NightSky.Over(canvas, static day => new Street(day).Draw(), 300, (700, 40), [(446, 214, 60), (834, 214, 60)]);
        // A second street on the same canvas, used just for its LightUp. The windows must wait
        // until the darkening is done, or they would turn dark and blue too.
        var street = new Street(canvas);
        // Light from three shops and five windows. Nobody is at home in the other rooms.
        foreach (var (side, house, part) in ((int, int, int)[])[(-1, 0, 0), (-1, 1, 1), (-1, 1, 2), (-1, 2, 1), (1, 0, 2), (1, 1, 0), (1, 2, 0), (1, 2, 2)]) street.LightUp(side, house, part);
    }

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Sea), new(0x66, 0xBC, 0xF8), new(0xB4, 0xE4, 0xFF), new(0xF2, 0xFB, 0xFF));
        Sky.Cloud(painter, 700, 330, 420, 13);
        Sky.Cloud(painter, 520, 120, 250, 4);
        Sky.Fill(canvas, new(380, Sea, 900, 452), new(0x7F, 0xDD, 0xF2), new(0x5F, 0xC6, 0xEE));
        var random = new Random(4);
        for (var i = 0; i < 22; i++)
        {
            var (x, y) = (random.Next(440, 820), random.Next(376, 444));
            painter.Stroke($"{x},{y} {x + 16},{y - 1} {x + 32},{y}", 2.4f, SKColors.White.WithAlpha(200));
        }
        // Must follow the sea, which reaches down to 452: the ground starts at 430 and covers its
        // lower part, with any wavelets there.
        Ground();
        // Neighbouring houses overlap by 10: the first ends at 186 + 120 = 306, the second starts
        // at 296. The table runs from the far house to the near one, so the nearer house covers
        // the edge of the farther.
        foreach (var side in (float[])[-1, 1])
            foreach (var house in houses) House(side, house.Near, house.Width, house.Roof, house.Wall, house.Tiles, house.Awning);
        foreach (var side in (float[])[-1, 1]) Lantern(640 + side * 194);
        Garland.Hang(painter, 196, 1084, 66);
        foreach (var side in (float[])[-1, 1]) Flowers(side);
    }

    private void Ground()
    {
        Sky.Fill(canvas, new(0, 430, 1280, Backdrop.Bottom), new(0xF3, 0xD8, 0xCC), new(0xEB, 0xCB, 0xC6));
        using var lane = Curve.Closed("560,440! 720,440! 1500,850! -220,850!");
        painter.Fill(lane, new(0xFF, 0xEE, 0xDC), new(0xF6, 0xDD, 0xCE));
        // Paving stones are laid out beyond the lane, and this clip trims them to its slanting
        // edges.
        using var inside = painter.Inside(lane);
        for (var row = 0; row < 15; row++)
        {
            // Rows move apart towards the viewer: row 0 is at 446, row 1 at 449.9, row 14 at
            // 846.4. The scale below grows with them from 0.35 to 3.43.
            var y = 446 + row * row * 1.9f + row * 2;
            var scale = (y - 400) / 130;
            for (var i = -12; i < 13; i++)
            {
                // Every second row is shifted by half a stone, as in a laid pavement.
                var x = 640 + (i + row % 2 * 0.5f) * 66 * scale;
                painter.Stroke($"{x - 26 * scale},{y} {x},{y - 5 * scale} {x + 26 * scale},{y}", 2.6f * scale, new(0xE2, 0xBE, 0xB2, 170));
            }
        }
    }

    private void House(float side, float near, float width, float roof, string wall, string tiles, string awning)
    {
        // Turns fractions of the house into positions: x runs from the side nearest the middle (0)
        // to the outer side (1), y from the roof (0) to 520 (1). For the first house on the right,
        // (1, 0.5) becomes (946, 367); with side -1, x is 334 instead. Values beyond 0 to 1 are
        // allowed, and let the eaves stick out and the walls reach below 520.
        SKPoint Map(SKPoint p) => new(640 + side * (near + p.X * width), roof + p.Y * (520 - roof));
        Shape("0,0! 1,0! 1,1.08! 0,1.02!", wall, 7, Map);
        Shape("-0.07,0.02! 0.2,-0.17! 0.86,-0.17! 1.07,0.02!", tiles, 6, Map);
        foreach (var x in (float[])[0.2f, 0.6f])
        {
            Shape($"{x - 0.035f},0.23! {x + 0.235f},0.23! {x + 0.235f},0.5! {x - 0.035f},0.5!", "#FFFFFF", 3, Map);
            Shape($"{x},0.26! {x + 0.2f},0.26! {x + 0.2f},0.48! {x},0.48!", "#9CCBEF", 5, Map);
            // The map moves points but not the thickness of a stroke, so the thickness is taken
            // from the width of the house: 3.12 for a width of 120.
            painter.Stroke($"{x + 0.1f},0.26 {x + 0.1f},0.48", width * 0.026f, SKColors.White, Map, static _ => 1);
            painter.Stroke($"{x},0.345 {x + 0.2f},0.345", width * 0.026f, SKColors.White, Map, static _ => 1);
            Shape($"{x - 0.05f},0.5! {x + 0.25f},0.5! {x + 0.23f},0.55! {x - 0.03f},0.55!", "#8FCB98", 3, Map);
        }
        Shape("0.2,0.7! 0.8,0.7! 0.8,1.05! 0.2,1.04!", "#C69A86", 6, Map);
        Shape("0.24,0.74! 0.76,0.74! 0.76,0.96! 0.24,0.96!", "#FFF3CF", 3, Map);
        // Six stripes of 0.135 cover 0.1 to 0.91. They come after the shop window, as they hang
        // over its upper edge.
        for (var i = 0; i < 6; i++) Shape($"{0.1f + i * 0.135f},0.6! {0.235f + i * 0.135f},0.6! {0.235f + i * 0.135f},0.71 {0.167f + i * 0.135f},0.745 {0.1f + i * 0.135f},0.71", i % 2 == 0 ? awning : "#FFFFFF", 3, Map);
    }

    /// <summary>Fills a window with warm light, and draws its curtains.</summary>
    /// <param name="part">0 and 1 are the windows of the upper floor, 2 is the shop.</param>
    private void LightUp(int side, int house, int part)
    {
        var (near, width, roof, _, _, _) = houses[house];
        SKPoint Map(SKPoint p) => new(640 + side * (near + p.X * width), roof + p.Y * (520 - roof));
        // Repeats the window positions of House: part 0 spans 0.2 to 0.4, part 1 spans 0.6 to 0.8.
        // The shop window starts at 0.755 and not at 0.74, because the awning hangs down to 0.745
        // and must not be painted over.
        var (left, right, top, bottom) = part == 2 ? (0.24f, 0.76f, 0.755f, 0.96f) : (0.2f + part * 0.4f, 0.4f + part * 0.4f, 0.26f, 0.48f);
        var middle = Map(new((left + right) / 2, (top + bottom) / 2));
        // The halo goes first, so that the pane lies on top of it, and before the clip, so that it
        // can spread over the wall.
        new Lights(canvas).Glow(middle.X, middle.Y, width * (right - left) * 1.3f, width * (right - left) * 1.5f, new(0xFF, 0xB0, 0x60, 130));
        using var pane = Curve.Closed($"{left},{top}! {right},{top}! {right},{bottom}! {left},{bottom}!", Map);
        painter.Fill(pane, new(0xFF, 0xE2, 0x9C), new(0xFF, 0xC4, 0x7A));
        using var inside = painter.Inside(pane);
        var bar = new SKColor(0x9C, 0x7C, 0xB4);
        if (part < 2)
        {
            // The sign of the fold makes both curtains reach inwards from their edge of the
            // window.
            foreach (var (edge, fold) in ((float, float)[])[(left, 0.045f), (right, -0.045f)])
            {
                using var curtain = Curve.Closed($"{edge},{top}! {edge + fold},{top}! {edge + fold * 0.9f},{bottom}! {edge},{bottom}!", Map);
                painter.Fill(curtain, new(0xFF, 0xF6, 0xDC), new(0xF6, 0xD8, 0xB8));
            }
            // The pane has covered the bars that House drew, so they are drawn again, at the same
            // height of 0.345.
            painter.Stroke($"{left},0.345 {right},0.345", width * 0.026f, bar, Map, static _ => 1);
        }
        painter.Stroke($"{(left + right) / 2},{top} {(left + right) / 2},{bottom}", width * 0.026f, bar, Map, static _ => 1);
    }

    private void Lantern(float x)
    {
        painter.Stroke($"{x},244 {x},512", 7, new(0x8A, 0x80, 0xB6), null, _ => 1);
        Shape($"{x - 15},196! {x + 15},196! {x + 11},238! {x - 11},238!", "#FFF3CF", 4);
        Shape($"{x - 20},197! {x},176! {x + 20},197!", "#8F86BC", 3);
    }

    private void Flowers(float side)
    {
        string[] petals = ["#FF9DB6", "#FFD978", "#FFFFFF", "#C6AEFB"];
        // Different seeds keep the two sides from being exact mirror images.
        var random = new Random(side < 0 ? 6 : 2);
        for (var i = 0; i < 70; i++)
        {
            var spread = random.NextSingle();
            // Turns each piece around its own centre before moving it. Squaring the spread gathers
            // the pieces at the outer edge: 0 gives a distance of 660 from the middle, just
            // outside the picture, 0.5 gives 612.5, and values near 1 approach 470.
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(random.Next(360)).PostConcat(SKMatrix.CreateTranslation(640 + side * (660 - spread * spread * 190), 640 + random.Next(210) + spread * 40)));
            // The first 34 pieces are leaves and the other 36 blossoms, so the blossoms lie on
            // top.
            using var shape = i < 34 ? Curve.Closed("0,-28! 12,-8 0,24! -12,-8") : Ornament.Star(17, 5, 0.72f);
            painter.Shape(shape, Tone.Distant(i < 34 ? "#8FD5A4" : petals[i % 4]), 4);
            if (i >= 34) painter.Glow(0, 0, 7, 7, new(0xFF, 0xCF, 0x5E));
        }
    }
}
