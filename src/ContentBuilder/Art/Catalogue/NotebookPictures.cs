/*
 * Lists the pictures of the laptop and of the radio's studio, with one atlas for the small parts
 * of each; the desk and the studio's background are large and stay outside them. OpenNotebook,
 * NotebookScreen and RadioStudio paint their own parts, while the lamp, the microphone and the
 * speech bubbles are painted here. These are built up in layers, a larger shape in the line colour
 * under a smaller one, so the order of the calls decides which edges stay visible.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Interface;
using Tivane.Art.Interface.Icons;
using Tivane.Art.Pictures;
using Tivane.Art.Scenery;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of the idols' laptop, which contains radio, jukebox and feed, and of the radio's studio.</summary>
internal static class NotebookPictures
{
    private const string NotePC = "Tivane/View/NotePC/Image", Radio = "Tivane/View/Radio/Image";
    private const string NotePCAtlas = NotePC + "/NotePC.atlas", RadioAtlas = Radio + "/Radio.atlas";

    public static IEnumerable<Picture> All =>
    [
        new($"{NotePC}/keys.png", OpenNotebook.Width, OpenNotebook.Depth, static canvas => new OpenNotebook(canvas).DrawKeys()) { Atlas = NotePCAtlas, Reach = 24 },
        new($"{NotePC}/lid.png", OpenNotebook.Width, OpenNotebook.Depth, static canvas => new OpenNotebook(canvas).DrawLid()) { Atlas = NotePCAtlas, Reach = 24 },
        new($"{NotePC}/screen.png", OpenNotebook.LidWidth, OpenNotebook.LidHeight, static canvas => new OpenNotebook(canvas).DrawScreen()) { Atlas = NotePCAtlas, Reach = 4 },
        new($"{NotePC}/desk.png", 1280, NotebookScreen.Desk, NotebookScreen.DrawDesk) { Scale = 1 },
        Program("radio", Theme.Red, IconKind.Radio), Program("jukebox", Theme.Blue, IconKind.Music), Program("feed", Theme.Yellow, IconKind.Camera),

        new($"{Radio}/studio.png", 1280, Backdrop.Height, static canvas =>
        {
            // RadioStudio draws in the coordinates of the backdrop, so the row at Backdrop.Top has
            // to move to the picture's upper edge.
            canvas.Translate(0, -Backdrop.Top);
            new RadioStudio(canvas).Draw();
        })
        { Scale = 1 },
        Lamp("lamp_off", Tone.Of("#8E7FB8")), Lamp("lamp_on", Theme.Red),
        new($"{Radio}/microphone.png", 190, 330, Microphone) { Atlas = RadioAtlas, Reach = 6 },
        .. Cast.All.Select(Bubble),
    ];

    private static Picture Program(string name, Tone tone, IconKind icon) =>
        new($"{NotePC}/{name}.png", NotebookScreen.Program, NotebookScreen.Program, canvas => NotebookScreen.DrawProgram(canvas, tone, icon)) { Atlas = NotePCAtlas, Reach = 16 };

    /// <summary>Returns the illuminated sign over the studio's door. Its text is in the scene file.</summary>
    private static Picture Lamp(string name, Tone tone) => new($"{Radio}/{name}.png", 300, 96, (canvas, box) =>
    {
        // The enamel is inset by 7 units, which leaves the dark casing visible as a rim. The lamps
        // that are on and off differ only in their tone, so one can replace the other without a
        // shift.
        var surface = new Surface(canvas);
        surface.Shadow(box, 26, 5, 8, 90);
        surface.Round(box, 26, new(0x3F, 0x2F, 0x80));
        surface.Enamel(Surface.Inset(box, 7), 20, tone, 4);
    })
    { Atlas = RadioAtlas, Reach = 18 };

    /// <summary>Draws a broad silver studio microphone with a mesh, on a stand.</summary>
    private static void Microphone(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas) { Line = 2.4f };
        var (silver, dark) = (Tone.Of("#DCE3F4").WithLine(new(0x6A, 0x68, 0x96)), new SKColor(0x8E, 0x92, 0xBE));
        using (var foot = Curve.Closed("26,322! 34,300 70,290 95,288 120,290 156,300 164,322!")) painter.Shape(foot, silver, 6, 2);
        // The upright rod comes before the curved holder, whose stroke then covers the rod's upper
        // end at y = 206.
        Rod("95,292 95,206", 12);
        Rod("12,84 14,150 40,196 95,208 150,196 176,150 178,84", 11);
        using (var head = Curve.Closed("32,40! 50,16 95,8 140,16 158,40! 162,92 156,148! 138,176 95,186 52,176 34,148! 28,92"))
        {
            painter.Shape(head, silver, 0);
            // Mesh, shade and light are clipped to the head, so the lines may run far beyond it.
            using (painter.Inside(head))
            {
                // Draws two sets of crossing diagonals, 15 units apart along x. Each line moves
                // 190 units sideways over its height of 190, so the loop starts at -170 to reach
                // the head's lower left corner; the last x is 190.
                for (var x = -170; x < 200; x += 15)
                {
                    painter.Stroke($"{x},0 {x + 190},190", 2.6f, dark, null, static _ => 1);
                    painter.Stroke($"{x},190 {x + 190},0", 2.6f, dark, null, static _ => 1);
                }
                painter.Crescent(head, -15, -9, dark.WithAlpha(150));
                painter.Glow(64, 46, 34, 30, SKColors.White.WithAlpha(220));
            }
            using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 11, Color = silver.Line };
            canvas.DrawPath(head, edge);
            (edge.StrokeWidth, edge.Color) = (6.5f, silver.Base);
            canvas.DrawPath(head, edge);
        }
        using (var band = Curve.Closed("22,84! 95,90 168,84! 168,112! 95,118 22,112!")) painter.Shape(band, silver, 5, 2);
        // The star is larger than the band is high, so it has to be drawn after it to lie on top.
        using (painter.Space(SKMatrix.CreateTranslation(95, 102)))
        {
            using var star = Ornament.Star(24);
            painter.Shape(star, Theme.Yellow, 4);
        }

        void Rod(Points way, float width)
        {
            // The wider stroke below leaves 2.5 units of line colour on each side of the rod.
            painter.Stroke(way, width + 5, silver.Line, null, static _ => 1);
            painter.Stroke(way, width, silver.Base, null, static _ => 1);
        }
    }

    /// <summary>Returns the speech bubble of an idol. Its tail points to her face on the left.</summary>
    private static Picture Bubble(Idol idol) => new($"{Radio}/Bubble/{idol.Id}.png", 120, 84, (canvas, box) =>
    {
        // The bubble is drawn in the idol's colour and then again in white, 4 units smaller, which
        // leaves a coloured edge. The tail ends at x = -18, outside the box, so Reach has to be
        // larger than that. Border has to keep the tail, between y = 22 and 46, out of the part
        // that stretches.
        var (painter, surface, edge) = (new Painter(canvas), new Surface(canvas), Tone.Of(idol.Key).Base);
        surface.Shadow(box, 26, 4, 5, 56);
        surface.Round(box, 26, edge);
        using (var tail = Curve.Closed("10,22! -4,26 -18,22! -8,38 10,46!")) painter.Fill(tail, edge);
        surface.Round(Surface.Inset(box, 4), 22, SKColors.White, new(0xFF, 0xF9, 0xF6));
        // This tail starts inside the white surface, at x = 12, and so paints over the coloured
        // edge that would otherwise separate it from the bubble.
        using (var tail = Curve.Closed("12,28! 0,30 -8,28! -2,36 12,41!")) painter.Fill(tail, SKColors.White);
    })
    { Atlas = RadioAtlas, Reach = 22, Border = new(40, 30, 30, 50) };
}
