namespace Tivane;

public static class MathHelper
{
    /// <summary>Returns true at random, with a probability of <paramref name="percent"/> + 1 in 100. So it can succeed even for 0 percent.</summary>
    public static bool IsAuthenticityFromRate(int percent) => Game.Random.Next(100) <= percent;

    /// <summary>Returns the position of <paramref name="now"/> between the two limits, from 0 to 100.</summary>
    public static int GetPercentage(float min, float max, float now) =>
        min == max ? 0 : (int)(Math.Clamp((now - min) / (max - min), 0, 1) * 100);

    /// <summary>Returns the number of decimal digits, without the sign.</summary>
    public static int GetDecimalDigit(int num)
    {
        var digits = 1;
        while ((num /= 10) != 0) digits++;
        return digits;
    }

    /// <summary>
    /// Returns the point of a quadratic Bézier curve at <paramref name="t"/>, from 0 to 1. The curve goes from p0 to p2, and p1 is its control point.
    /// </summary>
    public static float GetBezier(float p0, float p1, float p2, float t)
    {
        var rest = 1 - t;
        return rest * rest * p0 + 2 * rest * t * p1 + t * t * p2;
    }
}
