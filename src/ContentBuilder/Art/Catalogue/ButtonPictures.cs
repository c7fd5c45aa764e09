using SkiaSharp;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures of buttons without labels: <c>blue.png</c>, <c>blue_pressed.png</c> and so on, and one <c>disabled.png</c> for all colours. Buttons with
/// an icon beside the label use <c>blue_plain.png</c> and <c>blue_plain_pressed.png</c>, which have no stars.
/// </summary>
internal static class ButtonPictures
{
    public static IEnumerable<Picture> All =>
    [
        .. from color in Enum.GetValues<ButtonColor>()
           from hasStars in (bool[])[true, false]
           from state in (ButtonState[])[ButtonState.Normal, ButtonState.Pressed]
           select Of(color.ToString().ToLowerInvariant() + (hasStars ? "" : "_plain") + (state == ButtonState.Pressed ? "_pressed" : ""), color, state, hasStars),
        Of("disabled", ButtonColor.Blue, ButtonState.Disabled, hasStars: true),
        Whole("round", 54, (canvas, box) => new Surface(canvas).Glass(box, 27, 250)),
        Whole("plus", 34, Bars.Plus),
        Whole("live", 132, Bars.LiveButton),
    ];

    // The left and right ends keep their size, because they contain the corners and the stars. In height, the whole picture is stretched: with an
    // upper and a lower border, only the middle would be, which would distort the stars more.
    private static Picture Of(string name, ButtonColor color, ButtonState state, bool hasStars) =>
        new($"Tivane/Common/Image/Button/{name}.png", 96, 64, (canvas, box) => Button.DrawSurface(canvas, box, color, state, hasStars))
        {
            Atlas = Atlases.Interface, Reach = 24, Border = new(36, 0, 36, 0),
        };

    private static Picture Whole(string name, float size, Action<SKCanvas, SKRect> draw) =>
        new($"Tivane/Common/Image/Button/{name}.png", size, size, draw) { Atlas = Atlases.Interface, Reach = 32 };
}
