namespace Tivane;

/// <summary>Copies the tint of a control's image to all graphics below it, so that labels and icons darken together with the control.</summary>
internal sealed class TintPassDown
{
    private readonly List<Graphic> graphics = [];
    private Color prevColor = Color.White;
    private float prevIconAlpha = 1;
    private bool wasOff;

    /// <param name="image">The control's own image.</param>
    /// <param name="isUseAlpha">Whether the alpha of the image is copied too.</param>
    /// <param name="iconAlpha">An additional alpha factor for all graphics that aren't labels.</param>
    /// <param name="isOff">Whether the image shows the sprite of a disabled control. Labels are then drawn white with a pale outline.</param>
    public void Update(Image? image, bool isUseAlpha, float iconAlpha = 1, bool isOff = false)
    {
        if (image is null) return;
        // Animations change the colour of the image, and control states change its tint.
        var color = image.Color * image.Tint;
        if (color == prevColor && iconAlpha == prevIconAlpha && isOff == wasOff) return;
        (prevColor, prevIconAlpha, wasOff) = (color, iconAlpha, isOff);
        image.Object.CollectBelow(graphics, includeInactive: true);
        foreach (var graphic in graphics)
        {
            if (graphic == image) continue;
            var tint = graphic is Label ? color : color.WithAlpha(color.A * iconAlpha);
            graphic.Tint = isUseAlpha ? tint : tint.WithAlpha(graphic.Tint.A);
            if (graphic is StandardText text) (text.FadeColor, text.IsOnDisabledButton) = (color, isOff);
        }
        graphics.Clear();
    }
}
