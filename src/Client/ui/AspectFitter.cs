using System.Numerics;

namespace Tivane;

/// <summary>
/// Fits a panel that was designed for the reference screen into the safe area, the part of the screen without camera cut-outs and round corners.
/// Between two limits, the panel takes the aspect ratio of the safe area. In a lower area the whole panel is scaled down; in a higher one, space
/// stays free above and below.
/// </summary>
public sealed class AspectFitter : Component, ILateUpdate
{
    /// <summary>The two limits of the panel's aspect ratio (height divided by width), in either order.</summary>
    [FromScene] private float aspectRatio1 = ScreenHelper.AspectRatioMin;
    [FromScene] private float aspectRatio2 = ScreenHelper.AspectRatioMax;

    private (Vector2 Screen, Rect Safe) adjusted;

    public static float OutAreaWidthRatio => TriesSafeArea ? ScreenHelper.OutAreaWidthRatio : 0;

    public static float OutAreaHeightRatio => TriesSafeArea ? ScreenHelper.OutAreaHegihtRatio : 0;

    public Transform RectTransform => Transform;

    private static bool TriesSafeArea => ConfigService.IsValid && ConfigService.Instance.Config.UseDebugSafeArea;

    /// <summary>Adjusts the panel again whenever the window's size or safe area has changed.</summary>
    public void LateUpdate()
    {
        if (adjusted != (Game.Screen.Size, Game.Screen.SafeArea)) AdjustScreen();
    }

    public void AdjustScreen()
    {
        adjusted = (Game.Screen.Size, Game.Screen.SafeArea);
        if (Object.Parent?.GetAbove<Canvas>() is null) return;
        var (size, safe) = adjusted;
        if (TriesSafeArea) safe = SampleSafeArea(size);
        var fit = Fit(size, safe, MathF.Min(aspectRatio1, aspectRatio2), MathF.Max(aspectRatio1, aspectRatio2));
        (Transform.Position, Transform.Size, Transform.Scale) = (new(fit.Place, Transform.Position.Z), fit.Size, new(fit.Scale));
    }

    /// <summary>Returns a made-up safe area for debugging: that of a phone with round corners and a navigation bar at its lower edge.</summary>
    public static Rect SampleSafeArea(Vector2 screen)
    {
        var (side, bottom) = (screen.X * ScreenHelper.OutAreaWidthRatio, screen.Y * ScreenHelper.OutAreaHegihtRatio);
        return new(side / 2, bottom, screen.X - side, screen.Y - bottom);
    }

    /// <summary>
    /// Returns the centre (relative to the screen's centre), size and scale of a panel, in units of a canvas that is as wide as the reference screen.
    /// </summary>
    /// <param name="screen">The screen's size, in the same unit as the safe area.</param>
    /// <param name="safe">The safe area; its origin is the screen's lower left corner.</param>
    /// <param name="flattest">The smallest height-to-width ratio that the panel can have.</param>
    /// <param name="steepest">The greatest height-to-width ratio that the panel can have.</param>
    public static (Vector2 Place, Vector2 Size, float Scale) Fit(Vector2 screen, Rect safe, float flattest, float steepest)
    {
        var aspect = safe.Height / safe.Width;
        // If the safe area is too low for the panel, the panel is scaled down until its height fits. Space then stays free at both sides.
        var scale = safe.Width / screen.X * MathF.Min(1, aspect / flattest);
        var units = ScreenHelper.ScreenWidthBase / screen.X;
        return ((safe.Center - screen / 2) * units, new(ScreenHelper.ScreenWidthBase, ScreenHelper.ScreenWidthBase * Math.Clamp(aspect, flattest, steepest)),
            scale);
    }

    protected override void OnStart() => AdjustScreen();
}
