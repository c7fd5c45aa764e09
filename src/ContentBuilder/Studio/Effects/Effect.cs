using Tivane.Studio.Mixing;

namespace Tivane.Studio.Effects;

/// <summary>A sound of the game by the number under which it is played.</summary>
/// <param name="Loudness">LUFS over 0.4 s, so that short and long sounds compare as the ear compares them.</param>
public sealed record Effect(int Id, string Name, double Loudness, Func<Wave> Make)
{
    private const double Ceiling = -2;

    /// <summary>How long the end of a noise that goes on runs into its beginning.</summary>
    private const double Seam = 0.8;

    /// <summary>Goes on until it is stopped, without a seam.</summary>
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
