namespace Tivane.Studio.Voices;

/// <summary>
/// How mouth and throat stand: the first three resonances in hertz, the strength of the vocal cords, of breath and of hissing air, and the pitch of the hiss.
/// A first resonance of 0 leaves all three as the next vowel has them, and a hiss of pitch 0 lies at its second resonance.
/// </summary>
public readonly record struct Mouth(double F1, double F2, double F3, double Voice = 1, double Breath = 0, double Hiss = 0, double HissPitch = 4000)
{
    public static readonly Mouth Silent = new(0, 0, 0, 0);

    public Mouth Shaped(Mouth vowel)
    {
        var hiss = HissPitch > 0 ? HissPitch : vowel.F2 * 1.1;
        return F1 > 0 ? this with { HissPitch = hiss } : this with { F1 = vowel.F1, F2 = vowel.F2, F3 = vowel.F3, HissPitch = hiss };
    }

    /// <summary>Tongue and lips are slow, vocal cords faster, and air changes almost at once.</summary>
    public Mouth Toward(Mouth target) => new(
        F1 + (target.F1 - F1) * 0.06, F2 + (target.F2 - F2) * 0.055, F3 + (target.F3 - F3) * 0.055,
        Voice + (target.Voice - Voice) * 0.09, Breath + (target.Breath - Breath) * 0.12,
        Hiss + (target.Hiss - Hiss) * 0.22, HissPitch + (target.HissPitch - HissPitch) * 0.3);
}
