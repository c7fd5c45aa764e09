using Tivane.Studio.Drums;
using Tivane.Studio.Mixing;
using Tivane.Studio.Scores;
using Tivane.Studio.Signals;
using Tivane.Studio.Speech;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Effects;

/// <summary>Synthesises the sounds of an audience from many single voices and claps.</summary>
internal static class Crowd
{
    private const int Voices = 56;
    private const int Hands = 420;
    private static readonly string[] Shouts = ["wa", "ya", "hyu", "wo", "ye"];

    public static Wave Cheer(double seconds)
    {
        var hall = Wave.OfSeconds(seconds);
        Gather(hall, Voices, voice => Shout(seconds, new Random(voice)));
        Clap(hall, seconds);
        return hall.Scale(0.5f).Add(new Reverb(2.2).Apply(hall), 0.7f).Soften(0.15, 1.8);
    }

    /// <summary>The applause of a few people.</summary>
    public static Wave Applause(double seconds)
    {
        var hall = Wave.OfSeconds(seconds);
        Clap(hall, seconds);
        return hall.Scale(0.4f).Add(new Reverb(1.4).Apply(hall), 0.5f).Soften(0.3, 1.2);
    }

    /// <summary>Many people who talk, as before a concert.</summary>
    public static Wave Murmur(double seconds)
    {
        var hall = Wave.OfSeconds(seconds);
        Gather(hall, Voices / 2, voice => Talk(seconds, new Random(voice + 100)));
        Filter.LowPass(850).Apply(hall);
        return hall.Add(new Reverb(1.8).Apply(hall), 0.8f);
    }

    /// <summary>The audience before a concert: first people talk, then they begin to cheer.</summary>
    public static Wave Hall(double seconds) => Wave.OfSeconds(seconds)
        .Add(Murmur(seconds * 0.7).Soften(0.8, 3), 1.6f)
        .Add(Cheer(seconds * 0.6).Soften(2.5, 1.5), 0.8f, Wave.Samples(seconds * 0.4));

    /// <summary>The idols' call before a song: all of them shout a word together. Idols with deep voices get the low notes of the chord.</summary>
    public static Wave Call(IReadOnlyCollection<Speaker> idols)
    {
        var wave = Wave.OfSeconds(1.5);
        foreach (var (voice, idol) in idols.OrderBy(static idol => idol.Pitch).Index())
        {
            var (chance, notes, pitch) = (new Random(voice), new List<Note>(), 60 + voice / 3 * 4 + voice % 3);
            var start = 0.03 * chance.NextDouble();
            foreach (var (time, length, step, syllable) in ((double, double, int, string)[])[(0, 0.16, 0, "ti"), (0.18, 0.18, 2, "va"), (0.38, 0.5, 5, "ne")])
                notes.Add(new(start + time, length, pitch + step, 0.95, syllable));
            new Singer(idol.Throat) { Seed = voice, Side = idol.Idol / 5.0 - 1 }.Play(notes, wave);
        }
        return wave.Add(new Reverb(1.6).Apply(wave), 0.4f);
    }

    private static void Gather(Wave hall, int count, Func<int, Wave> speak)
    {
        var voices = new Wave[count];
        Parallel.For(0, count, voice => voices[voice] = speak(voice));
        // The voices are mixed in a fixed order. Another order would change the rounding, and the sound always has to be exactly the same.
        foreach (var voice in voices) hall.Add(voice);
    }

    private static Wave Talk(double seconds, Random chance)
    {
        var wave = Wave.OfSeconds(seconds);
        string[] syllables = ["na", "so", "mi", "re", "ka", "to", "li", "mo"];
        var (notes, pitch) = (new List<Note>(), 50 + 18 * chance.NextDouble());
        for (var time = chance.NextDouble(); time < seconds - 0.3;)
        {
            var length = 0.12 + 0.12 * chance.NextDouble();
            notes.Add(new(time, length, pitch + 4 * chance.NextDouble(), 0.5 + 0.3 * chance.NextDouble(), syllables[chance.Next(syllables.Length)]));
            time += chance.Next(7) == 0 ? length + 1.1 * chance.NextDouble() : length;
        }
        new Singer(new Throat(0.85 + 0.3 * chance.NextDouble()) { Breath = 0.25 }) { Seed = chance.Next(100), Side = 1.6 * chance.NextDouble() - 0.8 }.Play(
            notes, wave);
        return wave;
    }

    private static Wave Shout(double seconds, Random chance)
    {
        var wave = Wave.OfSeconds(seconds);
        var notes = new List<Note>();
        for (var time = 0.1 + 0.5 * chance.NextDouble(); time < wave.Seconds - 0.4;)
        {
            var length = 0.5 + 0.9 * chance.NextDouble();
            var pitch = 54 + 22 * chance.NextDouble();
            // Each shout begins on a higher note and then falls.
            notes.Add(new(time, length * 0.4, pitch + 3, 0.9, Shouts[chance.Next(Shouts.Length)]));
            notes.Add(new(time + length * 0.4, length * 0.6, pitch, 0.8, "_"));
            time += length + 0.5 * chance.NextDouble();
        }
        new Singer(new Throat(0.85 + 0.3 * chance.NextDouble()) { Breath = 0.3 }) { Seed = chance.Next(100), Side = 1.6 * chance.NextDouble() - 0.8 }.Play(
            notes, wave);
        return wave;
    }

    private static void Clap(Wave wave, double seconds)
    {
        var chance = new Random(9);
        var clap = Kit.Single("clap");
        for (var i = 0; i < Hands; i++) wave.Add(clap, 0.2f + 0.45f * chance.NextSingle(), Wave.Samples(0.2 + chance.NextDouble() * (seconds - 0.3)));
    }
}
