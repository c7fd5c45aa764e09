/*
 * Makes square pictures of objects and symbols, drawn around an origin that Thing moves to the
 * middle. Held turns and shrinks a prop of the large figures, whereas symbols end in Mark, which
 * adds the white edge and disposes of the path it gets. Letter first turns a character into such a
 * path. The part of a name before the slash chooses both folder and atlas.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Idols;
using Tivane.Art.Idols.Body;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures that the game attaches to the small figures: objects in their hands, and symbols for their feelings.</summary>
internal static class MiniCharacterThings
{
    private const float Size = 96;

    public static IEnumerable<Picture> All =>
    [
        Thing("Item/microphone", painter => Held(painter, Prop.Microphone)),
        Thing("Item/ice_cream", painter => Held(painter, Prop.IceCream)),
        Thing("Emotion/heart", painter => Mark(painter, Ornament.Heart(30), Theme.Red)),
        Thing("Emotion/surprise", painter => Letter(painter, "!", Theme.Yellow)),
        Thing("Emotion/question", painter => Letter(painter, "?", Theme.Blue)),
        Thing("Emotion/note", painter => Mark(painter, Curve.Closed("-6,-34! 26,-26! 26,-10! 4,-16! 4,20 -4,31 -18,33 -27,25 -25,13 -14,7 -6,9!"), Theme.Mint)),
        Thing("Emotion/sleep", painter =>
        {
            Letter(painter, "z", Theme.Lilac, 0.5f, -26, 20);
            Letter(painter, "z", Theme.Lilac, 0.7f, -4, 4);
            Letter(painter, "z", Theme.Lilac, 0.95f, 24, -16);
        }),
        Thing("Emotion/drop", painter =>
        {
            // The rotation has to last until Mark has drawn; it leans the drop's tip, at (0, -30),
            // to the left.
            using var _ = painter.Space(SKMatrix.CreateRotationDegrees(-14));
            Mark(painter, Curve.Closed("0,-30! 14,-4 15,10 0,22 -15,10 -14,-4"), Theme.Blue);
        }),
    ];

    /// <summary>Draws an object upright, as a raised hand holds it. The hand is in the middle of the picture.</summary>
    private static void Held(Painter painter, Prop prop)
    {
        // The steps apply from left to right: the prop's point (0, 24) moves to the origin and
        // stays there, and what pointed left then points up. The factor equals
        // MiniCharacterPictures.Scale, so a change of one calls for the other.
        using var _ = painter.Space(SKMatrix.CreateTranslation(0, -24).PostConcat(SKMatrix.CreateRotationDegrees(90)).PostConcat(SKMatrix.CreateScale(0.46f, 0.46f)));
        Props.Draw(painter, prop, Cast.All[0].Costume);
    }

    private static void Letter(Painter painter, string letter, Tone tone, float size = 1, float x = 0, float y = 0)
    {
        var path = Lettering.Path(letter, 84 * size, Weight.ExtraBold, 0, out _);
        // Centres the glyph's bounds on (x, y), wherever the font places it. The path isn't
        // disposed of here, because Mark does that.
        path.Transform(SKMatrix.CreateTranslation(x - path.Bounds.MidX, y - path.Bounds.MidY));
        Mark(painter, path, tone);
    }

    /// <summary>Draws a symbol with a white edge, so that it is visible on any background.</summary>
    private static void Mark(Painter painter, SKPath shape, Tone tone)
    {
        using (shape)
        {
            // The stroke is centred on the outline, so 6.5 of its 13 units lie outside. The shape
            // is drawn afterwards and covers the inner half.
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.Stroke, StrokeWidth = 13, StrokeJoin = SKStrokeJoin.Round };
            painter.Canvas.DrawPath(shape, paint);
            painter.Shape(shape, tone, 5, 2);
        }
    }

    private static Picture Thing(string name, Action<Painter> draw) => new($"Tivane/MiniCharacter/{name}.png", Size, Size, canvas =>
    {
        // Size is 96, so the origin moves to (48, 48).
        canvas.Translate(Size / 2, Size / 2);
        draw(new(canvas));
    })
    { Atlas = $"Tivane/MiniCharacter/{name.Split('/')[0]}/Things.atlas", Reach = 8 };
}
