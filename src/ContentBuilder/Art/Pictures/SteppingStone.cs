using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Pictures;

/// <summary>
/// Draws the stones on which a small idol walks when a card is trained, seen from above at an angle and centred on 0,0. Each kind has its own shape.
/// Stones that are not opened yet are pale, opened ones are coloured.
/// </summary>
internal static class SteppingStone
{
    /// <summary>Height of a stone's top as a share of its width, because it is seen at an angle.</summary>
    private const float Flat = 0.62f;

    private const float Height = 13;

    public static void Draw(SKCanvas canvas, string kind, bool isOpen)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        using var outline = Outline(kind);
        var tone = isOpen ? ToneOf(kind) : Tone.Of("#ECE6FA");
        using var top = Flattened(outline, 1, 0);
        // The shadow around the foot of the stone.
        painter.Glow(0, Height + 6, top.Bounds.Width * 0.62f, top.Bounds.Height * 0.72f, new(0x4A, 0x38, 0x8C, 90));
        using (var foot = Flattened(outline, 1, Height))
        {
            painter.Outline(foot, tone.Line);
            for (var down = Height; down > 0; down--)
                using (var side = Flattened(outline, 1, down)) painter.Fill(side, Surface.Mix(tone.Shade, tone.Line, 0.18f));
        }
        painter.Outline(top, tone.Line);
        painter.Fill(top, SKColors.White);
        using var face = Flattened(outline, 0.9f, 0);
        painter.Fill(face, Surface.Mix(tone.Base, tone.Light, 0.5f), tone.Base);
        using (painter.Inside(face))
        {
            painter.Crescent(face, 0, -5, tone.Shade.WithAlpha(130));
            painter.Glow(-face.Bounds.Width * 0.2f, -face.Bounds.Height * 0.34f, face.Bounds.Width * 0.36f, face.Bounds.Height * 0.2f, SKColors.White.WithAlpha((byte)(isOpen ? 190 : 230)));
        }
    }

    /// <summary>Draws the symbol on the top of a stone, which shows what the player gets for opening it.</summary>
    public static void DrawSign(SKCanvas canvas, string kind, bool isOpen)
    {
        var painter = new Painter(canvas);
        using var _ = painter.Space(SKMatrix.CreateScale(1, 0.78f));
        using var sign = kind switch
        {
            "Skill" => Ornament.Star(17),
            "Story" => Curve.Closed("0,-9! -7,-14 -22,-13! -22,11! -7,10 0,15! 7,10 22,11! 22,-13! 7,-14"),
            "Enhance" => Curve.Closed("-26,13! -31,-14! -14,-3! 0,-25! 14,-3! 31,-14! 26,13!"),
            _ => Curve.Closed("0,-18! 17,0! 7,0! 7,15! -7,15! -7,0! -17,0!"),
        };
        painter.Line = 1.5f;
        var color = isOpen ? SKColors.White : new SKColor(0xA9, 0x97, 0xD6);
        if (isOpen) painter.Outline(sign, ToneOf(kind).Line.WithAlpha(150));
        painter.Fill(sign, color);
        if (kind == "Story") painter.Stroke("0,-8 0,13", 2.6f, isOpen ? ToneOf(kind).Base : SKColors.White, null, static _ => 1);
    }

    /// <summary>Draws the road between two stones: a band of light that can have any length.</summary>
    public static void DrawRoad(SKCanvas canvas, SKRect box, string color)
    {
        var surface = new Surface(canvas);
        var (glow, core, width) = color switch
        {
            "White" => (new SKColor(0xFF, 0xFF, 0xFF, 150), SKColors.White, 9f),
            "Yellow" => (new SKColor(0xFF, 0xC8, 0x3C, 200), new SKColor(0xFF, 0xF4, 0xB8), 9f),
            _ => (new SKColor(0x5A, 0x46, 0xA8, 70), new SKColor(0xE2, 0xD8, 0xFA, 230), 5f),
        };
        var band = new SKRect(box.Left + 8, box.MidY - width / 2, box.Right - 8, box.MidY + width / 2);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
        using (var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = glow }) canvas.DrawRoundRect(Surface.Inset(band, -3), width, width, paint);
        if (color != "Black") surface.Round(Surface.Inset(band, -1.5f), width, color == "Yellow" ? new(0xE8, 0x9A, 0x22) : new(0xB9, 0xA6, 0xEE));
        surface.Round(band, width / 2, core);
    }

    /// <summary>Draws a red outline around a stone that the player is about to pay for. Prices are shown in the same red.</summary>
    public static void DrawLight(SKCanvas canvas, string kind)
    {
        using var outline = Outline(kind);
        using var top = Flattened(outline, 1, 0);
        using var whole = new SKPath(top);
        for (var down = 1; down <= Height; down++)
            using (var side = Flattened(outline, 1, down)) whole.Op(side, SKPathOp.Union, whole);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7)) Rim(whole, 32, Theme.Red.Base, soft);
        Rim(whole, 17, Theme.Red.Base);
        Rim(whole, 9, SKColors.White);

        void Rim(SKPath path, float width, SKColor color, SKMaskFilter? soft = null)
        {
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, Color = color, MaskFilter = soft };
            canvas.DrawPath(path, paint);
        }
    }

    /// <summary>
    /// Draws red lines along both sides of a road whose stone the player is about to pay for. The road's own colour stays visible between them.
    /// </summary>
    public static void DrawRoadLight(SKCanvas canvas, SKRect box)
    {
        var band = new SKRect(box.Left + 8, box.MidY - 10, box.Right - 8, box.MidY + 10);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Outer, 4)) Rim(6, Theme.Red.Base, soft);
        Rim(3.6f, Theme.Red.Base);

        void Rim(float width, SKColor color, SKMaskFilter? soft = null)
        {
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = color, MaskFilter = soft };
            canvas.DrawRoundRect(band, 10, 10, paint);
        }
    }

    /// <summary>Draws a small star. A row of them forms the road to a stone beside the main road.</summary>
    public static void DrawStep(SKCanvas canvas, SKRect box, string color)
    {
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(1, 0.78f);
        var painter = new Painter(canvas) { Line = 1.5f };
        using var star = Ornament.Star(13);
        if (color != "Black") painter.Outline(star, color == "Yellow" ? new(0xE8, 0x9A, 0x22) : new(0xB9, 0xA6, 0xEE));
        painter.Fill(star, color switch { "White" => SKColors.White, "Yellow" => new(0xFF, 0xE0, 0x70), _ => new(0xE4, 0xDB, 0xFA) });
    }

    /// <summary>Draws the gate that stands behind the last stone. The middle of that stone is at 0,0.</summary>
    public static void DrawGoal(SKCanvas canvas)
    {
        var painter = new Painter(canvas) { Line = 1.8f };
        foreach (var side in (float[])[-1, 1])
        {
            using var post = Curve.Closed($"{side * 78 - 5},4! {side * 78 - 5},-128! {side * 78 + 5},-128! {side * 78 + 5},4!");
            painter.Shape(post, Theme.White.WithLine(Theme.Red.Line), 3);
            using (painter.Inside(post))
                for (var y = -120; y < 8; y += 26) painter.Stroke($"{side * 78 - 8},{y + 7} {side * 78 + 8},{y - 7}", 9, Theme.Red.Base, null, static _ => 1);
            using (painter.Space(SKMatrix.CreateScale(0.42f, 0.42f).PostConcat(SKMatrix.CreateTranslation(side * 78, -134)))) Ornament.Bow(painter, Theme.Yellow);
        }
        var sign = SKRect.Create(-92, -170, 184, 44);
        new Surface(canvas).Shadow(sign, 20, 4, 5);
        new Surface(canvas).Enamel(sign, 20, Theme.Red);
        new Lettering(canvas).Draw("GOAL", 0, -139, 26, SKColors.White, SKTextAlign.Center, weight: Weight.ExtraBold);
        using (painter.Space(SKMatrix.CreateTranslation(0, -176)))
        {
            using var star = Ornament.Star(17);
            painter.Shape(star, Theme.Yellow, 4);
        }
    }

    private static Tone ToneOf(string kind) => kind switch
    {
        "Skill" => Theme.Yellow,
        "Story" => Theme.Red,
        "Enhance" => Theme.Lilac,
        "Start" => Theme.Mint,
        _ => Theme.Blue,
    };

    private static SKPath Outline(string kind) => kind switch
    {
        "Skill" => Ornament.Star(57, 5, 0.72f),
        "Story" => Ornament.Heart(50),
        "Enhance" => Ornament.Star(74, 8, 0.86f),
        _ => Curve.Closed("46,0 33,33 0,46 -33,33 -46,0 -33,-33 0,-46 33,-33"),
    };

    private static SKPath Flattened(SKPath outline, float size, float down)
    {
        var path = new SKPath(outline);
        path.Transform(SKMatrix.CreateScale(size, size * Flat).PostConcat(SKMatrix.CreateTranslation(0, down)));
        return path;
    }
}
