namespace Tivane;

/// <summary>Gives the colour of a control's picture to all that is drawn below it, so that labels and icons darken with it.</summary>
internal sealed class TintPassDown
{
    private readonly List<Graphic> graphics = [];
    private Color prevColor = Color.White;

    public void Update(Image? image, bool isUseAlpha)
    {
        if (image is null || image.Color == prevColor) return;
        prevColor = image.Color;
        image.Object.CollectBelow(graphics, includeInactive: true);
        foreach (var graphic in graphics)
        {
            if (graphic == image) continue;
            graphic.Tint = isUseAlpha ? prevColor : prevColor.WithAlpha(graphic.Tint.A);
            if (graphic is StandardText text) text.FadeColor = prevColor;
        }
        graphics.Clear();
    }
}
