namespace Tivane.Engine;

/// <summary>How a sound is played from its start on.</summary>
public readonly record struct PlaySettings()
{
    public float Volume { get; init; } = 1;

    /// <summary>In hundredths of a semitone.</summary>
    public float Pitch { get; init; }

    public bool Loop { get; init; }

    /// <summary>Where in the sound it begins.</summary>
    public int StartFrame { get; init; }

    /// <summary>In frames.</summary>
    public int FadeIn { get; init; }

    /// <summary>Its <see cref="Playback.Position"/> is what something else keeps time by.</summary>
    public bool IsTimed { get; init; }
}
