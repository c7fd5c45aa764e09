namespace Tivane.Engine;

/// <summary>Settings with which a sound is started.</summary>
public readonly record struct PlaySettings()
{
    public float Volume { get; init; } = 1;

    /// <summary>In hundredths of a semitone.</summary>
    public float Pitch { get; init; }

    public bool Loop { get; init; }

    /// <summary>Position in the sound at which playing begins, in sound frames (48,000 per second).</summary>
    public int StartFrame { get; init; }

    /// <summary>Length of the fade-in, in sound frames (48,000 per second).</summary>
    public int FadeIn { get; init; }

    /// <summary>Whether other code synchronises with <see cref="Playback.Position"/>, which is then measured every millisecond.</summary>
    public bool IsTimed { get; init; }
}
