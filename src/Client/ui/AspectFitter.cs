using System.Numerics;

namespace Tivane;

/// <summary>
/// Lays a panel that is made for the reference screen into the part of the screen that nothing of the device cuts into. Between two proportions
/// it grows with that part, beyond them it shrinks as a whole.
/// </summary>
public sealed class AspectFitter : Component, ILateUpdate
{
    /// <summary>Heights by widths, in either order.</summary>
    [FromScene] private float aspectRatio1 = ScreenHelper.AspectRatioMin;
    [FromScene] private float aspectRatio2 = ScreenHelper.AspectRatioMax;

    private (Vector2 Screen, Rect Safe) adjusted;

    public static float OutAreaWidthRatio => TriesSafeArea ? ScreenHelper.OutAreaWidthRatio : 0;

    public static float OutAreaHeightRatio => TriesSafeArea ? ScreenHelper.OutAreaHegihtRatio : 0;

    public Transform RectTransform => Transform;

    private static bool TriesSafeArea => ConfigService.IsValid && ConfigService.Instance.Config.UseDebugSafeArea;

    /// <summary>A window changes its shape at any time.</summary>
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

    /// <summary>A device with round corners and a bar at its lower edge.</summary>
    public static Rect SampleSafeArea(Vector2 screen)
    {
        var (side, bottom) = (screen.X * ScreenHelper.OutAreaWidthRatio, screen.Y * ScreenHelper.OutAreaHegihtRatio);
        return new(side / 2, bottom, screen.X - side, screen.Y - bottom);
    }

    /// <summary>Where a panel goes, in the units of a canvas as wide as the reference screen.</summary>
    /// <param name="screen">The screen's size, in any unit.</param>
    /// <param name="safe">Its usable part, from its lower left corner.</param>
    /// <param name="flattest">The least height by width that the panel can have.</param>
    /// <param name="steepest">The greatest.</param>
    public static (Vector2 Place, Vector2 Size, float Scale) Fit(Vector2 screen, Rect safe, float flattest, float steepest)
    {
        var aspect = safe.Height / safe.Width;
        // Too flat for the panel, only its middle is used.
        var scale = safe.Width / screen.X * MathF.Min(1, aspect / flattest);
        var units = ScreenHelper.ScreenWidthBase / screen.X;
        return ((safe.Center - screen / 2) * units, new(ScreenHelper.ScreenWidthBase, ScreenHelper.ScreenWidthBase * Math.Clamp(aspect, flattest, steepest)),
            scale);
    }

    protected override void OnStart() => AdjustScreen();
}
