namespace Tivane.Engine;

/// <summary>
/// How a released content moves on, along one axis. Every formula gives the exact way for any length of time, so a list runs as far at 30
/// frames a second as at 120. Speeds are in units a second.
/// </summary>
internal static class ScrollMotion
{
    /// <summary>A glide loses speed by e² a second: a flick runs on for half a second's worth of its speed.</summary>
    public const float Friction = 2;

    /// <summary>Back from the farthest pull in about a third of a second, without swinging.</summary>
    private const float Stiffness = 15;

    /// <summary>Slower than this, movement only makes a picture restless.</summary>
    private const float LeastSpeed = 5;

    /// <summary>How much of the finger's way the content follows just beyond its end.</summary>
    private const float Slack = 0.55f;

    /// <summary>Glides up to an end and stops there.</summary>
    public static void Stop(ref float place, ref float velocity, float min, float max, float seconds)
    {
        place = Math.Clamp(place, min, max);
        var left = Glide(ref place, ref velocity, velocity < 0 ? min : max, seconds);
        if (left > 0 || MathF.Abs(velocity) < LeastSpeed) velocity = 0;
    }

    /// <summary>Glides up to an end and beyond, and springs back from there.</summary>
    public static void Spring(ref float place, ref float velocity, float min, float max, float seconds)
    {
        // At most: back from beyond one end, across, and into the other.
        for (var part = 0; part < 3 && seconds > 0; part++)
        {
            var isBeyond = place < min || place > max || place == min && velocity < 0 || place == max && velocity > 0;
            seconds = isBeyond
                ? SpringBack(ref place, ref velocity, place <= min ? min : max, seconds)
                : Glide(ref place, ref velocity, velocity < 0 ? min : max, seconds);
        }
        var end = Math.Clamp(place, min, max);
        if (MathF.Abs(velocity) < LeastSpeed && MathF.Abs(place - end) < 0.3f) (place, velocity) = (end, 0);
    }

    /// <summary>The further a finger pulls the content beyond its end, the less it follows, and never by more than the view's length.</summary>
    public static float Pull(float beyond, float view) => MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * Slack / view + 1)) * view;

    /// <summary>How far a finger has pulled for the content to be where it is.</summary>
    public static float Unpull(float pulled, float view) =>
        MathF.Sign(pulled) * (1 / (1 - MathF.Min(MathF.Abs(pulled) / view, 0.99f)) - 1) * view / Slack;

    /// <summary>Returns the time that is left when it has reached the end.</summary>
    private static float Glide(ref float place, ref float velocity, float end, float seconds)
    {
        if (velocity == 0) return 0;
        var shareToEnd = (end - place) * Friction / velocity;
        var timeToEnd = shareToEnd < 1 ? -MathF.Log(1 - shareToEnd) / Friction : float.PositiveInfinity;
        var time = MathF.Min(seconds, timeToEnd);
        var kept = MathF.Exp(-Friction * time);
        place = time == timeToEnd ? end : place + velocity * (1 - kept) / Friction;
        velocity *= kept;
        return seconds - time;
    }

    /// <summary>
    /// Moves like a weight on a spring that is damped just enough not to swing. Returns the time that is left when it has reached the end
    /// with speed to spare.
    /// </summary>
    private static float SpringBack(ref float place, ref float velocity, float end, float seconds)
    {
        var beyond = place - end;
        var push = velocity + Stiffness * beyond;
        var timeToEnd = -beyond / push is var crossing and > 0 ? crossing : float.PositiveInfinity;
        var time = MathF.Min(seconds, timeToEnd);
        var kept = MathF.Exp(-Stiffness * time);
        var left = beyond + push * time;
        place = time == timeToEnd ? end : end + left * kept;
        velocity = (push - Stiffness * left) * kept;
        return seconds - time;
    }
}
