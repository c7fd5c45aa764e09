using System.Globalization;

namespace Tivane.Engine;

/// <summary>The curves behind the ease names: each leads from 0 to 1, some of them by detours.</summary>
public static class Ease
{
    private static readonly Func<float, float>[] curves = new Func<float, float>[(int)EaseType.punch + 1];

    static Ease()
    {
        Array.Fill(curves, static t => t);
        Add(EaseType.easeInQuad, EaseType.easeOutQuad, EaseType.easeInOutQuad, static t => t * t);
        Add(EaseType.easeInCubic, EaseType.easeOutCubic, EaseType.easeInOutCubic, static t => t * t * t);
        Add(EaseType.easeInQuart, EaseType.easeOutQuart, EaseType.easeInOutQuart, static t => t * t * t * t);
        Add(EaseType.easeInQuint, EaseType.easeOutQuint, EaseType.easeInOutQuint, static t => t * t * t * t * t);
        Add(EaseType.easeInSine, EaseType.easeOutSine, EaseType.easeInOutSine, static t => 1 - MathF.Cos(t * MathF.PI / 2));
        Add(EaseType.easeInExpo, EaseType.easeOutExpo, EaseType.easeInOutExpo, static t => (MathF.Pow(2, 10 * t) - 1) / 1023);
        Add(EaseType.easeInCirc, EaseType.easeOutCirc, EaseType.easeInOutCirc, static t => 1 - MathF.Sqrt(1 - t * t));
        Add(EaseType.easeInBounce, EaseType.easeOutBounce, EaseType.easeInOutBounce, static t => 1 - Fall(1 - t));
        // Swings back by a tenth before it leaves.
        Add(EaseType.easeInBack, EaseType.easeOutBack, EaseType.easeInOutBack, static t => t * t * (2.70158f * t - 1.70158f));
        Add(EaseType.easeInElastic, EaseType.easeOutElastic, EaseType.easeInOutElastic,
            static t => MathF.Pow(2, 10 * t - 10) * MathF.Cos((1 - t) * MathF.PI / 0.15f));
        // Goes past the end by a quarter and swings into it.
        curves[(int)EaseType.easeSpring] = static t => 1 - MathF.Exp(-6 * t) * MathF.Cos(t * 4.5f * MathF.PI);
        // Trembles all the way.
        curves[(int)EaseType.easeShake] = static t => t + MathF.Sin(t * 12 * MathF.PI) * (1 - t) / 4;
        // Strikes far beyond the end at once and comes back to it.
        curves[(int)EaseType.punch] = static t => 1 - (1 - t) * (1 - t) * MathF.Cos(t * 5 * MathF.PI);
    }

    /// <summary>How much of the way is done after a share of the time, exactly 0 at its beginning and 1 at its end.</summary>
    public static float Value(EaseType type, float time)
    {
        if (time <= 0) return 0;
        if (time >= 1) return 1;
        return (uint)type < curves.Length ? curves[(int)type](time) : time;
    }

    /// <summary>Reads a name as written in <see cref="EaseType"/>, or its number; anything else is linear.</summary>
    public static EaseType Parse(string? text) => TryParse(text, out var type) ? type : EaseType.linear;

    public static bool TryParse(string? text, out EaseType type)
    {
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
        {
            type = (EaseType)number;
            return true;
        }
        // A list with commas would be read as a sum of its names.
        if (text?.Contains(',') != true) return Enum.TryParse(text, out type);
        type = default;
        return false;
    }

    /// <summary>One curve gives three: as it is, backwards, and one half of each.</summary>
    private static void Add(EaseType inward, EaseType outward, EaseType both, Func<float, float> curve)
    {
        curves[(int)inward] = curve;
        curves[(int)outward] = t => 1 - curve(1 - t);
        curves[(int)both] = t => t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;
    }

    /// <summary>A ball that drops and bounces three times, each time a quarter as high.</summary>
    private static float Fall(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };
}
