using System.Globalization;

namespace Tivane.Engine;

/// <summary>The curves of <see cref="EaseType"/>. Each leads from 0 to 1; some leave this range on the way.</summary>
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
        Add(EaseType.easeInBounce, EaseType.easeOutBounce, EaseType.easeInOutBounce, static t => 1 - Bounce(1 - t));
        // The "back" curves swing 10 % beyond the start (in) or the end (out), or 5 % beyond both (in-out).
        Add(EaseType.easeInBack, EaseType.easeOutBack, EaseType.easeInOutBack, static t => t * t * (2.70158f * t - 1.70158f));
        Add(EaseType.easeInElastic, EaseType.easeOutElastic, EaseType.easeInOutElastic,
            static t => MathF.Pow(2, 10 * t - 10) * MathF.Cos((1 - t) * MathF.PI / 0.15f));
        // Overshoots the end by a quarter, then oscillates until it rests there.
        curves[(int)EaseType.easeSpring] = static t => 1 - MathF.Exp(-6 * t) * MathF.Cos(t * 4.5f * MathF.PI);
        // Moves at constant speed, with a vibration that fades out towards the end.
        curves[(int)EaseType.easeShake] = static t => t + MathF.Sin(t * 12 * MathF.PI) * (1 - t) / 4;
        // Overshoots the end by about 65 % almost at once, then oscillates around it until it rests there.
        curves[(int)EaseType.punch] = static t => 1 - (1 - t) * (1 - t) * MathF.Cos(t * 5 * MathF.PI);
    }

    /// <summary>Returns how much of a movement is done after a fraction of its duration: exactly 0 at the start and 1 at the end.</summary>
    public static float Value(EaseType type, float time)
    {
        if (time <= 0) return 0;
        if (time >= 1) return 1;
        return (uint)type < curves.Length ? curves[(int)type](time) : time;
    }

    /// <summary>Parses the name of an <see cref="EaseType"/> or its number. Anything else gives linear.</summary>
    public static EaseType Parse(string? text) => TryParse(text, out var type) ? type : EaseType.linear;

    public static bool TryParse(string? text, out EaseType type)
    {
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
        {
            type = (EaseType)number;
            return true;
        }
        // Text with commas is refused, since Enum.TryParse would combine the values of several names.
        if (text?.Contains(',') != true) return Enum.TryParse(text, out type);
        type = default;
        return false;
    }

    /// <summary>Stores three variants of a curve: as given (in), reversed (out), and one half of each (in-out).</summary>
    private static void Add(EaseType inward, EaseType outward, EaseType both, Func<float, float> curve)
    {
        curves[(int)inward] = curve;
        curves[(int)outward] = t => 1 - curve(1 - t);
        curves[(int)both] = t => t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2;
    }

    /// <summary>Bounce curve: reaches 1 and then springs back from it three times, by 1/4, 1/16 and 1/64.</summary>
    private static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };
}
