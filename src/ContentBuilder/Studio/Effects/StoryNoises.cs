/*
 * Builds the noises of stories from sine waves, filtered random numbers, drums and a singing
 * voice. Each entry of the list holds a function, so nothing is computed until Effect.Render calls
 * it. Helpers such as Thump and Step make one short sound, which the entries or Row add to a
 * longer wave at an offset in samples, while Air fills a whole wave with noise. The random numbers
 * here have fixed seeds, so they are the same for each build.
 */
using Tivane.Studio.Drums;
using Tivane.Studio.Mixing;
using Tivane.Studio.Signals;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Effects;

/// <summary>All noises of stories. Those that loop are quieter, because voices have to be understood over them.</summary>
public static class StoryNoises
{
    /// <summary>Loudness in LUFS: of noises close by, of those further away, and of background noises, which loop.</summary>
    private const double Near = -21, Far = -27, Around = -31;

    /// <summary>
    /// Gains inside an entry only balance its parts, because Render scales the finished mix to the
    /// given loudness. Render also lays the end of a looped entry over its beginning, which makes
    /// it 0.8 s shorter: the 8 s of rain become 7.2 s.
    /// </summary>
    public static readonly IReadOnlyList<Effect> All =
    [
        new(660000201, "door-opens", Near, static () => Wave.OfSeconds(1.3).Add(Latch()).Add(Creak(0.9), 0.5f, Wave.Samples(0.12))),
        new(660000202, "door-shuts", Near, static () => Wave.OfSeconds(1).Add(Thump(72, 0.09)).Add(Latch(), 0.9f, Wave.Samples(0.03)).Add(Skin("tom3"), 0.5f)),
        new(660000203, "knock", Near, static () => Row(1.1, [0, 0.19, 0.38], static _ => Thump(190, 0.03).Add(Kit.Single("rim"), 0.9f))),
        new(660000204, "steps", Far, static () => Row(2.6, [0, 0.52, 1.05, 1.56, 2.1], static i => Step(i, 0.8f))),
        new(660000205, "running", Far + 2, static () => Row(2.1, [0, 0.23, 0.45, 0.68, 0.9, 1.13, 1.35, 1.58], static i => Step(i, 1.1f - i * 0.1f))),
        new(660000206, "phone-rings", Near, static () => Wave.OfSeconds(2.6).Add(Ring()).Add(Ring(), 1, Wave.Samples(1.25))),
        new(660000207, "phone-buzzes", Far, static () => Row(1.5, [0, 0.75], static _ => Buzz(0.45))),
        new(660000208, "switch", Near, static () => Wave.OfSeconds(1.2).Add(Latch(), 1.2f).Add(Thump(58, 0.2), 0.9f).Add(Buzz(0.8), 0.05f, Wave.Samples(0.15))),
        new(660000209, "thud", Near, static () => Wave.OfSeconds(1.1).Add(Thump(52, 0.16)).Add(Skin("tom3"), 0.8f).Add(Latch(), 0.3f, Wave.Samples(0.16))),
        new(660000210, "paper", Far, static () => Air(0.9, 3600, 0.8, static time => Flutter(time) * Math.Sin(Math.PI * Math.Min(1, time / 0.9)))),
        new(660000211, "thunder", Near,
            static () => Hall(Wave.OfSeconds(4.5)
                .Add(Air(4.5, 110, 0.7, static time => Math.Exp(-time / 1.1) * (1 + 0.8 * Math.Sin(time * 23) * Math.Sin(time * 7.1))))
                .Add(Air(0.5, 900, 0.6, static time => Math.Exp(-time / 0.07)), 0.35f), 3)),
        new(660000212, "cat", Near, Meow),
        new(660000213, "applause", Far + 2, static () => Crowd.Applause(3.4)),

        new(660000221, "rain", Around, static () => Air(8, 5200, 0.35, static _ => 1).Add(Drops(8), 0.7f)) { Loops = true },
        new(660000222, "crowd", Around, static () => Crowd.Murmur(9)) { Loops = true },
        new(660000223, "waves", Around,
            static () => Air(12, 900, 0.4, static time => 0.3 + Math.Pow(Math.Sin(Math.PI * time / 6), 4))
                .Add(Air(12, 3800, 0.5, static time => Math.Pow(Math.Sin(Math.PI * (time / 6 - 0.12)), 8)), 0.5f)) { Loops = true },
        new(660000224, "crickets", Around - 3, Crickets) { Loops = true },
    ];

    private static Wave Row(double seconds, double[] times, Func<int, Wave> make)
    {
        var wave = Wave.OfSeconds(seconds);
        // Add changes the wave itself, so its result can be ignored. The index lets a sound differ
        // from one repetition to the next.
        for (var i = 0; i < times.Length; i++) wave.Add(make(i), 1, Wave.Samples(times[i]));
        return wave;
    }

    /// <summary>
    /// The echo is computed before Add runs, so it contains only the dry sound. The given wave
    /// itself is changed.
    /// </summary>
    private static Wave Hall(Wave dry, double seconds) => dry.Add(new Reverb(seconds).Apply(dry), 0.4f);

    /// <summary>Creates the noise of wind, water or paper around a frequency. The function returns its strength for each time in seconds.</summary>
    private static Wave Air(double seconds, double pitch, double sharpness, Func<double, double> course)
    {
        var wave = Wave.OfSeconds(seconds);
        // Two seeds give the channels unrelated noise, which sounds wide instead of coming from
        // the middle. The course runs from time 0 once per channel, so it must depend on the time
        // alone.
        foreach (var (samples, seed) in ((float[], int)[])[(wave.Left, 1), (wave.Right, 2)])
        {
            var (chance, band) = (new Random(seed), Filter.BandPass(pitch, sharpness));
            for (var i = 0; i < samples.Length; i++) samples[i] = band.Next(chance.NextSingle() * 2 - 1) * (float)course((double)i / Wave.Rate);
        }
        return wave;
    }

    /// <summary>
    /// The pitch starts 1.9 times as high and drops quickly, as when something heavy is struck.
    /// With pitch 52 and ring 0.16, the sound begins near 99 Hz and lasts 0.96 s, by which time it
    /// has faded to about 0.25 %.
    /// </summary>
    private static Wave Thump(double pitch, double ring)
    {
        double phase = 0;
        return Stroke.Make(ring * 6, 0, time =>
        {
            // Summing the phase keeps the wave unbroken while its frequency changes. This needs
            // one call per sample, in order of time.
            phase += pitch * (1 + 0.9 * Math.Exp(-time / 0.012)) / Wave.Rate;
            return Math.Sin(2 * Math.PI * phase) * Math.Exp(-time / ring) * Math.Min(1, time / 0.001);
        });
    }

    private static Wave Latch() => Row(0.3, [0, 0.055], static i => Taps.Tick(i == 0 ? 2100 : 1450, 0.012)).Add(Kit.Single("rim"), 0.5f);

    private static Wave Skin(string drum) => Kit.Single(drum);

    private static Wave Creak(double seconds)
    {
        var wood = Filter.BandPass(640, 5);
        double phase = 0;
        return Stroke.Make(seconds, 0.15f, time =>
        {
            // Wood creaks because it sticks and slips many times per second. Here it slips faster and faster.
            phase += (34 + 46 * time / seconds + 9 * Math.Sin(time * 31)) / Wave.Rate;
            // The fraction restarts at 0 with each slip, which gives a sudden push that dies away
            // before the next. The rate climbs from 34 to about 80 slips per second, wavering by
            // up to 9.
            var slip = phase % 1;
            return wood.Next((float)Math.Exp(-slip * 14)) * Math.Sin(Math.PI * time / seconds);
        });
    }

    /// <summary>
    /// Even and odd numbers are the two feet, each with its own tone and side. The number is also
    /// the seed, so the scraping differs from step to step.
    /// </summary>
    private static Wave Step(int number, float force)
    {
        var sole = Filter.BandPass(number % 2 == 0 ? 760 : 640, 0.9);
        var chance = new Random(number);
        return Stroke.Make(0.2, number % 2 == 0 ? -0.2f : 0.2f, time => sole.Next(chance.NextSingle() * 2 - 1) * Math.Exp(-time / 0.018))
            .Add(Thump(88, 0.03), 0.7f).Scale(force);
    }

    private static Wave Ring() => Chime.Play("marimba", 1.1, (0, "E5"), (0.11, "G#5"), (0.22, "B5"), (0.33, "E6"), (0.44, "B5"), (0.55, "E6"));

    private static Wave Buzz(double seconds)
    {
        double phase = 0;
        var table = Filter.LowPass(700);
        return Stroke.Make(seconds, 0, time =>
        {
            phase += 152.0 / Wave.Rate;
            // The nearer end of the sound sets the volume, so it fades over 0.02 s at both ends
            // and doesn't click.
            return table.Next(phase % 1 < 0.5 ? 0.6f : -0.6f) * Math.Min(1, Math.Min(time, seconds - time) / 0.02);
        });
    }

    /// <summary>
    /// Two sines of unrelated speed make the flapping irregular. The exponent lifts weak values,
    /// for example 0.1 to 0.25, and the result stays between 0 and 1.
    /// </summary>
    private static double Flutter(double time) => Math.Pow(Math.Abs(Math.Sin(time * 17) * Math.Sin(time * 41 + 1)), 0.6);

    private static Wave Drops(double seconds)
    {
        var (wave, chance) = (Wave.OfSeconds(seconds), new Random(4));
        // Makes 34 drops per second, so 272 for 8 s. Cubing the random number keeps most of them
        // faint: 0.5 gives a gain of only 0.0425. A tick lasts at most 8 * 0.01 = 0.08 s, so it
        // fits into the 0.1 s left free at the end.
        for (var i = 0; i < seconds * 34; i++)
            wave.Add(Taps.Tick(1500 + 3200 * chance.NextDouble(), 0.004 + 0.006 * chance.NextDouble()), 0.03f + 0.1f * MathF.Pow(chance.NextSingle(), 3),
                Wave.Samples(chance.NextDouble() * (seconds - 0.1)));
        return wave;
    }

    private static Wave Meow()
    {
        var wave = Wave.OfSeconds(1);
        // Each syllable starts where the last one ends (0.05 + 0.14 = 0.19), so they join into one
        // cry, whose pitch rises from 74 to 79 and then falls to 72.
        new Singer(new Throat(1.5) { Breath = 0.08 }).Play([new(0.05, 0.14, 74, 0.7, "mi"), new(0.19, 0.22, 79, 0.9, "a"), new(0.41, 0.3, 72, 0.7, "o")], wave);
        return wave;
    }

    /// <summary>
    /// Also used by GameEffects for the night before a card draw, so a change here is heard there
    /// too.
    /// </summary>
    internal static Wave Crickets()
    {
        var wave = Wave.OfSeconds(8);
        foreach (var (pitch, every, side, start) in ((double, double, float, double)[])[(4300, 1, -0.6f, 0), (4700, 1.6, 0.5f, 0.4), (3950, 2, 0.1f, 1.1)])
        {
            double phase = 0;
            var chirp = Stroke.Make(0.42, side, time =>
            {
                phase += pitch / Wave.Rate;
                // Negative halves of the 16 Hz sine become silence, which cuts the tone into
                // separate pulses, seven in 0.42 s.
                return Math.Sin(2 * Math.PI * phase) * Math.Pow(Math.Max(0, Math.Sin(2 * Math.PI * 16 * time)), 2) * Math.Sin(Math.PI * time / 0.42);
            });
            // One chirp is reused for all repetitions of a cricket. Different intervals keep the
            // three from falling into step, and the last chirp starts at 7.1 s and ends at 7.52 s,
            // inside the wave.
            for (var time = start; time < 7.6; time += every) wave.Add(chirp, 0.5f, Wave.Samples(time));
        }
        return wave.Add(Air(8, 1400, 0.3, static _ => 1), 0.02f);
    }
}
