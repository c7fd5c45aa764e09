namespace Tivane;

/// <summary>Colours as 24-bit numbers with red in the high byte.</summary>
public static class ColorHelper
{
    public static Color GetColor(int color, int alpha) => new((color >> 16 & 0xFF) / 255f, (color >> 8 & 0xFF) / 255f, (color & 0xFF) / 255f, (alpha & 0xFF) / 255f);

    public static Color SetAlpha(Color color, float alpha) => color.WithAlpha(alpha);
}
