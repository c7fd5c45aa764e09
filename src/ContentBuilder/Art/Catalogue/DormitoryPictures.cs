using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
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
        new("Tivane/Dormitory/locked.png", Width, Height, Shutter) { Atlas = Atlases.Home },
        new("Tivane/Dormitory/picked.png", Width, Height, static (canvas, box) =>
        {
            var surface = new Surface(canvas);
            surface.Edge(box, 6, SKColors.White, 12);
            surface.Edge(box, 6, Theme.Yellow.Base, 7);
        })
        { Atlas = Atlases.Home, Reach = 8 },
    ];

    /// <summary>Draws the closed shutter of a room in which no idol lives yet.</summary>
    private static void Shutter(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas) { Line = 1.6f };
        Sky.Fill(canvas, box, new(0xDC, 0xD3, 0xF4), new(0xEE, 0xE8, 0xFB));
        for (var y = 14f; y < Height; y += 14) painter.Stroke($"0,{y} {Width},{y}", 2, new(0xC4, 0xB8, 0xE6), null, static _ => 1);
        new Surface(canvas).Glass(SKRect.Create(Width / 2 - 34, Height / 2 - 34, 68, 68), 34);
        Icon.Draw(canvas, IconKind.Lock, Width / 2, Height / 2 - 1, 0.9f);
    }
}
