using System.Globalization;
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the home screen: its room, the things in it that the player can touch, the date on the blackboard, and speech bubbles.
/// </summary>
internal static class HomePictures
{
    private static readonly SKColor Chalk = SKColors.White.WithAlpha(235), YellowChalk = new(0xFF, 0xE9, 0x9E);

    public static IEnumerable<Picture> All =>
    [
        new("Tivane/Home/room.png", 1280, Backdrop.Height, canvas =>
        {
            canvas.Translate(0, -Backdrop.Top);
            new Room(canvas).Draw(isFurnished: false);
        })
        { Scale = 1 },
        Thing("shelf", SKRect.Create(30, 126, 280, 332), static furniture => furniture.Shelf()),
        Thing("board", SKRect.Create(962, 192, 278, 142), static furniture => furniture.Board()),
        Thing("present", SKRect.Create(-56, -72, 112, 122), static furniture => furniture.Present()),
        Thing("note_pc", SKRect.Create(-62, -44, 124, 88), static furniture => furniture.NotePC()),
        Thing("letter_box", SKRect.Create(-46, -76, 92, 152), static furniture => furniture.LetterBox()),
        .. Enumerable.Range(1, 12).Select(static month => Written($"month_{month}", 150, 30, CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month), Chalk)),
        .. Enumerable.Range(1, 31).Select(static day => Written($"day_{day}", 80, 58, $"{day}", Chalk)),
        .. Enum.GetNames<DayOfWeek>().Select(static day => Written($"week_{day}", 150, 26, day, YellowChalk)),
        .. Cast.All.Select(Balloon),
    ];

    /// <param name="name">File name without its extension.</param>
    /// <param name="box">Area of the thing in the coordinates of the room, or around 0,0 for things that are placed freely.</param>
    private static Picture Thing(string name, SKRect box, Action<Furniture> draw) => new($"Tivane/Home/{name}.png", box.Width, box.Height, canvas =>
    {
        canvas.Translate(-box.Left, -box.Top);
        draw(new(canvas));
    })
    { Atlas = Atlases.Home };

    private static Picture Written(string name, float width, float size, string word, SKColor color) =>
        new($"Tivane/Home/Date/{name}.png", width, size, canvas => new Lettering(canvas).Draw(word, width / 2, size * 0.78f, size * 0.82f, color, SKTextAlign.Center)) { Atlas = Atlases.Home, Reach = 4 };

    /// <summary>Returns the speech bubble of an idol. Its tail points to the lower left.</summary>
    private static Picture Balloon(Idol idol) => new($"Tivane/Home/Balloon/{idol.Id}.png", 300, 96, (canvas, box) =>
    {
        var (painter, surface, edge) = (new Painter(canvas), new Surface(canvas), Tone.Of(idol.Key).Base);
        surface.Shadow(box, 30, 4, 5, 46);
        surface.Round(box, 30, edge);
        using (var tail = Curve.Closed("18,66! 4,92 -22,106! 16,108 48,90!")) painter.Fill(tail, edge);
        surface.Round(Surface.Inset(box, 4), 26, SKColors.White, new(0xFF, 0xF8, 0xF4));
        using (var tail = Curve.Closed("24,70! 10,94 -9,102! 18,102 44,82!")) painter.Fill(tail, new(0xFF, 0xF8, 0xF4));
    })
    { Atlas = Atlases.Home, Reach = 26 };
}
