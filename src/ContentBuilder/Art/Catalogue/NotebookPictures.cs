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
        var surface = new Surface(canvas);
        surface.Shadow(box, 26, 5, 8, 90);
        surface.Round(box, 26, new(0x3F, 0x2F, 0x80));
        surface.Enamel(Surface.Inset(box, 7), 20, tone, 4);
    })
    { Atlas = RadioAtlas, Reach = 18 };

    private static void Microphone(SKCanvas canvas, SKRect box)
    {
        var painter = new Painter(canvas) { Line = 2.4f };
        var (metal, grille) = (Tone.Of("#E9E2FA"), Theme.Red);
        using (var foot = Curve.Closed("30,322 40,296 95,288 150,296 160,322!")) painter.Shape(foot, metal, 6, 2);
        painter.Stroke("95,292 95,214", 15, metal.Line, null, _ => 1);
        painter.Stroke("95,292 95,214", 10, metal.Base, null, _ => 1);
        painter.Stroke("18,110 22,176 58,214 95,220 132,214 168,176 172,110", 15, metal.Line, null, _ => 1);
        painter.Stroke("18,110 22,176 58,214 95,220 132,214 168,176 172,110", 10, metal.Base, null, _ => 1);
        using (var head = Curve.Closed("95,8 142,28 150,74 150,134 140,178 95,196 50,178 40,134 40,74 48,28"))
        {
            painter.Shape(head, grille, 12, 4);
            using var _ = painter.Inside(head);
            for (var y = 34; y < 96; y += 15) painter.Stroke($"36,{y} 95,{y + 5} 154,{y}", 5, grille.Shade, null, static _ => 1);
        }
        painter.Stroke("39,112 95,118 151,112", 17, metal.Line, null, _ => 1);
        painter.Stroke("40,112 95,118 150,112", 12, metal.Base, null, _ => 1);
        using (painter.Space(SKMatrix.CreateTranslation(95, 152)))
        {
            using var star = Ornament.Star(20);
            painter.Shape(star, Theme.Yellow, 3);
        }
        painter.Glow(66, 44, 16, 24, SKColors.White.WithAlpha(180));
    }

    /// <summary>Returns the speech bubble of an idol. Its tail points to her face on the left.</summary>
    private static Picture Bubble(Idol idol) => new($"{Radio}/Bubble/{idol.Id}.png", 120, 84, (canvas, box) =>
    {
        var (painter, surface, edge) = (new Painter(canvas), new Surface(canvas), Tone.Of(idol.Key).Base);
        surface.Shadow(box, 26, 4, 5, 56);
        surface.Round(box, 26, edge);
        using (var tail = Curve.Closed("10,22! -4,26 -18,22! -8,38 10,46!")) painter.Fill(tail, edge);
        surface.Round(Surface.Inset(box, 4), 22, SKColors.White, new(0xFF, 0xF9, 0xF6));
        using (var tail = Curve.Closed("12,28! 0,30 -8,28! -2,36 12,41!")) painter.Fill(tail, SKColors.White);
    })
    { Atlas = RadioAtlas, Reach = 22, Border = new(40, 30, 30, 50) };
}
