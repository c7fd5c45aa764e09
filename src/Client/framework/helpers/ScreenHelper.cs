namespace Tivane;

/// <summary>The reference screen, in whose units everything is laid out. Aspect ratios are height by width.</summary>
public static class ScreenHelper
{
    public const int ScreenWidthBase = 1280;
    public const int ScreenHeightBase = 720;
    public const int ScreenHeightMax = 960;
    public const int ScreenHeightMin = 720;

    public const float AspectRatioBase = (float)ScreenHeightBase / ScreenWidthBase;
    public const float AspectRatioMax = (float)ScreenHeightMax / ScreenWidthBase;
    public const float AspectRatioMin = (float)ScreenHeightMin / ScreenWidthBase;

    public const int OrthographicSizeBase = ScreenHeightMax / 2;

    /// <summary>The scale of figures made of sprites that stand on a canvas.</summary>
    public const float CanvasSpriteScale = OrthographicSizeBase * 2f / ScreenHeightMax * 100;

    /// <summary>The share of the width that a phone's rounded corners and cameras may take on each side.</summary>
    public const float OutAreaWidthRatio = 0.054f;

    public const float OutAreaHegihtRatio = 0.056f;

    public static float GetScreenAspect() => Game.Screen.Size.Y / Game.Screen.Size.X;
}
