namespace Tivane;

public static class MathHelper
{
    /// <summary>Draws lots. The chance is that of <paramref name="percent"/> + 1 in 100, so that 0 still succeeds now and then.</summary>
    public static bool IsAuthenticityFromRate(int percent) => Game.Random.Next(100) <= percent;

    /// <summary>Where a number lies between two others, from 0 to 100.</summary>
    public static int GetPercentage(float min, float max, float now) =>
        min == max ? 0 : (int)(Math.Clamp((now - min) / (max - min), 0, 1) * 100);

    /// <summary>How many digits a number has.</summary>
    public static int GetDecimalDigit(int num)
    {
        var digits = 1;
        while ((num /= 10) != 0) digits++;
        return digits;
    }

    /// <summary>A quadratic Bézier curve at a time from 0 to 1; the middle number pulls it.</summary>
    public static float GetBezier(float p0, float p1, float p2, float t)
    {
        var rest = 1 - t;
        return rest * rest * p0 + 2 * rest * t * p1 + t * t * p2;
    }
}
