namespace Tivane;

/// <summary>Gives the colour of a control's picture to all that is drawn below it, so that labels and icons darken with it.</summary>
internal sealed class TintPassDown
{
    private readonly List<Graphic> graphics = [];
    private Color prevColor = Color.White;

    /// <param name="image">The control's picture.</param>
    /// <param name="isUseAlpha">Whether what lies below fades with it too.</param>
    /// <param name="share">What the labels get of it, where the picture shows the control's state by more than its colour.</param>
    public void Update(Image? image, bool isUseAlpha, Color share)
    {
        if (image is null) return;
        // Animations change the colour, controls the tint.
        var color = image.Color * image.Tint * share;
        if (color == prevColor) return;
        prevColor = color;
        image.Object.CollectBelow(graphics, includeInactive: true);
        foreach (var graphic in graphics)
        {
            if (graphic == image) continue;
            graphic.Tint = isUseAlpha ? color : color.WithAlpha(graphic.Tint.A);
            if (graphic is StandardText text) text.FadeColor = color;
        }
        graphics.Clear();
    }
}
