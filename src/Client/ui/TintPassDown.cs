namespace Tivane;

/// <summary>Gives the colour of a control's picture to all that is drawn below it, so that labels and icons darken with it.</summary>
internal sealed class TintPassDown
{
    private readonly List<Graphic> graphics = [];
    private Color prevColor = Color.White;
    private float prevIconAlpha = 1;
    private bool wasOff;

    /// <param name="image">The control's picture.</param>
    /// <param name="isUseAlpha">Whether what lies below fades with it too.</param>
    /// <param name="iconAlpha">How much is left of icons, where the picture shows the control's state by more than its colour.</param>
    /// <param name="isOff">It is the picture of a control that can't be used, and labels go pale.</param>
    public void Update(Image? image, bool isUseAlpha, float iconAlpha = 1, bool isOff = false)
    {
        if (image is null) return;
        // Animations change the colour, controls the tint.
        var color = image.Color * image.Tint;
        if (color == prevColor && iconAlpha == prevIconAlpha && isOff == wasOff) return;
        (prevColor, prevIconAlpha, wasOff) = (color, iconAlpha, isOff);
        image.Object.CollectBelow(graphics, includeInactive: true);
        foreach (var graphic in graphics)
        {
            if (graphic == image) continue;
            var tint = graphic is Label ? color : color.WithAlpha(color.A * iconAlpha);
            graphic.Tint = isUseAlpha ? tint : tint.WithAlpha(graphic.Tint.A);
            if (graphic is StandardText text) (text.FadeColor, text.IsOff) = (color, isOff);
        }
        graphics.Clear();
    }
}
