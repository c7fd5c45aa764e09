using Tivane.Studio.Mixing;

namespace Tivane.Studio.Effects;

/// <summary>A sound effect. The game plays it by its id.</summary>
/// <param name="Loudness">Loudness of the loudest 0.4 s in LUFS. So short and long effects with the same value seem equally loud.</param>
public sealed record Effect(int Id, string Name, double Loudness, Func<Wave> Make)
{
    /// <summary>Highest allowed peak in decibels, relative to full level.</summary>
    private const double Ceiling = -2;

    /// <summary>Seconds at the end of a looped effect that fade into its beginning.</summary>
    private const double Seam = 0.8;

    /// <summary>Whether the effect is repeated until the game stops it.</summary>
    public bool Loops { get; init; }

    public Wave Render()
    {
        var wave = Loops ? Close(Make()) : Make();
        wave.Scale(Decibels.ToGain(Loudness - Listening.Loudness.Course(wave).Max()));
        new Limiter(Ceiling).Apply(wave);
        return Loops ? wave : wave.Soften(0, Math.Min(0.05, wave.Seconds * 0.2));
    }

    private static Wave Close(Wave wave)
    {
        var length = wave.Length - Wave.Samples(Seam);
        var end = wave.Cut(length, Wave.Samples(Seam)).Soften(0, Seam);
        return wave.Cut(0, length).Soften(Seam, 0).Add(end);
    }
}
