using System.Numerics;

namespace Tivane;

/// <summary>A note on its way along a <see cref="Lane"/>. The end of a long one pulls a trail behind it, up to where that began.</summary>
public sealed class FlyingNote : Component
{
    /// <summary>Units a second.</summary>
    private const float Speed = 640;

    private const float FadeSeconds = 0.4f;

    [FromScene] private SpriteRenderer? picture;

    /// <summary>Lies on the lane, from the player to the note.</summary>
    [FromScene] private MeshRenderer? trail;

    /// <summary>When it meets the target.</summary>
    public double Time { get; private set; }

    /// <summary>When the long note met the target that ends here; the same as <see cref="Time"/> for any other.</summary>
    public double Begin { get; private set; }

    public bool EndsLongNote => Begin < Time;

    public void Send(double time, double begin)
    {
        (Time, Begin) = (time, begin);
        trail!.Enabled = EndsLongNote;
        Object.Active = true;
    }

    /// <param name="now">Seconds of the game.</param>
    /// <param name="latest">How long it can still be seen after its time.</param>
    public void Fly(double now, float latest)
    {
        var left = (float)(Time - now);
        Transform.Position = new(0, 0, left * Speed);
        // It comes out of the haze, and fades once it has passed the target.
        var alpha = Math.Clamp(left < 0 ? 1 + left / latest : (Lane.Flight - left) / FadeSeconds, 0, 1);
        picture!.Color = Color.White.WithAlpha(alpha);
        if (!EndsLongNote) return;
        trail!.Color = picture.Color;
        trail.Transform.Size = new(trail.Transform.Size.X, MathF.Max(0, (float)(Time - Math.Max(now, Begin))) * Speed);
    }
}
