/*
 * Draws rounded buttons in four colours and three states, with sizes that follow the height of the
 * box. Draw paints the surface first and then the label on top, while DrawSurface can also be
 * called alone when something else goes on the button. Both work out the same downward shift for a
 * pressed or disabled button, so that label and surface move together.
 */
using SkiaSharp;
using Tivane.Art.Drawing;

namespace Tivane.Art.Interface;

public enum ButtonColor { Blue, Yellow, Red, White }
public enum ButtonState { Normal, Pressed, Disabled }

public static class Button
{
    public static void Draw(SKCanvas canvas, SKRect box, ButtonColor color, ButtonState state, string label, float size = 0)
    {
        DrawSurface(canvas, box, color, state);
        // DrawSurface moves its own copy of the box, so the label has to be moved here as well. A
        // box 60 high gives 60 * 0.075 * 0.8 = 3.6 units.
        if (state != ButtonState.Normal) box = Surface.Moved(box, Sink(box));
        if (size == 0) size = box.Height * 0.4f;
        // A disabled white button counts as coloured, because its surface has the tone Theme.Off
        // instead of white.
        var onColour = color != ButtonColor.White || state == ButtonState.Disabled;
        new Lettering(canvas).Draw(label, box.MidX, box.MidY + size * 0.35f, size, onColour ? SKColors.White : Theme.Ink, SKTextAlign.Center, Weight.ExtraBold,
            onColour ? state == ButtonState.Disabled ? Theme.SoftInk.WithAlpha(130) : ToneOf(color).Line : null, size * 0.2f, 0.5f);
    }

    /// <summary>Draws a button without its label. Buttons with an icon beside the label have no stars, because there is no space for them.</summary>
    public static void DrawSurface(SKCanvas canvas, SKRect box, ButtonColor color, ButtonState state, bool hasStars = true)
    {
        var surface = new Surface(canvas);
        var radius = MathF.Min(box.Height / 2, 30);
        var tone = state == ButtonState.Disabled ? Theme.Off : ToneOf(color);
        var lip = Lip(box);
        // The lip comes before the face, which then covers all but its lower rim. The other states
        // have no lip, and their face sinks towards its place.
        if (state == ButtonState.Normal)
        {
            surface.Shadow(box, radius, lip + 3, 5, 70);
            surface.Round(Surface.Moved(box, lip), radius, color == ButtonColor.White ? Theme.Edge : Surface.Mix(tone.Shade, tone.Line, 0.25f));
        }
        else box = Surface.Moved(box, Sink(box));

        var pressed = state == ButtonState.Pressed ? tone with { Base = Surface.Mix(tone.Base, tone.Shade, 0.6f), Light = tone.Base } : tone;
        surface.Enamel(box, radius, pressed, sheen: state == ButtonState.Normal);
        // The radius shrinks by the same 4.5 as the box, which keeps the line parallel to the rim.
        if (color == ButtonColor.White && state != ButtonState.Disabled) surface.Edge(Surface.Inset(box, 4.5f), radius - 4.5f, Theme.Edge, 1.6f);
        if (hasStars) Stars(canvas, box, state == ButtonState.Disabled ? SKColors.White.WithAlpha(90) : color == ButtonColor.White ? Theme.Edge : SKColors.White.WithAlpha(150));
    }

    private static Tone ToneOf(ButtonColor color) => color switch
    {
        ButtonColor.Blue => Theme.Blue,
        ButtonColor.Yellow => Theme.Yellow,
        ButtonColor.Red => Theme.Red,
        _ => Theme.White,
    };

    private static float Lip(SKRect box) => box.Height * 0.075f;

    /// <summary>Returns how far a pressed or disabled button is moved down.</summary>
    private static float Sink(SKRect box) => Lip(box) * 0.8f;

    private static void Stars(SKCanvas canvas, SKRect box, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        using var star = Ornament.Star(box.Height * 0.085f);
        foreach (var x in (float[])[box.Left + box.Height * 0.36f, box.Right - box.Height * 0.36f])
        {
            // Without saving and restoring, the second star would be moved from the place of the
            // first.
            canvas.Save();
            canvas.Translate(x, box.MidY);
            canvas.DrawPath(star, paint);
            canvas.Restore();
        }
    }
}
