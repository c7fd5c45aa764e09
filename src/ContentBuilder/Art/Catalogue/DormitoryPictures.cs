/*
 * Lists the dormitory's pictures together with functions that draw them when called. The garden,
 * the house and the furnished rooms are left to other classes, after the canvas has been moved or
 * scaled to fit. The empty room is drawn here from fixed coordinates, back to front: wall, floor,
 * sign, boxes, plant. It shares its size with the furnished rooms and the picked frame.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of the dormitory where the idols live: its garden, the house and the rooms.</summary>
internal static class DormitoryPictures
{
    private const float Width = 262, Height = 176;

    public static IEnumerable<Picture> All =>
    [
        .. Enum.GetValues<DollHouse.Hour>().Select(static hour => new Picture($"Tivane/Dormitory/{$"{hour}".ToLowerInvariant()}.png", 1280, Backdrop.Height, canvas =>
        {
            // The garden has the coordinates of a backdrop, whose upper edge is at Backdrop.Top;
            // this moves that edge to 0.
            canvas.Translate(0, -Backdrop.Top);
            new DollHouse(canvas).Garden(hour);
        })
        { Scale = 1 }),
        new("Tivane/Dormitory/house.png", 850, 700, static canvas => new DollHouse(canvas).Front()),
        .. Cast.All.Select(static idol => new Picture($"Tivane/Dormitory/Room/{idol.Id}.png", Width, Height, canvas =>
        {
            canvas.Scale(Width / IdolRoom.Width);
            new IdolRoom(canvas, idol).Draw();
        })
        { Scale = 4 }),
        new("Tivane/Dormitory/locked.png", Width, Height, EmptyRoom) { Atlas = Atlases.Home },
        new("Tivane/Dormitory/picked.png", Width, Height, static (canvas, box) =>
        {
            // The wider white line comes first and stays visible beside the yellow one; in reverse
            // order it would cover it.
            var surface = new Surface(canvas);
            surface.Edge(box, 6, SKColors.White, 12);
            surface.Edge(box, 6, Theme.Yellow.Base, 7);
        })
        { Atlas = Atlases.Home, Reach = 8 },
    ];

    /// <summary>Draws a room into which an idol will move later: a sign on the wall, and boxes on the floor.</summary>
    private static void EmptyRoom(SKCanvas canvas, SKRect box)
    {
        const float Floor = 112;
        var painter = new Painter(canvas) { Line = 1.4f };
        canvas.ClipRect(box);
        Sky.Fill(canvas, new(0, 0, Width, Floor), new(0xE9, 0xE3, 0xFA), new(0xF6, 0xF2, 0xFF));
        // Twelve dots in each of five rows, with every second row shifted by half a step: dot 13
        // is in column 1 of row 1, at 12 + 22 + 11 = 45 and 10 + 21 = 31. The last dot of a
        // shifted row is centred at 265, beyond the width of 262, where the clip cuts it.
        for (var i = 0; i < 60; i++) painter.Glow(12 + i % 12 * 22 + i / 12 % 2 * 11, 10 + i / 12 * 21, 3, 3, SKColors.White);
        Sky.Fill(canvas, new(0, Floor, Width, Height), new(0xF6, 0xD2, 0xAE), new(0xFF, 0xE8, 0xCF));
        painter.Stroke($"0,{Floor - 3} {Width},{Floor - 3}", 6, SKColors.White, null, static _ => 1);
        // Both cords start above the middle of the sign and end at its upper edge, y = 26. They
        // precede the sign, which therefore covers their ends.
        painter.Stroke("131,10 90,26", 2, new(0xB9, 0xA4, 0xD8), null, static _ => 1);
        painter.Stroke("131,10 172,26", 2, new(0xB9, 0xA4, 0xD8), null, static _ => 1);
        var surface = new Surface(canvas);
        surface.Shadow(new(64, 26, 198, 62), 12, 2, 3, 60);
        surface.Round(new(64, 26, 198, 62), 12, SKColors.White, new(0xFF, 0xF4, 0xDC));
        surface.Edge(new(67, 29, 195, 59), 9, Theme.Yellow.Base, 2);
        new Lettering(canvas).Draw("Coming soon!", 131, 49.5f, 16, Theme.Ink, SKTextAlign.Center, Weight.ExtraBold);
        // The second box stands on the first, whose front begins at 152 - 46 = 106. It must come
        // later, because its front overlaps the lid below.
        foreach (var (x, y, width, height, tape) in ((float, float, float, float, Tone)[])[(58, 152, 62, 46, Theme.Mint), (66, 106, 44, 30, Theme.Red), (126, 158, 50, 36, Theme.Blue)]) Carton(painter, x, y, width, height, tape);
        // Scaling precedes moving, so the plant's origin lands exactly at (214, 150). This space
        // lasts until the method ends; whatever is added below would be shrunk too.
        using var at = painter.Space(SKMatrix.CreateScale(0.4f, 0.4f).PostConcat(SKMatrix.CreateTranslation(214, 150)));
        new Furniture(canvas).Plant(0, 0);
    }

    /// <summary>Draws a closed cardboard box with coloured tape and a heart. Its lower left corner lies at the given position.</summary>
    private static void Carton(Painter painter, float x, float y, float width, float height, Tone tape)
    {
        painter.Glow(x + width / 2, y, width * 0.62f, 6, new(0xB0, 0x7C, 0x70, 120));
        using (var front = Curve.Closed($"{x},{y - height}! {x + width},{y - height}! {x + width},{y}! {x},{y}!")) painter.Shape(front, Tone.Distant("#F0C495"), 4);
        // The lid adds 8 units above the given height, and juts out by 2 on both sides.
        using (var lid = Curve.Closed($"{x - 2},{y - height}! {x + 5},{y - height - 8}! {x + width - 5},{y - height - 8}! {x + width + 2},{y - height}!")) painter.Shape(lid, Tone.Distant("#FBDDB4"), 0);
        painter.Stroke($"{x + width / 2},{y - height - 8} {x + width / 2},{y - height + 9}", 8, tape.Base, null, static _ => 1);
        using var place = painter.Space(SKMatrix.CreateTranslation(x + width / 2, y - height * 0.36f));
        using var heart = Ornament.Heart(height * 0.17f);
        painter.Fill(heart, tape.Base);
    }
}
