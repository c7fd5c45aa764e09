using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Scenery;

/// <summary>Draws the crowns of trees, and hedges: many uneven tufts of leaves, with blossoms between them.</summary>
/// <param name="colors">The colours of the tufts, from the shaded ones at the lower right to the lit ones at the upper left.</param>
/// <param name="blossoms">The colours of the blossoms.</param>
/// <param name="blossom">Returns the shape of a blossom with the given radius, centred on 0,0.</param>
internal sealed class Foliage(string[] colors, string[] blossoms, Func<float, SKPath> blossom)
{
    public static readonly Foliage Cherry = new(["#EE93C0", "#F7ACD0", "#FCC3DE", "#FFDCEC"], ["#FFFFFF", "#FFF3F9", "#F585B8"], static radius => Ornament.Star(radius, 5, 0.62f));

    public static readonly Foliage Maple = new(["#E0604A", "#F2784F", "#F99A55", "#FFBE62"], ["#FFD978", "#FFE9A8", "#E9573F"], static radius => Ornament.Star(radius, 5, 0.44f));

    /// <summary>Green leaves. Single ones that catch the light take the place of the blossoms.</summary>
    public static readonly Foliage Green = new(["#5FBB8C", "#78C994", "#92D79C", "#B4E6AA"], ["#CFF2B8", "#A6DFA2"], static radius => Curve.Closed($"0,{-radius}! {radius * 0.5f},0 0,{radius}! {-radius * 0.5f},0"));

    /// <param name="size">Radius of the largest tufts.</param>
    public void Draw(Painter painter, SKRect box, float size, int seed)
    {
        var random = new Random(seed);
        var count = (int)(box.Width * box.Height / (size * size) * 1.9f);
        // The lower tufts are drawn later, so that the lit upper side of each tuft stays visible.
        foreach (var at in Enumerable.Range(0, count).Select(i => At(i * 2.4f, MathF.Sqrt((i + 0.5f) / count))).OrderBy(static at => at.Y))
        {
            var light = 0.5f - 0.34f * at.X - 0.5f * at.Y + 0.3f * (random.NextSingle() - 0.5f);
            var color = SKColor.Parse(colors[Math.Clamp((int)(light * colors.Length), 0, colors.Length - 1)]);
            using var tuft = Tuft(random, Place(at), size * (0.5f + 0.5f * random.NextSingle()));
            painter.Fill(tuft, color);
            painter.Crescent(tuft, -size * 0.07f, -size * 0.13f, Tone.Of(color).Shade.WithAlpha(150));
        }
        for (var i = 0; i < count; i++)
        {
            var (turn, at) = (random.Next(360), Place(At(random.NextSingle() * MathF.Tau, MathF.Sqrt(random.NextSingle()))));
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(at.X, at.Y)));
            using var shape = blossom(size * (0.16f + 0.16f * random.NextSingle()));
            painter.Fill(shape, SKColor.Parse(blossoms[i % blossoms.Length]));
        }

        static SKPoint At(float angle, float reach) => new(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach);
        SKPoint Place(SKPoint at) => new(box.MidX + at.X * (box.Width / 2 - size * 0.6f), box.MidY + at.Y * (box.Height / 2 - size * 0.6f));
    }

    private static SKPath Tuft(Random random, SKPoint at, float radius)
    {
        var bumps = 6 + random.Next(3);
        var turn = random.NextSingle();
        var knots = new List<Curve.Knot>();
        for (var i = 0; i < bumps * 2; i++)
        {
            var (sin, cos) = MathF.SinCos((i + turn) * MathF.PI / bumps);
            var reach = radius * (i % 2 == 0 ? 0.8f : 0.95f + 0.25f * random.NextSingle());
            knots.Add(new(new(at.X + cos * reach * 1.15f, at.Y + sin * reach * 0.85f), i % 2 == 0 ? Curve.Mark.Corner : Curve.Mark.Smooth));
        }
        return Curve.Through(knots, true);
    }
}
