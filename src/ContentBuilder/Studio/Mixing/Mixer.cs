using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Mixing;

/// <summary>Plays an arrangement with the whole band.</summary>
public static class Mixer
{
    /// <summary>Seconds in which the last note of a song fades, and in which that of a loop rings on into the beginning.</summary>
    private const double SongTail = 1.5;
    private const double LoopTail = 5;
    private const double EchoFeedback = 0.38;

    /// <summary>How many parts are recorded side by side: each takes 50 MB of a song.</summary>
    private const int PartsAtOnce = 4;

    /// <summary>Hears each part on its own before it joins the mix.</summary>
    public delegate void Listener(Part part, Wave wave);

    /// <param name="idols">Their voices, by their names.</param>
    public static Wave Mix(Arrangement arrangement, IReadOnlyDictionary<string, Throat> idols, Listener? listener = null)
    {
        var score = arrangement.Score;
        var singers = score.Singers.ToDictionary(static name => name, name => idols[name]);
        var length = Wave.Samples(arrangement.End + (score.Loops ? LoopTail : SongTail));
        Wave dry = new(length), space = new(length), echo = new(length);
        var ducker = new Ducker(score.Parts.Values.Where(part => Band.IsKit(part.Instrument)).SelectMany(part => arrangement.Tracks[part.Name]), length);

        foreach (var parts in score.Parts.Values.Chunk(PartsAtOnce))
        {
            // Added in order, whoever is ready first: the same score must give the same file, to the last bit.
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

    /// <summary>Slow songs have time for a larger hall.</summary>
    private static double ReverbSeconds(double tempo) => Math.Clamp(240 / tempo, 1.3, 2.8);

    /// <summary>What rings on after the end of a loop is heard at its beginning.</summary>
    private static Wave Wrap(Wave wave, int length) => wave.Cut(0, length).Add(wave.Cut(length, wave.Length - length));
}
