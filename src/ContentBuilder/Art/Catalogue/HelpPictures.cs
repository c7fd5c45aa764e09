/*
 * Builds the tutorial's help pages and the two markers that point at a button. Page descriptions
 * in All go through Note or the Page overload with a light area; both wrap their drawing in a
 * delegate and hand it to the shorter Page overload, which only completes the path. Card then does
 * the common work: it clips to rounded corners, runs the delegate, undoes its transforms and puts
 * the text on top. Card is also open to other callers that want a captioned picture. Screens are
 * drawn in units of 1280 by 720, captions in page units of 746 by 420.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;
using Tivane.Art.Pictures;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of the help pages. Each has one or two sentences. Most show a screen that is darkened except for the part that the page explains.
/// </summary>
internal static class HelpPictures
{
    /// <summary>Size of the pages. They have the proportions of a screen, so that a page can show a complete one.</summary>
    public const float Width = 746, Height = 420;

    /// <summary>
    /// Radius of the rounded page corners, in page units. Card clips with it before anything is
    /// drawn, so the screen, the darkening and the caption are all cut by it.
    /// </summary>
    private const float Corner = 26;

    /// <summary>
    /// With an alpha of 150 out of 255, about 41% of the screen's own colour still shows through,
    /// so the darkened part stays recognisable.
    /// </summary>
    private static readonly SKColor Night = new(0x1B, 0x12, 0x4E, 150);

    /// <summary>
    /// Rectangles are in screen units and isBelow is set by hand, so check both when a screen's
    /// layout changes. Example: the light of Home/1 starts at y 250, which is about 146 on the
    /// page, clear of an upper caption that ends at 104. Large areas such as that of LiveSelect/1
    /// still run under the caption.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        Page("Home/1", HomeScreen.Draw, SKRect.Create(366, 250, 660, 340), isBelow: false, "Your idols live here.", "Say hello: they have a lot to tell you!"),
        Page("Home/2", HomeScreen.Draw, SKRect.Create(556, 574, 168, 142), isBelow: false, "The star takes you to the stage.", "Pick a song, and off you go!"),
        Page("Home/3", HomeScreen.Draw, SKRect.Create(1058, 78, 124, 94), isBelow: true, "New here? First Steps shows you around.", "Fill the card, and a new song is yours!"),
        Note("Live/1", NoteKind.Tap, "Notes come down four lanes.", "Tap them as they meet their rings!"),
        Note("Live/2", NoteKind.Long, "Hold a long note as long as it lasts,", "and let go when its arrow arrives."),
        Note("Live/3", NoteKind.Clap, "The audience claps along here.", "Your finger simply taps."),
        Note("Live/4", NoteKind.Glissando, "Arrows run from lane to lane.", "Tap them one after the other!"),
        Page("LiveSelect/1", Songs, SKRect.Create(24, 90, 752, 536), isBelow: true, "Drag through the songs to hear them.", "Hold a cover to see who made it!"),
        Page("LiveSelect/2", Songs, SKRect.Create(818, 162, 416, 120), isBelow: true, "Taking it easy, or feeling brave?", "Harder songs take more stamina."),
        Page("LiveSelect/3", Songs, SKRect.Create(818, 484, 416, 76), isBelow: false, "See how the others did,", "and what you can earn!"),
        Page("IdolMenu/1", static canvas => new CardScreens(canvas).DrawMenu(), SKRect.Create(706, 142, 528, 368), isBelow: true, "Everything about your idols is here:", "their units, their cards, and more."),
        Page("IdolMenu/2", static canvas => new CardScreens(canvas).DrawMenu(), SKRect.Create(706, 496, 528, 132), isBelow: false, "Your favourite welcomes you here.", "Tap the heart to choose somebody else!"),
        Page("IdolCardList/1", static canvas => new CardScreens(canvas).DrawList(), SKRect.Create(14, 142, 1252, 494), isBelow: true, "These are all your cards.", "Tap one to see it up close!"),
        Page("IdolCardList/2", static canvas => new CardScreens(canvas).DrawList(), SKRect.Create(680, 74, 580, 76), isBelow: true, "Looking for somebody?", "Filter and sort your cards here."),
        Page("IdolCardList/3", static canvas => new CardScreens(canvas).DrawList(), SKRect.Create(726, 636, 538, 80), isBelow: false, "Is the list full? Let some cards wait,", "or trade them in for medals."),
        Page("IdolDeckEdit/1", static canvas => new CardScreens(canvas).DrawUnit(), SKRect.Create(96, 344, 1088, 224), isBelow: false, "Up to six go on stage together.", "Tap a place to choose who joins!"),
        Page("IdolDeckEdit/2", static canvas => new CardScreens(canvas).DrawUnit(), SKRect.Create(958, 576, 290, 136), isBelow: false, "The centre helps all the others.", "In a hurry? Let Best Cards choose!"),
        Page("IdolDeckEdit/3", static canvas => new CardScreens(canvas).DrawUnit(), SKRect.Create(14, 78, 1252, 80), isBelow: true, "Give your units names,", "and choose one as your main unit."),
        Page("IdolFavorite/1", static canvas => new CardScreens(canvas).DrawFavourites(), SKRect.Create(14, 84, 1252, 470), isBelow: true, "Who do you like best?", "Choose the idol who greets you at home!"),
        Page("IdolTraining/1", static canvas => new TrainingScreen(canvas).Draw(), SKRect.Create(404, 262, 860, 330), isBelow: false, "Tap a stone, and she runs there.", "Every stone on her way makes her better!"),
        Page("IdolTraining/2", static canvas => new TrainingScreen(canvas).Draw(), SKRect.Create(24, 384, 360, 312), isBelow: false, "Songs bring notebooks and gold.", "In a hurry? Stars will do, too!"),
        Page("IdolTraining/3", static canvas => new TrainingScreen(canvas).Draw(), SKRect.Create(884, 360, 196, 150), isBelow: false, "The crown gives her a second form.", "All it takes is copies of her card."),
        Page("ScenarioSelect/1", static canvas => new CardScreens(canvas).DrawStories(), SKRect.Create(706, 142, 528, 368), isBelow: true, "Read on in the main story,", "or see what the idols do between songs!"),
        Page("ScenarioSelect/2", static canvas => new CardScreens(canvas).DrawChapters(), SKRect.Create(672, 276, 536, 360), isBelow: false, "Some stories are still locked.", "Tap one to see how it opens!"),
        Page("Offer/1", OfferScreen.Draw, SKRect.Create(122, 168, 1036, 236), isBelow: true, "Every letter is an invitation.", "Every two hours, another one arrives."),
        Page("Offer/2", OfferScreen.Draw, SKRect.Create(132, 402, 1016, 232), isBelow: false, "Choose which two take part.", "Every pair has a story of its own to tell!"),
        Page("NotePC/1", NotebookScreen.Draw, SKRect.Create(556, 198, 168, 228), isBelow: true, "Every song that you can sing is here.", "Choose one, and listen as long as you like!"),
        Page("NotePC/2", NotebookScreen.Draw, SKRect.Create(344, 198, 168, 228), isBelow: true, "There is a new show every Monday.", "Write to us, and your letter may be read!"),
        Page("NotePC/3", NotebookScreen.Draw, SKRect.Create(768, 198, 168, 228), isBelow: true, "What do idols do all day?", "Have a look, and leave them a heart!"),
        // The frame around a button that the tutorial asks the player to touch, and the arrow above it.
        new("Tivane/View/Tutorial/Image/guide_frame.png", 96, 96, static (canvas, box) =>
        {
            var surface = new Surface(canvas);
            // The wide white line has to come first: the narrower yellow one covers its middle and
            // leaves white showing beside it.
            surface.Edge(box, 34, SKColors.White, 9);
            surface.Edge(box, 34, Theme.Yellow.Base, 5);
        })
        { Reach = 8, Border = new(40, 40, 40, 40) },
        new("Tivane/View/Tutorial/Image/guide_arrow.png", 72, 72, Arrow) { Reach = 8 },
    ];

    private static void Arrow(SKCanvas canvas)
    {
        // The tip is at 36,68, so the arrow points down from the middle of its 72 units of width.
        using var arrow = Curve.Closed("24,4! 48,4! 48,32! 68,32! 36,68! 4,32! 24,32!");
        // Strokes are centred on the path, so half of each lies outside: 6.5 units of dark yellow,
        // then 4 of white over it. This leaves a white rim with a 2.5 unit outline. The widest
        // must be drawn first, or it would cover the other.
        foreach (var (width, color) in ((float, SKColor)[])[(13, Theme.Yellow.Line), (8, SKColors.White)])
        {
            // Round joins keep the rim equally wide around the corners, where mitred ones would
            // stick out as spikes.
            using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, Color = color };
            canvas.DrawPath(arrow, rim);
        }
        // The fill comes last to cover the inner halves of both strokes.
        new Painter(canvas).Fill(arrow, Theme.Yellow.Light, Theme.Yellow.Base);
    }

    /// <summary>
    /// SongScreen takes the canvas in its constructor, so this wrapper gives the three LiveSelect
    /// pages a delegate that creates a new screen for each drawing.
    /// </summary>
    private static void Songs(SKCanvas canvas) => new SongScreen(canvas).Draw();

    /// <summary>Returns the help page that shows how to play one kind of note.</summary>
    private static Picture Note(string name, NoteKind kind, params string[] words) => Page(name, canvas =>
    {
        // Only the width is fitted, and the same factor applies to the height. The translation
        // after it is therefore in the lesson's units and brings the view's upper left corner to
        // 0,0.
        canvas.Scale(Width / NoteLesson.View.Width);
        canvas.Translate(-NoteLesson.View.Left, -NoteLesson.View.Top);
        new NoteLesson(canvas).Draw(kind);
    }, isBelow: false, words);

    /// <param name="name">Folder and number of the page.</param>
    /// <param name="screen">Draws a screen of 1280 by 720.</param>
    /// <param name="light">The area of the screen that stays bright.</param>
    /// <param name="isBelow">Whether the text is at the lower edge of the page instead of the upper one.</param>
    /// <param name="words">The text, line by line.</param>
    private static Picture Page(string name, Action<SKCanvas> screen, SKRect light, bool isBelow, params string[] words) => Page(name, canvas =>
    {
        // The factors are 746/1280 = 0.5828 and 420/720 = 0.5833. They differ by less than 0.1%,
        // so the screen fills the page without visible distortion.
        canvas.Scale(Width / 1280, Height / 720);
        screen(canvas);
        // This has to run while the scale is still in effect, because the light area is given in
        // screen units, and after the screen, which would otherwise paint over it.
        Darken(canvas, light);
    }, isBelow, words);

    private static Picture Page(string name, Action<SKCanvas> draw, bool isBelow, string[] words) => Card($"Tivane/View/Tutorial/{name}.png", draw, isBelow, words);

    /// <summary>Returns any picture with a text that explains it.</summary>
    public static Picture Card(string path, Action<SKCanvas> draw, bool isBelow, params string[] words) => new(path, Width, Height, canvas =>
    {
        using var frame = new SKRoundRect(new(0, 0, Width, Height), Corner, Corner);
        canvas.ClipRoundRect(frame, SKClipOperation.Intersect, true);
        // The saved state includes the clip but not the transforms that draw adds. Restoring it
        // puts the caption back into page units while the corners stay rounded. A draw delegate
        // must balance its own saves, or Restore would undo the wrong one.
        canvas.Save();
        draw(canvas);
        canvas.Restore();
        // The caption is 84 high, so a top of 420 - 104 = 316 leaves 20 units below it, the same
        // margin as at the upper edge.
        Say(canvas, isBelow ? Height - 104 : 20, words);
    })
    { Scale = 1.5f };

    private static void Darken(SKCanvas canvas, SKRect light)
    {
        using var hole = new SKRoundRect(light, 34, 34);
        canvas.Save();
        // Difference keeps everything outside the hole, so the colour drawn next leaves the light
        // area untouched.
        canvas.ClipRoundRect(hole, SKClipOperation.Difference, true);
        canvas.DrawColor(Night, SKBlendMode.SrcOver);
        canvas.Restore();
        // The edge is drawn after Restore, because the clip would cut off whatever part of it lies
        // inside the hole. Its radius must equal that of the hole to follow the darkness.
        new Surface(canvas).Edge(light, 34, Theme.Yellow.Base, 8);
    }

    private static void Say(SKCanvas canvas, float top, string[] words)
    {
        // The widest line sets the width, with 32 units to spare on both sides. Nothing wraps: a
        // line wider than 682 makes the box wider than the page. At least one line is needed,
        // since Max throws on an empty array.
        var width = words.Max(static line => Lettering.Measure(line, 22)) + 64;
        var box = SKRect.Create((Width - width) / 2, top, width, 84);
        new Surface(canvas).Glass(box, 26, 250);
        var text = new Lettering(canvas);
        // Baselines lie 35 and 66 units below the top, which suits two lines in a box of 84. A
        // third would land at 97, outside it. The size of 22 must match the one measured above.
        for (var i = 0; i < words.Length; i++) text.Draw(words[i], Width / 2, top + 35 + i * 31, 22, Theme.Ink, SKTextAlign.Center);
    }
}
