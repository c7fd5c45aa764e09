using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the login bonuses: a background for each special login bonus, named by its id, the fields for the days, and the stamp.
/// </summary>
internal static class LoginBonusPictures
{
    private const float StampSize = 120;
    private const int DaysInRow = 7;

    public static IEnumerable<Picture> All =>
    [
        .. Calendars(),
        Day("day", SKColors.White, new(0xEF, 0xEA, 0xFC), Theme.Edge), Day("day_special", new(0xFF, 0xF6, 0xD2), new(0xFF, 0xD9, 0x80), Theme.Yellow.Base),
        new("Tivane/Home/stamp.png", StampSize, StampSize, Stamp) { Atlas = Atlases.Home },
    ];

    private static IEnumerable<Picture> Calendars()
    {
        var days = ServerTable.Read("LoginBonusDay.txt").CountBy(static day => day("LoginBonusId")).ToDictionary();
        foreach (var bonus in ServerTable.Read("LoginBonus.txt"))
            // Invalid rows are skipped here: the content builder checks the tables separately and reports them with their line.
            if (bonus("Type") == "Special" && Cast.All.FirstOrDefault(idol => $"{idol.Id}" == bonus("CharacterId")) is { } idol)
                yield return Calendar(bonus("LoginBonusId"), idol.Id, bonus("Title"), days.GetValueOrDefault(bonus("LoginBonusId")) > DaysInRow ? 2 : 1);
    }

    private static Picture Calendar(string id, int idol, string title, int rows) => new($"Tivane/Event/LoginBonus/{id}/Image/Background/background.png", 1280, Backdrop.Height, canvas =>
    {
        canvas.Translate(0, -Backdrop.Top);
        LoginCalendar.Draw(canvas, idol, title, rows);
    })
    { Scale = 1.5f };

    private static Picture Day(string name, SKColor top, SKColor bottom, SKColor edge) => new($"Tivane/Home/{name}.png", 64, 64, (canvas, box) =>
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 20, 3, 4, 50);
        surface.Round(box, 20, top, bottom);
        surface.Edge(Surface.Inset(box, 3), 17, edge, 2.5f);
    })
    { Atlas = Atlases.Home, Reach = 12, Border = new(24) };

    /// <summary>Draws the red stamp, a tick, that marks what is done or received.</summary>
    private static void Stamp(SKCanvas canvas)
    {
        canvas.Translate(StampSize / 2, StampSize / 2);
        var painter = new Painter(canvas);
        using var ink = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, Color = new(0xF2, 0x3F, 0x6C) };
        painter.Glow(0, 0, 66, 66, SKColors.White);
        foreach (var (radius, width) in ((float, float)[])[(52, 6), (43, 2.4f)])
        {
            ink.StrokeWidth = width;
            canvas.DrawCircle(0, 0, radius, ink);
        }
        (ink.StrokeWidth, ink.StrokeCap, ink.StrokeJoin) = (13, SKStrokeCap.Round, SKStrokeJoin.Round);
        using var tick = Curve.Open("-22,2! -7,18! 23,-17!");
        canvas.DrawPath(tick, ink);
    }
}
