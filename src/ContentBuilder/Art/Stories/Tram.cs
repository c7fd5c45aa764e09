using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Idols.Head;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>
/// Draws the last tram of the night from the side, with the idols behind its windows. Each of the nine idols has a lantern on the tram.
/// </summary>
public sealed class Tram(SKCanvas canvas)
{
    private const float Sill = 392;

    private static readonly Expression Smile = new(Mood.Joyful, EyeState.Open, MouthState.Wide), Calm = new(Mood.Gentle, EyeState.Open, MouthState.Closed);

    /// <summary>The windows from left to right, each with the idols behind it. The one in the middle is the door.</summary>
    private static readonly (float X, float Width, (int Idol, Pose Pose, Expression Face)[] Riders)[] windows =
    [
        (96, 228, [(5, Riding(0.5f, 6), Smile), (7, Riding(0.2f, 5), Smile)]),
        (340, 212, [(8, Riding(-0.4f, 6), Calm with { Mouth = MouthState.Open }), (3, Riding(0.3f, -5), Calm)]),
        (568, 144, [(1, Riding(0, 6), Smile)]),
        (728, 212, [(6, Riding(0.6f, 13), new(Mood.Gentle, EyeState.Closed, MouthState.Small)), (2, Riding(-0.6f, 6), Calm)]),
        (956, 228, [(4, Riding(-0.4f, 6), Smile), (9, Riding(-0.6f, -5), new(Mood.Joyful, EyeState.Smiling, MouthState.Wide))]),
    ];

    private static readonly SKColor frame = new(0xC9, 0x7C, 0x6E);

    private readonly Painter painter = new(canvas) { Line = 3 };

    /// <summary>Ids of the idols who are in the tram. The lanterns of the others are dark.</summary>
    public IReadOnlyCollection<int> Aboard { get; init; } = [1, 2, 3, 4, 5, 6, 7, 8, 9];

    /// <summary>
    /// Size of the light that the tram casts on the ground. Pictures that end close to the tram set a smaller one, otherwise their edge would cut off
    /// the light visibly.
    /// </summary>
    public SKSize Light { get; init; } = new(900, 150);

    public void Draw()
    {
        painter.Glow(640, 600, Light.Width, Light.Height, new(0xFF, 0xC9, 0x7A, 150));
        foreach (var x in (float[])[230, 390, 890, 1050]) Shape($"{x - 44},560 {x},516 {x + 44},560 {x},604", "#5A5488");
        Shape("52,170! 96,112 200,92 1080,92 1184,112 1228,170!", "#FFE2B0", 6);
        Shape("48,166! 1232,166! 1244,420 1236,556! 44,556! 36,420", "#F08098", 12);
        Shape("40,166! 1240,166! 1242,400! 38,400!", "#FFF3DC", 6);
        Shape("37,404! 1243,404! 1243,420! 37,420!", "#FFD166", 3);
        foreach (var (x, width, riders) in windows) Window(x, width, riders);
        painter.Stroke("58,112 640,104 1222,112", 3, new(0x8A, 0x5C, 0x5A), null, static _ => 1);
        foreach (var (idol, i) in windows.SelectMany(static window => window.Riders).Select(static (rider, i) => (rider.Idol, i))) Lantern(112 + i * 132, Cast.Of(idol).Key, Aboard.Contains(idol));
        foreach (var x in (float[])[330, 950])
        {
            using var _ = painter.Space(SKMatrix.CreateTranslation(x, 486));
            using var star = Ornament.Star(34);
            painter.Shape(star, Tone.Of("#FFD466"), 5);
        }
        foreach (var x in (float[])[72, 1208])
        {
            painter.Glow(x, 470, 60, 60, new(0xFF, 0xF0, 0xB8, 200));
            Shape($"{x - 20},470 {x},450 {x + 20},470 {x},490", "#FFF8DC", 3);
        }
    }

    /// <summary>Returns the pose of an idol in the tram. Her arms hang down, because the window would cut off raised arms.</summary>
    private static Pose Riding(float headTurn, float headTilt) => Poses.Shy with { HeadTurn = headTurn, HeadTilt = headTilt };

    private void Window(float x, float width, (int Idol, Pose Pose, Expression Face)[] riders)
    {
        const float Step = 552;
        var middle = x + width / 2;
        using var glass = Opening(Sill);
        using (painter.Inside(glass))
        {
            Sky.Fill(canvas, new(x, 170, x + width, Sill), new(0xFF, 0xF2, 0xC4), new(0xFF, 0xD4, 0x92), new(0xF4, 0xAE, 0x86));
            StandingFigure.DrawTogether(canvas, [.. from rider in riders.Index()
                let aside = (rider.Index - (riders.Length - 1) / 2f) * 104
                where Aboard.Contains(rider.Item.Idol)
                select (new StandingFigure(Cast.Of(rider.Item.Idol).In(Outfit.Everyday), rider.Item.Pose), middle + aside, 306, 0.47f, rider.Item.Face)]);
        }
        painter.Line = 8;
        painter.Outline(glass, frame);
        if (riders.Length == 1)
        {
            using var door = Opening(Step);
            painter.Outline(door, frame);
            painter.Stroke($"{x + width - 20},{Sill + 36} {x + width - 20},{Sill + 78}", 9, new(0xFF, 0xD1, 0x66), null, static _ => 1);
        }
        painter.Line = 3;

        SKPath Opening(float bottom) =>
            Curve.Closed($"{x},{bottom}! {x},212! {x + 8},188 {x + 32},180! {x + width - 32},180! {x + width - 8},188 {x + width},212! {x + width},{bottom}!");
    }

    private void Lantern(float x, SKColor color, bool isLit)
    {
        if (isLit) painter.Glow(x, 140, 66, 58, color.WithAlpha(170));
        using var paper = Curve.Closed($"{x - 11},114! {x + 11},114! {x + 22},138 {x + 11},162! {x - 11},162! {x - 22},138");
        painter.Shape(paper, isLit ? Tone.Of(color) : Tone.Distant("#B9AEC8"), 4);
        if (isLit) painter.Glow(x, 138, 15, 18, new(0xFF, 0xFB, 0xDC));
    }

    private void Shape(Points points, string color, float shade = 5)
    {
        using var shape = Curve.Closed(points);
        painter.Shape(shape, Tone.Distant(color), shade);
    }
}
