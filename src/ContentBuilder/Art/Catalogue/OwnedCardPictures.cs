using System.Numerics;
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Text;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of all cards in the server's table, in all sizes and both forms, and the marks that lie on cards in lists.</summary>
internal static class OwnedCardPictures
{
    private const string Table = "Card.txt";

    /// <summary>Width of each size of a card on the screen, in units.</summary>
    private const float LargeWidth = 400, FigureWidth = 600, MiddleWidth = 160, SmallWidth = 98;

    private static readonly (CardView View, string Path, float Width)[] views =
    [
        (CardView.Framed, "Large/{0}/card_01", LargeWidth), (CardView.Picture, "Large/{0}/card_02", LargeWidth), (CardView.Figure, "Large/{0}/card_03", FigureWidth),
        (CardView.Middle, "Middle/{0}/card_01", MiddleWidth), (CardView.Small, "Small/{0}/card_01", SmallWidth),
    ];

    public static IEnumerable<Picture> All =>
    [
        .. from card in Read() from view in views select Of(card.Scene, card.Rarity, view.View, string.Format(view.Path, card.Id), view.Width),
        new("Tivane/Common/Image/Frame/frame_middle_none.png", MiddleWidth, 200, EmptySlot) { Atlas = Atlases.Interface },
        // The back of a card. It is visible around the card, and in its place while the card is loading.
        Mark("back", MiddleWidth, 200, Back) with { Reach = 12 },
        Mark("chosen", MiddleWidth, 200, Chosen) with { Reach = 12, Border = new Vector4(40) },
        Band("leader", "CENTRE", Theme.Red),
        Band("edit", "IN A UNIT", Theme.Blue),
        Band("wait", "WAITING", Theme.Lilac),
        Mark("bonus", 58, 30, static (canvas, box) => Panel.BadgeSurface(canvas, box, Theme.Yellow)) with { Reach = 8 },
        // The background of an option in a row of options, here the selected one.
        Mark("on", 60, 54, static (canvas, box) =>
        {
            new Surface(canvas).Shadow(box, 18, 3, 4, 60);
            new Surface(canvas).Enamel(box, 18, Theme.Yellow, 0.5f);
        }) with { Reach = 14, Border = new Vector4(22) },
        Mark("off", 60, 54, static (canvas, box) => new Surface(canvas).Glass(box, 18, 250)) with { Reach = 14, Border = new Vector4(22) },
        // The star that shows whether a unit is the player's main unit.
        Mark("main_on", 36, 36, static (canvas, box) => Star(canvas, box, SKColors.White, Theme.Yellow.Line)),
        Mark("main_off", 36, 36, static (canvas, box) => Star(canvas, box, new(0xDD, 0xD4, 0xF4), new(0xB4, 0xA5, 0xDC))),
        Mark("seal", 40, 40, static (canvas, box) => new Surface(canvas).Glass(box, 20, 250)) with { Reach = 14 },
    ];

    private static Picture Of(Scene scene, Rarity rarity, CardView view, string path, float width)
    {
        var size = Card.Size(view);
        var scale = size.Width / width;
        return new($"Tivane/Card/{path}.png", width, size.Height / scale, (canvas, box) =>
        {
            canvas.ClipRect(box);
            canvas.Scale(1 / scale);
            new Card(scene, rarity).Draw(canvas, view);
        })
        // Small cards share one texture, because lists of players show many different ones. Cards of other sizes have the resolution for which they
        // are drawn.
        { Scale = view == CardView.Small ? 2 : scale, Atlas = view == CardView.Small ? Atlases.SmallCards : null };
    }

    /// <summary>
    /// Returns the scene that a card shows: card 100102 shows scene 12 (the second one of idol 1), its enhanced form 110102 shows scene 112. Null if
    /// <c>scenes.txt</c> has no such scene, and for a tenth card of an idol, whose scene number would belong to the next idol.
    /// </summary>
    internal static Scene? SceneOf(string id)
    {
        if (id.Length != 6 || !int.TryParse(id, out var number)) return null;
        var (form, idol, card) = (number / 10_000 % 10, number / 100 % 100, number % 100);
        return card > 9 ? null : Scenes.All.FirstOrDefault(scene => scene.Id == form * 100 + idol * 10 + card);
    }

    private static IEnumerable<(string Id, Scene Scene, Rarity Rarity)> Read()
    {
        foreach (var cell in ServerTable.Read(Table))
        {
            // Invalid rows are skipped here: the content builder checks the tables separately and reports them with their line.
            if (!Enum.TryParse<Rarity>(cell("Rarity"), out var rarity)) continue;
            foreach (var (id, form) in ((string, Rarity)[])[(cell("CardId"), rarity), (cell("EnhancedCardId"), rarity + 1)])
                if (SceneOf(id) is { } scene) yield return (id, scene, form);
        }
    }

    private static void EmptySlot(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Round(Surface.Inset(box, 2), 14, new SKColor(0xFF, 0xFF, 0xFF, 190), new SKColor(0xEC, 0xE6, 0xFB, 190));
        using (var dash = SKPathEffect.CreateDash([10, 8], 0))
        using (var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, Color = new(0xB9, 0xA9, 0xE4), PathEffect = dash })
            canvas.DrawRoundRect(Surface.Inset(box, 7), 11, 11, paint);
        var painter = new Painter(canvas);
        using var _ = painter.Space(SKMatrix.CreateTranslation(box.MidX, box.MidY - 14));
        using var star = Ornament.Star(34);
        painter.Fill(star, new SKColor(0xD9, 0xCE, 0xF6));
    }

    private static void Back(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        surface.Shadow(box, 14, 3, 4, 100);
        surface.Round(Surface.Inset(box, 1), 13, SKColors.White, new SKColor(0xE4, 0xDC, 0xFA));
        var painter = new Painter(canvas);
        using var _ = painter.Space(SKMatrix.CreateTranslation(box.MidX, box.MidY));
        using var star = Ornament.Star(30);
        painter.Fill(star, new SKColor(0xD5, 0xCA, 0xF4));
    }

    /// <summary>Draws a glowing edge around a card that is chosen.</summary>
    private static void Chosen(SKCanvas canvas, SKRect box)
    {
        var surface = new Surface(canvas);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4))
        using (var glow = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = Theme.Yellow.Base.WithAlpha(220), MaskFilter = soft })
            canvas.DrawRoundRect(box, 15, 15, glow);
        surface.Edge(box, 14, SKColors.White, 8);
        surface.Edge(box, 14, Theme.Yellow.Base, 4.5f);
    }

    private static void Star(SKCanvas canvas, SKRect box, SKColor fill, SKColor line)
    {
        var painter = new Painter(canvas) { Line = 2.4f };
        using var _ = painter.Space(SKMatrix.CreateTranslation(box.MidX, box.MidY + 1));
        using var star = Ornament.Star(15);
        painter.Outline(star, line);
        painter.Fill(star, fill);
    }

    private static Picture Band(string name, string words, Tone tone) => Mark("band_" + name, 132, 28, (canvas, box) =>
    {
        Panel.BadgeSurface(canvas, box, tone);
        new Lettering(canvas).Draw(words, box.MidX, box.MidY + 6, 16, SKColors.White, SKTextAlign.Center, Weight.ExtraBold, tone.Line, 3);
    }) with { Reach = 8 };

    private static Picture Mark(string name, float width, float height, Action<SKCanvas, SKRect> draw) =>
        new($"Tivane/Common/Image/Card/{name}.png", width, height, draw) { Atlas = Atlases.Interface };
}
