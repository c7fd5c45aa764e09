using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Pictures;

/// <summary>Draws the light effects that are shown when a card gets its enhanced form.</summary>
internal static class EnhancementLight
{
    /// <summary>
    /// Draws cracks from the edge of a card inwards, which never cover the idol's face. Each of the three stages adds other cracks.
    /// </summary>
    public static void DrawCracks(SKCanvas canvas, SKRect box, int stage)
    {
        Points[] cracks = stage switch
        {
            1 => ["0,470 46,452 70,474 118,440 150,452", "400,96 362,120 346,104 310,150"],
            2 => ["0,120 38,138 52,118 92,168", "400,430 352,446 330,420 278,466 246,452", "120,600 132,556 112,536 150,490", "70,474 80,520 66,548"],
            _ => ["400,280 364,292 350,270 318,300", "0,300 30,312 44,290 78,322", "290,600 276,552 300,528 262,480", "200,0 212,36 194,52 206,84", "60,0 74,40 58,66", "330,0 318,34 336,58", "352,446 366,490 350,530"],
        };
        using var halo = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        foreach (var crack in cracks)
        {
            using var line = new SKPathBuilder();
            var corners = Curve.Parse(crack);
            line.MoveTo(corners[0].At);
            foreach (var corner in corners.Skip(1)) line.LineTo(corner.At);
            using var path = line.Detach();
            foreach (var (width, color, blur) in ((float, SKColor, SKMaskFilter?)[])[(22, new(0xFF, 0xC8, 0x4A, 190), halo), (9, new(0xFF, 0xF0, 0xB4), null), (4, SKColors.White, null)])
            {
                using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round, StrokeWidth = width, Color = color, MaskFilter = blur };
                canvas.DrawPath(path, paint);
            }
        }
    }
}
