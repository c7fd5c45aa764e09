namespace Tivane.Engine;

/// <summary>
/// Computes how scrolled content moves along one axis after the finger has let go. The formulas are exact for any length of time, so the result does
/// not depend on the frame rate. Speeds are in units a second.
/// </summary>
internal static class ScrollMotion
{
    /// <summary>
    /// Damping per second. Gliding content comes to rest after the distance that it would cover in half a second at its initial speed.
    /// </summary>
    public const float Friction = 2;

    /// <summary>
    /// Strength of the spring, per second: content returns from far beyond its end in about a third of a second, without oscillating.
    /// </summary>
    private const float Stiffness = 15;

    /// <summary>Units a second. Slower movement is stopped, since it would only make the picture restless.</summary>
    private const float LeastSpeed = 5;

    /// <summary>Fraction of the finger's movement that the content follows just beyond its end. Further out, it follows less.</summary>
    private const float Slack = 0.55f;

    /// <summary>Moves gliding content, and stops it at the ends (<paramref name="min"/> and <paramref name="max"/>).</summary>
    public static void Stop(ref float place, ref float velocity, float min, float max, float seconds)
    {
        place = Math.Clamp(place, min, max);
        var left = Glide(ref place, ref velocity, velocity < 0 ? min : max, seconds);
        if (left > 0 || MathF.Abs(velocity) < LeastSpeed) velocity = 0;
    }

    /// <summary>Moves gliding content. Beyond an end (<paramref name="min"/> or <paramref name="max"/>), a spring pulls it back.</summary>
    public static void Spring(ref float place, ref float velocity, float min, float max, float seconds)
    {
        // Up to three phases may fall into one frame: back from beyond one end, across to the other end, and beyond that.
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

    /// <summary>
    /// Returns how far content moves beyond its end when a finger pulls it. The further the finger pulls, the less the content follows; it never
    /// moves by more than the view's length.
    /// </summary>
    public static float Pull(float beyond, float view) => MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * Slack / view + 1)) * view;

    /// <summary>
    /// The inverse of <see cref="Pull"/>: returns how far a finger would have pulled the content that lies this far beyond its end.
    /// </summary>
    public static float Unpull(float pulled, float view) =>
        MathF.Sign(pulled) * (1 / (1 - MathF.Min(MathF.Abs(pulled) / view, 0.99f)) - 1) * view / Slack;

    /// <summary>Moves gliding content up to an end at most. Returns the remaining seconds if it reaches the end earlier.</summary>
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
    /// Moves content back to its end like a critically damped spring. Returns the remaining seconds if the content passes the end with some speed
    /// left.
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
