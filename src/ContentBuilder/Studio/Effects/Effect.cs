using Tivane.Studio.Mixing;

namespace Tivane.Studio.Effects;

/// <summary>A sound of the game by the number under which it is played.</summary>
/// <param name="Loudness">LUFS over 0.4 s, so that short and long sounds compare as the ear compares them.</param>
public sealed record Effect(int Id, string Name, double Loudness, Func<Wave> Make)
{
    private const double Ceiling = -2;

    public Wave Render()
    {
        var wave = Make();
        wave.Scale(Decibels.ToGain(Loudness - Listening.Loudness.Course(wave).Max()));
        new Limiter(Ceiling).Apply(wave);
        return wave.Soften(0, Math.Min(0.05, wave.Seconds * 0.2));
    }
}
