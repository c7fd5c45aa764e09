using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Mixing;

/// <summary>Plays all parts of a song and mixes them.</summary>
public static class Mixer
{
    /// <summary>
    /// Seconds after the end of a song in which its last notes fade. <see cref="LoopTail"/> is the time after the end of a loop that is mixed into
    /// its beginning.
    /// </summary>
    private const double SongTail = 1.5;
    private const double LoopTail = 5;
    private const double EchoFeedback = 0.38;

    /// <summary>Number of parts that are synthesised at the same time. Each needs up to 50 MB of memory.</summary>
    private const int PartsAtOnce = 4;

    /// <summary>Gets the sound of each part before it is mixed with the others.</summary>
    public delegate void Listener(Part part, Wave wave);

    /// <param name="idols">The idols' voices, by their names.</param>
    public static Wave Mix(Arrangement arrangement, IReadOnlyDictionary<string, Throat> idols, Listener? listener = null)
    {
        var score = arrangement.Score;
        var singers = score.Singers.ToDictionary(static name => name, name => idols[name]);
        var length = Wave.Samples(arrangement.End + (score.Loops ? LoopTail : SongTail));
        Wave dry = new(length), space = new(length), echo = new(length);
        var ducker = new Ducker(score.Parts.Values.Where(part => Band.IsKit(part.Instrument)).SelectMany(part => arrangement.Tracks[part.Name]), length);

        foreach (var parts in score.Parts.Values.Chunk(PartsAtOnce))
        {
            // The parts are mixed in the order of the song file, not in the order in which they finish. Another order would change the rounding, and
            // the same song always has to give exactly the same file.
            var waves = new Wave[parts.Length];
            Parallel.For(0, parts.Length,
                i => waves[i] = Channel.Record(parts[i], Band.Find(parts[i].Instrument, singers), arrangement, length));
            foreach (var (part, wave) in parts.Zip(waves))
            {
                listener?.Invoke(part, wave);
                if (part.Duck > 0) ducker.Apply(wave, part.Duck);
                dry.Add(wave);
                space.Add(wave, (float)part.Space);
                if (part.Echo > 0) echo.Add(wave, (float)part.Echo);
            }
        }

        var dottedEighth = 60 / score.Tempo * 0.75;
        var echoes = new Echo(dottedEighth, EchoFeedback).Apply(echo);
        dry.Add(echoes).Add(new Reverb(ReverbSeconds(score.Tempo)).Apply(space.Add(echoes, 0.3f)));
        return score.Loops ? Mastering.FinishLoop(Wrap(dry, Wave.Samples(arrangement.End))) : Mastering.Finish(dry, SongTail);
    }

    /// <summary>Returns the length of the reverberation in seconds. Slow songs get a longer one.</summary>
    private static double ReverbSeconds(double tempo) => Math.Clamp(240 / tempo, 1.3, 2.8);

    /// <summary>Mixes what is still heard after the end of a loop into its beginning.</summary>
    private static Wave Wrap(Wave wave, int length) => wave.Cut(0, length).Add(wave.Cut(length, wave.Length - length));
}
