namespace Tivane.Studio.Voices;

/// <summary>
/// The settings of mouth and throat for one speech sound: its first three resonances in hertz, the strength of the voice, of breath and of hissing,
/// and the frequency of the hiss. If F1 is 0, the resonances are those of the next vowel; if HissPitch is 0, the hiss depends on that vowel, too.
/// </summary>
public readonly record struct Mouth(double F1, double F2, double F3, double Voice = 1, double Breath = 0, double Hiss = 0, double HissPitch = 4000)
{
    public static readonly Mouth Silent = new(0, 0, 0, 0);

    public Mouth Shaped(Mouth vowel)
    {
        var hiss = HissPitch > 0 ? HissPitch : vowel.F2 * 1.1;
        return F1 > 0 ? this with { HissPitch = hiss } : this with { F1 = vowel.F1, F2 = vowel.F2, F3 = vowel.F3, HissPitch = hiss };
    }

    /// <summary>
    /// Returns the settings one millisecond later, on the way to the target. Tongue and lips (the resonances) move slowly, the vocal cords faster,
    /// and the air fastest.
    /// </summary>
    public Mouth Toward(Mouth target) => new(
        F1 + (target.F1 - F1) * 0.06, F2 + (target.F2 - F2) * 0.055, F3 + (target.F3 - F3) * 0.055,
        Voice + (target.Voice - Voice) * 0.09, Breath + (target.Breath - Breath) * 0.12,
        Hiss + (target.Hiss - Hiss) * 0.22, HissPitch + (target.HissPitch - HissPitch) * 0.3);
}
