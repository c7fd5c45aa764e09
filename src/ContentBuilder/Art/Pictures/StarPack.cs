/*
 * Paints one of six pictures for the shop, each a container with stars in or behind it on a
 * coloured tile. The static Draw makes an instance for its canvas, and the private Draw picks tile
 * colour and container from a table by number, lays the tile, moves the origin to its middle and
 * runs the container's method. Those methods paint back to front, so the order of their calls
 * decides which parts of the stars stay visible. Stars go straight to the canvas and the shapes
 * through the painter, but both follow the same moved origin.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws the packs of stars (a currency) that the shop sells. The more stars a pack has, the larger its container. It lies on the same tile as an
/// <see cref="Item"/>.
/// </summary>
public sealed class StarPack(SKCanvas canvas)
{
    public const int Kinds = 6;

    private static readonly Tone wood = Tone.Of("#F2B36B"), glass = Tone.Of("#DDF3FF"), felt = Tone.Of("#8C6FE0"), night = Tone.Of("#4C3FA8");

    private readonly Painter painter = new(canvas) { Line = 2.6f };

    /// <param name="number">Size of the pack: 1 has the fewest stars, <see cref="Kinds"/> the most.</param>
    public static void Draw(SKCanvas canvas, int number) => new StarPack(canvas).Draw(number);

    private void Draw(int number)
    {
        (Tone, Action)[] packs = [(Theme.Yellow, Pocket), (Theme.Red, Jar), (Theme.Mint, Hat), (Theme.Blue, Basket), (Theme.Lilac, Chest), (night, Sky)];
        // Numbers start at 1, so 1 takes the first entry and 6 the last; other numbers throw an
        // IndexOutOfRangeException. Kinds must equal the length of this table.
        var (tile, draw) = packs[number - 1];
        Item.Tile(painter, tile);
        using var _ = painter.Space(SKMatrix.CreateTranslation(Item.Size / 2f, Item.Size / 2f));
        draw();
    }

    private void Stars(params ReadOnlySpan<(float X, float Y, float Scale)> stars)
    {
        foreach (var (x, y, scale) in stars) Icon.Draw(canvas, IconKind.Stone, x, y, scale);
    }

    private void Pocket()
    {
        // The stars come first, so the cloth, whose top is at y −4, hides their lower parts.
        Stars((-14, -18, 0.8f), (14, -24, 1.05f));
        using var cloth = Curve.Closed("-36,-4! 36,-4! 40,30 26,48 -26,48 -40,30");
        painter.Shape(cloth, Theme.Red, 8, 2);
        painter.Stroke("-34,4 34,4", 5, SKColors.White.WithAlpha(210), null, _ => 1);
        using var at = painter.Space(SKMatrix.CreateTranslation(0, 26));
        using var heart = Ornament.Heart(12);
        painter.Shape(heart, Theme.White.WithLine(Theme.Red.Line), 2);
    }

    private void Jar()
    {
        using var body = Curve.Closed("-26,-28! 26,-28! 38,-10 38,38 28,50 -28,50 -38,38 -38,-10");
        painter.Shape(body, glass, 7, 2);
        // Inside cuts off the parts of the stars that would stick out of the glass.
        using (painter.Inside(body)) Stars((-16, 34, 0.85f), (18, 34, 0.9f), (0, 14, 0.95f), (-22, 8, 0.7f), (24, 6, 0.72f), (4, -10, 0.7f));
        using var lid = Curve.Closed("-31,-44! 31,-44! 31,-27! -31,-27!");
        painter.Shape(lid, Theme.Yellow, 5, 2);
        // The reflection is painted last, over the stars, so that they appear to be behind the
        // glass.
        painter.Stroke("-28,-12 -30,30", 6, SKColors.White.WithAlpha(190));
    }

    private void Hat()
    {
        Stars((-24, -24, 0.9f), (24, -26, 0.95f), (0, -38, 1), (-4, -12, 1.05f));
        using (var crown = Curve.Closed("-36,2! 36,2! 31,43 25,49 -25,49 -31,43")) painter.Shape(crown, felt, 8, 2);
        painter.Stroke("-34,16 34,16", 9, Theme.Red.Base, null, _ => 1);
        using var brim = Curve.Closed("-54,0 -30,-7 30,-7 54,0 30,9 -30,9");
        painter.Shape(brim, felt, 4, 1);
    }

    private void Basket()
    {
        painter.Stroke("-40,4 -34,-38 0,-54 34,-38 40,4", 7, wood.Shade, null, _ => 1);
        Stars((-28, -8, 0.85f), (28, -8, 0.85f), (-12, -24, 0.95f), (14, -24, 0.95f), (0, -4, 1));
        using var body = Curve.Closed("-48,4! 48,4! 38,48 -38,48");
        painter.Shape(body, wood, 8, 2);
        using (painter.Inside(body))
            for (var i = -5; i <= 5; i++)
            {
                // Each step paints two crossing diagonals, for i = 0 from −14 to 14 and back. The
                // outer ones pass the basket's sides and are cut off by Inside.
                painter.Stroke($"{i * 14 - 14},4 {i * 14 + 14},50", 3, wood.Line.WithAlpha(90), null, _ => 1);
                painter.Stroke($"{i * 14 + 14},4 {i * 14 - 14},50", 3, SKColors.White.WithAlpha(110), null, _ => 1);
            }
        using var rim = Curve.Closed("-52,0! 52,0! 52,11! -52,11!");
        painter.Shape(rim, wood, 4, 1);
    }

    private void Chest()
    {
        using (var lid = Curve.Closed("-46,-14! -42,-44 -26,-52 26,-52 42,-44 46,-14!")) painter.Shape(lid, Theme.Red, 7, 2);
        // The glow is painted between lid and body, so the light seems to come out of the chest.
        painter.Glow(0, -12, 54, 28, Theme.Yellow.Light);
        Stars((-32, -12, 0.85f), (32, -12, 0.85f), (-14, -24, 0.95f), (16, -24, 0.95f), (0, -6, 1.05f));
        using (var body = Curve.Closed("-50,2! 50,2! 46,48! -46,48!")) painter.Shape(body, Theme.Red, 8, 2);
        foreach (var x in (float[])[-36, 36]) painter.Stroke($"{x},3 {x},47", 10, Theme.Gold.Base, null, _ => 1);
        painter.Stroke("-49,6 49,6", 7, Theme.Gold.Base, null, _ => 1);
        using var plate = Curve.Closed("-11,8! 11,8! 11,26 0,33 -11,26");
        painter.Shape(plate, Theme.Gold, 4, 1);
    }

    private void Sky()
    {
        foreach (var (x, y, radius) in ((float, float, float)[])[(-4, -44, 5), (46, -50, 6), (52, 4, 5), (-50, 44, 6), (-52, -46, 4)])
            using (painter.Space(SKMatrix.CreateTranslation(x, y)))
            {
                using var glint = Ornament.Sparkle(radius * 1.6f);
                painter.Fill(glint, SKColors.White);
            }
        Stars((2, -36, 1.15f), (-28, -20, 0.95f), (34, -20, 1), (-40, 6, 0.8f), (44, 8, 0.8f), (4, -2, 1.2f), (-18, 10, 0.9f), (26, 12, 0.9f));
        // The cloud comes last and covers the lower stars; its line has the tone of the night
        // tile.
        using var cloud = Curve.Closed("-40,50 -56,40 -54,22 -38,18! -28,4 -8,6 -2,16! 10,4 30,8 34,20! 50,20 58,36 48,50");
        painter.Shape(cloud, Theme.White.WithLine(night.Line), 7);
    }
}
