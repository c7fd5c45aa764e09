using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Stories;

namespace Tivane.Art.Scenery;

/// <summary>Draws the shop in which players spend medals: an open-air market, and the parts of its stalls.</summary>
public sealed class MedalMarket(SKCanvas canvas) : StoryPlace(canvas)
{
    private const float Ground = 560;

    private static readonly Tone wood = Tone.Distant("#F3C795"), dark = Tone.Distant("#DDA873"), cloth = Tone.Distant("#FF9DB2"), white = Tone.Distant("#FFFDF8");

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Ground), new(0x86, 0xCD, 0xFB), new(0xC4, 0xE9, 0xFF), new(0xFF, 0xF4, 0xE8));
        Sky.Cloud(painter, 180, 250, 360, 4);
        Sky.Cloud(painter, 560, 170, 300, 9);
        Sky.Cloud(painter, 1020, 260, 420, 12);
        Houses();
        Boards(Ground, "#F6DCC0", "#FFEBD6", "#D9B48E");
        Garland.Hang(painter, -30, 420, 92);
        Garland.Hang(painter, 420, 880, 92);
        Garland.Hang(painter, 880, 1320, 92);
    }

    /// <summary>Draws the back wall of a stall: planks with a post at each side. The picture can be stretched between the posts.</summary>
    public void Back(SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 10, 8, 12, 90);
        surface.Round(box, 8, new(0xFF, 0xEB, 0xD0), new(0xFB, 0xDD, 0xB8));
        for (var x = box.Left + 26; x < box.Right - 20; x += 52) painter.Stroke($"{x},{box.Top} {x},{box.Bottom}", 2.4f, new(0xE6, 0xBE, 0x92), null, _ => 1);
        foreach (var x in (float[])[box.Left, box.Right - 22]) Box(x, box.Top, 22, box.Height, "#F3C795", 5);
    }

    /// <summary>Draws the awning of a stall: striped cloth with a scalloped edge.</summary>
    public void Awning(SKRect box)
    {
        const int Stripes = 14;
        var width = box.Width / Stripes;
        new Surface(canvas).Shadow(new(box.Left + 16, box.Top + 40, box.Right - 16, box.Bottom), 20, 8, 9, 80);
        for (var i = 0; i < Stripes; i++)
        {
            var (x, end) = (box.Left + i * width, box.Left + (i + 1) * width);
            // The awning is narrower at the top, where it hangs on its rail.
            float Above(float at) => box.MidX + (at - box.MidX) * 0.94f;
            using var stripe = Curve.Closed($"{Above(x)},{box.Top + 10}! {Above(end)},{box.Top + 10}! {end},{box.Bottom - 24}! {(x + end) / 2},{box.Bottom} {x},{box.Bottom - 24}!");
            painter.Shape(stripe, i % 2 == 0 ? cloth : white, 6);
            painter.Stroke($"{x + 2},{box.Bottom - 25} {end - 2},{box.Bottom - 25}", 2, cloth.Line.WithAlpha(90), null, _ => 1);
        }
        using var rail = Curve.Closed($"{box.Left + 14},{box.Top}! {box.Right - 14},{box.Top}! {box.Right - 14},{box.Top + 16}! {box.Left + 14},{box.Top + 16}!");
        painter.Shape(rail, dark, 4, 2);
    }

    /// <summary>Draws a shelf of a stall: a board on two brackets.</summary>
    public void Shelf(SKRect box)
    {
        new Surface(canvas).Shadow(box, 4, 8, 7, 90);
        foreach (var x in (float[])[box.Left + 44, box.Right - 64]) Shape($"{x},{box.Top + 8}! {x + 20},{box.Top + 8}! {x + 14},{box.Bottom + 12} {x + 6},{box.Bottom + 12}", "#DDA873", 4);
        using var board = Curve.Closed($"{box.Left},{box.Top}! {box.Right},{box.Top}! {box.Right},{box.Bottom}! {box.Left},{box.Bottom}!");
        painter.Shape(board, wood, 6, 2);
        painter.Stroke($"{box.Left + 4},{box.Top + 4} {box.Right - 4},{box.Top + 4}", 3, SKColors.White.WithAlpha(150), null, _ => 1);
    }

    /// <summary>Draws the tag for the price of an item, which hangs on a string.</summary>
    public void Tag(SKRect box)
    {
        new Surface(canvas).Shadow(box, 10, 3, 4, 80);
        painter.Stroke($"{box.Left + 12},{box.MidY} {box.Left + 2},{box.Top - 8}", 2.4f, dark.Line, null, _ => 1);
        using var paper = Curve.Closed($"{box.Left},{box.MidY}! {box.Left + 14},{box.Top}! {box.Right - 6},{box.Top} {box.Right},{box.Top + 6} {box.Right},{box.Bottom - 6} {box.Right - 6},{box.Bottom} {box.Left + 14},{box.Bottom}!");
        painter.Shape(paper, Theme.White, 3);
        painter.Glow(box.Left + 12, box.MidY, 4, 4, dark.Line);
    }

    /// <summary>Draws the sign for the name of a stall.</summary>
    /// <param name="box">The area of the sign.</param>
    /// <param name="isLit">Whether this is the sign of the selected stall.</param>
    public void Sign(SKRect box, bool isLit)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 18, 6, 7, 90);
        using var board = new SKPathBuilder();
        board.AddRoundRect(box, 16, 16);
        using var path = board.Detach();
        painter.Shape(path, isLit ? Theme.Gold : wood, 6, 2);
        surface.Round(Surface.Inset(box, 8), 10, isLit ? new(0xFF, 0xFE, 0xFA) : new(0xFF, 0xEE, 0xD8), isLit ? new(0xFF, 0xF6, 0xE0) : new(0xFC, 0xE2, 0xC2));
        foreach (var x in (float[])[box.Left + 5, box.Right - 5])
            foreach (var y in (float[])[box.Top + 5, box.Bottom - 5]) painter.Glow(x, y, 3, 3, dark.Line);
    }

    private void Houses()
    {
        string[] walls = ["#FFE3D3", "#E6F3DC", "#FFF2D2", "#E5E4FB", "#FFE1EA"], roofs = ["#F2A9A0", "#9CCBB8", "#E9B77E", "#A9A8E0", "#E8A0B8"];
        for (var i = 0; i < 9; i++)
        {
            var (x, height) = (i * 156f - 40, 190f + i * 53 % 90);
            Box(x, Ground - height, 150, height, walls[i % 5], 6);
            Shape($"{x - 10},{Ground - height}! {x + 75},{Ground - height - 66}! {x + 160},{Ground - height}!", roofs[i % 5], 6);
            for (var floor = 0; floor < 2; floor++)
                foreach (var side in (float[])[26, 88]) Box(x + side, Ground - height + 26 + floor * 66, 36, 42, "#CBEBFC", 3);
        }
    }
}
