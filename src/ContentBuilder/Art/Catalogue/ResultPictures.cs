using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Live;

namespace Tivane.Art.Catalogue;

/// <summary>Words for what a live has brought, and the names of events.</summary>
internal static class ResultPictures
{
    public static IEnumerable<Picture> All =>
    [
        Word("Result/clear", 470, 90, "LIVE CLEAR!", 72), Word("Result/combo", 150, 42, "COMBO", 34),
        Word("Boost/TwoBoost", 76, 52, "×2", 46), Word("Boost/ThreeBoost", 76, 52, "×3", 46),
        Logo("800000001", "LANTERNS FOR", "THE LAST TRAM"),
    ];

    private static Picture Word(string name, float width, float height, string word, float size) => new($"Tivane/View/LiveSelect/{name}.png", width, height, canvas =>
    {
        canvas.Translate(width / 2, height / 2);
        Judgement.Shout(canvas, word, size);
    })
    { Atlas = Atlases.Songs, Reach = 24 };

    private static Picture Logo(string eventId, string above, string below) => new($"Tivane/Event/Events/{eventId}/icon_event_logo.png", 360, 120, canvas =>
    {
        foreach (var (x, y, size, turn) in ((float, float, float, float)[])[(34, 92, 24, -12), (324, 88, 30, 14), (292, 108, 12, 0)])
        {
            using var at = new Painter(canvas).Space(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(x, y)));
            using var star = Ornament.Star(size);
            new Painter(canvas) { Line = 2.6f }.Shape(star, Interface.Theme.Yellow, size * 0.2f);
        }
        canvas.Translate(180, 36);
        Judgement.Shout(canvas, above, 48);
        canvas.Translate(0, 50);
        Judgement.Shout(canvas, below, 44);
    })
    { Reach = 16 };
}
