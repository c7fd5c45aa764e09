using Tivane.Studio.Signals;

namespace Tivane.Studio.Voices;

/// <summary>
/// Synthesises the sound of a voice. The tones of the vocal cords and the breath are filtered by the resonances of mouth and throat; hissing, as in
/// an s, isn't.
/// </summary>
internal sealed class VocalTract
{
    private const int Step = Wave.Rate / Utterance.StepsPerSecond;

    /// <summary>Milliseconds of silence after which the calculation pauses until the next sound.</summary>
    private const int RestAfter = 60;
    private const float Silence = 1e-4f;
    private const double UsualPitch = 350;

    /// <summary>
    /// Frequency and width of the higher resonances in hertz. They are nearly the same for all vowels, but without them a voice would sound muffled.
    /// </summary>
    private static readonly (double Frequency, double Width)[] Upper = [(4150, 260), (5200, 350), (6400, 480), (7700, 650), (9200, 850)];

    private readonly Throat throat;
    private readonly Random chance;
    private readonly Resonance[] resonances = new Resonance[3 + Upper.Length];
    private Oscillator cords = new(Waveform.Throat, UsualPitch);
    private Filter hiss = Filter.BandPass(4000, 1.4);
    private Filter sparkle = Filter.HighShelf(5200, 12);
    private Filter air = Filter.HighPass(6000);
    private Mouth mouth = new(500, 1500, 2700, 0);
    private float strength, soft;
    private double drift, evenness = 1;

    private VocalTract(Throat throat, int seed)
    {
        this.throat = throat;
        chance = new Random(seed);
        for (var i = 0; i < Upper.Length; i++) resonances[3 + i].Tune(Upper[i].Frequency * throat.Size, Upper[i].Width);
    }

    public static float[] Speak(Utterance utterance, Throat throat, int seed)
    {
        var sound = new float[Wave.Samples(utterance.Seconds)];
        var tract = new VocalTract(throat, seed);
        int move = 0, quiet = 0;
        var target = tract.mouth;
        double targetEvenness = 1;
        for (var step = 0; (step + 1) * Step <= sound.Length; step++)
        {
            while (move < utterance.Moves.Count && utterance.Moves[move].Time * Utterance.StepsPerSecond <= step)
            {
                target = utterance.Moves[move++].Mouth.Shaped(target);
                if (target.Voice > 0) targetEvenness = tract.Evenness(target, Pitch.Frequency(utterance.Pitch[step]));
            }
            var loudness = utterance.Loudness[step];
            tract.mouth = tract.mouth.Toward(target);
            tract.evenness += (targetEvenness - tract.evenness) * 0.05;
            quiet = (tract.mouth.Voice + tract.mouth.Hiss + tract.mouth.Breath) * loudness < Silence ? quiet + 1 : 0;
            if (quiet < RestAfter) tract.Sound(sound.AsSpan(step * Step, Step), utterance.Pitch[step], loudness);
        }
        return sound;
    }

    private void Sound(Span<float> sound, double note, float loudness)
    {
        // The pitch wanders by a few cents, because a perfectly steady voice would sound artificial.
        drift += (chance.NextDouble() - 0.5) * 0.03 - drift * 0.02;
        var pitch = Pitch.Frequency(note + drift);
        cords.Tune(pitch);
        Tune(mouth, pitch);
        hiss.Tune(mouth.HissPitch * Math.Sqrt(throat.Size), 1.4);

        var target = (float)(mouth.Voice * evenness) * loudness;
        var rise = (target - strength) / sound.Length;
        var breath = (float)((mouth.Breath * 0.35 + throat.Breath * mouth.Voice) * evenness * loudness);
        var hissing = (float)mouth.Hiss * loudness * 0.5f;
        // Strength of breath and voice at very high frequencies. All vowels sound alike there, so this part of the sound isn't filtered by the
        // resonances.
        var sighing = (float)throat.Breath * 0.12f;
        var shine = (float)throat.Ring * 0.2f;
        var ring = (float)throat.Ring * (0.55f + 0.45f * loudness);
        for (var i = 0; i < sound.Length; i++)
        {
            strength += rise;
            var noise = chance.NextSingle() * 2 - 1;
            var voiced = cords.Next();
            soft += (voiced - soft) * 0.12f;
            var value = (soft + (voiced - soft) * ring) * strength + noise * breath;
            for (var r = 0; r < resonances.Length; r++) value = resonances[r].Next(value);
            sound[i] = 0.3f * sparkle.Next(value) + hiss.Next(noise) * hissing + air.Next(noise * sighing + voiced * shine) * strength;
        }
    }

    private void Tune(Mouth shape, double pitch)
    {
        // For high notes, the lowest resonance is raised to the pitch of the note. Singers do the same by opening the mouth, to be loud enough.
        resonances[0].Tune(Math.Max(shape.F1 * throat.Size, pitch * 1.03), 75 + pitch * 0.16);
        resonances[1].Tune(shape.F2 * throat.Size, 110 + pitch * 0.1);
        resonances[2].Tune(shape.F3 * throat.Size, 170 + pitch * 0.05);
    }

    /// <summary>
    /// Returns the factor that makes this vowel about as loud as all others. Without it, open vowels would be much louder than closed ones.
    /// </summary>
    private double Evenness(Mouth shape, double pitch)
    {
        Tune(shape, pitch);
        double power = 0;
        for (var overtone = 1; overtone * pitch < 5000; overtone++)
        {
            var frequency = overtone * pitch;
            var response = resonances.Aggregate(1.0, (product, resonance) => product * resonance.Response(frequency));
            power += Math.Pow(response / overtone, 2) * frequency / (frequency + 600);
        }
        return Math.Pow(power, -0.4) * 1.6;
    }
}
