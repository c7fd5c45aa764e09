namespace Tivane;

/// <summary>The size of the reference screen, in whose units all layouts are made. Aspect ratios are height divided by width.</summary>
public static class ScreenHelper
{
    public const int ScreenWidthBase = 1280;
    public const int ScreenHeightBase = 720;

    // Layouts are always 1280 units wide. Their height follows the shape of the device's screen, between these two limits.
    public const int ScreenHeightMax = 960;
    public const int ScreenHeightMin = 720;

    public const float AspectRatioBase = (float)ScreenHeightBase / ScreenWidthBase;
    public const float AspectRatioMax = (float)ScreenHeightMax / ScreenWidthBase;
    public const float AspectRatioMin = (float)ScreenHeightMin / ScreenWidthBase;

    /// <summary>Half the height of the highest layout.</summary>
    public const int OrthographicSizeBase = ScreenHeightMax / 2;

    /// <summary>
    /// The scale that a character figure made of sprites needs when it is placed on a canvas. It undoes the scale of 0.01 in the figures' templates.
    /// </summary>
    public const float CanvasSpriteScale = OrthographicSizeBase * 2f / ScreenHeightMax * 100;

    /// <summary>The fraction of the screen's width that lies outside the simulated safe area of a phone, on both sides together.</summary>
    public const float OutAreaWidthRatio = 0.054f;

    /// <summary>The fraction of the screen's height that lies below the simulated safe area.</summary>
    public const float OutAreaHegihtRatio = 0.056f;

    public static float GetScreenAspect() => Game.Screen.Size.Y / Game.Screen.Size.X;
}
