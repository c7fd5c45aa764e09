/*
 * Gives every place of a story a number and a function that paints it, and gives the place classes
 * their common drawing tools. A caller looks up a number in All and passes a canvas; the entry
 * then builds a place and calls Draw, enlarges the background of a card through Wide, or wraps
 * either of these in NightSky.Over for a night version. Derived classes implement Draw and build
 * their pictures from Shape, Box and Boards, which draw on the canvas they were constructed with.
 */
using SkiaSharp;
using Tivane.Art.Cards.Places;
using Tivane.Art.Drawing;
using Tivane.Art.Live;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>
/// Base class of the places where stories happen. They have the size of all backgrounds (<see cref="Backdrop"/>). Some places also exist at night:
/// 101 is place 1 at night.
/// </summary>
public abstract class StoryPlace(SKCanvas canvas)
{
    /// <summary>
    /// Added to the number of a place to get its night version. Night + 13 has no partner 13 by
    /// day: it is the hall of Night + 5 without chairs.
    /// </summary>
    public const int Night = 100;

    private static readonly SKColor pink = new(0xFF, 0xA9, 0xBF);

    protected readonly SKCanvas canvas = canvas;
    /// <summary>
    /// Draws on the same canvas as the field above, so direct calls and painter calls cover each
    /// other in the order they are made. Code that changes Line has to set it back to 2 for the
    /// shapes that follow.
    /// </summary>
    protected readonly Painter painter = new(canvas) { Line = 2 };

    /// <summary>
    /// Nothing is painted until an entry is called, and each call builds a new place. Numbers
    /// needn't be contiguous, but a repeated one would silently replace the earlier entry. Night
    /// entries list their lights by hand, in the coordinates of the finished picture: in Night + 1,
    /// the 26 small lights run from x = 800 to 1265, at heights between 306 and 342.
    /// </summary>
    public static readonly IReadOnlyDictionary<int, Action<SKCanvas>> All = new Dictionary<int, Action<SKCanvas>>
    {
        [1] = static canvas => new Seaside(canvas).Draw(),
        [2] = static canvas => new Room(canvas).Draw(),
        [3] = static canvas =>
        {
            Stage.Draw(canvas, 1);
            StageFloor.Draw(canvas, 1);
        },
        [4] = static canvas => new SportsField(canvas).Draw(),
        [5] = static canvas => new Hall(canvas).Draw(),
        [6] = static canvas => new PracticeRoom(canvas).Draw(),
        [7] = static canvas => new Backstage(canvas).Draw(),
        [8] = static canvas => new Street(canvas).Draw(),
        [9] = static canvas => Wide(canvas, PlaceKind.Shore, -860),
        [10] = static canvas => new CoffeeHouse(canvas).Draw(),
        [11] = static canvas => Wide(canvas, PlaceKind.Rooftop, -800),
        [12] = static canvas => new Park(canvas).Draw(),
        // Backgrounds of cards, for the stories that belong to these cards.
        [14] = static canvas => Wide(canvas, PlaceKind.Wisteria, -20),
        [15] = static canvas => Wide(canvas, PlaceKind.Palace, -100),
        [16] = static canvas => Wide(canvas, PlaceKind.Library, -60),
        [17] = static canvas => Wide(canvas, PlaceKind.Carnival, -180),
        [18] = static canvas => Wide(canvas, PlaceKind.Clouds, -80),
        [19] = static canvas => Wide(canvas, PlaceKind.Train, -140),
        [Night + 1] = static canvas => NightSky.Over(canvas, static day => new Seaside(day).Draw(), 372, (150, 90), [(755, 300, 60), .. Enumerable.Range(0, 26).Select(static i => (800f + i * 18.6f, 342f - i % 5 * 9, 8f))]),
        [Night + 5] = static canvas => NightSky.Over(canvas, static day => new Hall(day) { HasLamp = true }.Draw(), 0, null, [(640, 178, 250)]),
        [Night + 13] = static canvas => NightSky.Over(canvas, static day => new Hall(day) { Chairs = 0, HasLamp = true }.Draw(), 0, null, [(640, 178, 250)]),
        [Night + 8] = Street.DrawAtNight,
        [Night + 11] = static canvas => NightSky.Over(canvas, static day => Wide(day, PlaceKind.Rooftop, -800), 420, (960, 70), [.. Enumerable.Range(0, 34).Select(static i => (18f + i * 37, 290f + i * 71 % 140, 12f))]),
        [Night + 19] = static canvas => NightSky.Over(canvas, static day => Wide(day, static card => new Train(card, pink) { IsNight = true }, -140), 0, null, [(192, -60, 150), (640, -60, 150), (1088, -60, 150)]),
    };

    public abstract void Draw();

    /// <summary>
    /// The map, if given, moves the points before the curve is made, so a caller can describe a
    /// shape in its own units, as the houses of Street do.
    /// </summary>
    protected void Shape(Points points, string color, float shade = 5, Func<SKPoint, SKPoint>? map = null)
    {
        using var shape = Curve.Closed(points, map);
        painter.Shape(shape, Tone.Distant(color), shade);
    }

    protected void Box(float x, float y, float width, float height, string color, float shade = 4) =>
        Shape($"{x},{y}! {x + width},{y}! {x + width},{y + height}! {x},{y + height}!", color, shade);

    /// <summary>Draws a floor of boards that run away from the viewer.</summary>
    protected void Boards(float from, string far, string near, string joint)
    {
        Sky.Fill(canvas, new(0, from, 1280, Backdrop.Bottom), SKColor.Parse(far), SKColor.Parse(near));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse(joint).WithAlpha(150), StrokeWidth = 2 };
        // The joints spread from the middle, x = 640, by 0.42 at the far edge and 1.3 at the near
        // one. A joint with x = 720 runs from 640 + 80 * 0.42 = 673.6 to 640 + 80 * 1.3 = 744.
        for (var x = -2400; x < 3700; x += 130) canvas.DrawLine(640 + (x - 640) * 0.42f, from, 640 + (x - 640) * 1.3f, Backdrop.Bottom, paint);
        var random = new Random(7);
        for (var i = 0; i < 46; i++)
        {
            var depth = random.NextSingle();
            // Squaring crowds the short joints towards the far edge, as perspective does: a depth
            // of 0.5 lies just a quarter of the way down.
            var y = from + depth * depth * (Backdrop.Bottom - from);
            // Grows from 0.42 at the far edge to 1.3 at the near one, the same factors as for the
            // long joints.
            var scale = 0.42f + 0.88f * (y - from) / (Backdrop.Bottom - from);
            var x = 640 + (random.Next(-9, 9) * 130 + 20) * scale;
            canvas.DrawLine(x, y, x + 130 * scale, y, paint);
        }
    }

    /// <summary>
    /// Draws the background of a card as the place of a story. Cards are upright, so it is drawn twice as large to fill the width, and slightly
    /// blurred.
    /// </summary>
    internal static void Wide(SKCanvas canvas, PlaceKind place, float top) => Wide(canvas, card => Place.Of(place, card, pink), top);

    private static void Wide(SKCanvas canvas, Func<SKCanvas, Place> place, float top)
    {
        using var surface = SKSurface.Create(new SKImageInfo(1280, (int)Backdrop.Height));
        surface.Canvas.Translate(0, top);
        // Comes after the shift, so a point (x, y) of the card lands at (2x, 2y + top), and top
        // counts in pixels of the backdrop. With -860, the picture starts at y = 430 of the card
        // and shows its x from 0 to 640.
        surface.Canvas.Scale(2);
        place(surface.Canvas).Draw();
        using var image = surface.Snapshot();
        using var soft = SKImageFilter.CreateBlur(1.6f, 1.6f);
        using var paint = new SKPaint { ImageFilter = soft };
        // The blurred picture is transparent near its edges. The sharp picture below it fills them.
        canvas.DrawImage(image, 0, Backdrop.Top, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.DrawImage(image, 0, Backdrop.Top, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
