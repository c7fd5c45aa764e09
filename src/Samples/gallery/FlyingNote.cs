using System.Numerics;

namespace Tivane;

/// <summary>
/// A note that moves along a <see cref="Lane"/>. The end of a long note has a trail that reaches back to the beginning of that note.
/// </summary>
public sealed class FlyingNote : Component
{
    /// <summary>Units per second.</summary>
    private const float Speed = 640;

    private const float FadeSeconds = 0.4f;

    [FromScene] private SpriteRenderer? picture;

    /// <summary>Line on the lane between the beginning and the end of a long note.</summary>
    [FromScene] private MeshRenderer? trail;

    /// <summary>Game time at which the note reaches the target, in seconds.</summary>
    public double Time { get; private set; }

    /// <summary>If the note is the end of a long note: the time at which that note began. Otherwise the same as <see cref="Time"/>.</summary>
    public double Begin { get; private set; }

    public bool EndsLongNote => Begin < Time;

    public void Send(double time, double begin)
    {
        (Time, Begin) = (time, begin);
        trail!.Enabled = EndsLongNote;
        Object.Active = true;
    }

    /// <param name="now">Game time, in seconds.</param>
    /// <param name="latest">Seconds for which the note stays visible after it has reached the target.</param>
    public void Fly(double now, float latest)
    {
        var left = (float)(Time - now);
        Transform.Position = new(0, 0, left * Speed);
        // The note fades in at the far end of the lane, and fades out after it has passed the target.
        var alpha = Math.Clamp(left < 0 ? 1 + left / latest : (Lane.FlightSeconds - left) / FadeSeconds, 0, 1);
        picture!.Color = Color.White.WithAlpha(alpha);
        if (!EndsLongNote) return;
        trail!.Color = picture.Color;
        trail.Transform.Size = new(trail.Transform.Size.X, MathF.Max(0, (float)(Time - Math.Max(now, Begin))) * Speed);
    }
}
