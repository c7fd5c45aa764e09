using SkiaSharp;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Buttons without their labels: <c>blue.png</c>, <c>blue_pressed.png</c>, and one <c>disabled.png</c> for all.</summary>
internal static class ButtonPictures
{
    private const float Width = 96, Height = 64;

    public static IEnumerable<Picture> All =>
    [
        .. from color in Enum.GetValues<ButtonColor>()
           from state in (ButtonState[])[ButtonState.Normal, ButtonState.Pressed]
           select Button(color.ToString().ToLowerInvariant() + (state == ButtonState.Pressed ? "_pressed" : ""), color, state),
        Button("disabled", ButtonColor.Blue, ButtonState.Disabled),
    ];

    // The ends hold the corner and the star. Upwards the whole is stretched: a star in a stretched middle would burst before the corners look odd.
    private static Picture Button(string name, ButtonColor color, ButtonState state) =>
        new($"Tivane/Common/Image/Button/{name}.png", Width, Height, canvas => Interface.Button.DrawSurface(canvas, SKRect.Create(Width, Height), color, state))
        {
            Atlas = Atlases.Interface, Reach = 24, Border = new(36, 0, 36, 0),
        };
}
