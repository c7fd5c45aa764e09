using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Drums;

/// <summary>
/// The drum kit. Each drum is synthesised in a few variants, which are played in turn, so that no two strokes in a row sound the same.
/// </summary>
public sealed class Kit : IInstrument
{
    private const int Takes = 3;

    private sealed record Drum(Func<Random, Wave> Make, float Level);

    private static readonly Dictionary<string, Drum> All = new()
    {
        ["kick"] = new(Skins.Kick, 1f),
        ["snare"] = new(Skins.Snare, 0.82f),
        ["brush"] = new(Skins.Brush, 0.5f),
        ["rim"] = new(Skins.Rim, 0.4f),
        ["clap"] = new(Skins.Clap, 0.55f),
        ["tom1"] = new(chance => Skins.Tom(chance, 190, -0.4f), 0.7f),
        ["tom2"] = new(chance => Skins.Tom(chance, 140, 0f), 0.75f),
        ["tom3"] = new(chance => Skins.Tom(chance, 98, 0.4f), 0.8f),
        ["hat"] = new(chance => Metal.Hat(chance, 0.035), 0.3f),
        ["open"] = new(chance => Metal.Hat(chance, 0.22), 0.3f),
        ["shaker"] = new(Metal.Shaker, 0.2f),
        ["tambourine"] = new(Metal.Tambourine, 0.24f),
        ["ride"] = new(Metal.Ride, 0.22f),
        ["crash"] = new(Metal.Crash, 0.42f),
        ["swell"] = new(Metal.Crash, 0.3f),
    };

    private static readonly Lazy<Dictionary<string, Wave[]>> Recorded = new(() => All.ToDictionary(
        drum => drum.Key,
        drum => Enumerable.Range(1, Takes).Select(take => drum.Value.Make(new Random(take))).ToArray()));

    public static IReadOnlyCollection<string> Names => All.Keys;

    public static Wave Single(string drum) => new Wave(Recorded.Value[drum][0].Length).Add(Recorded.Value[drum][0], All[drum].Level);

    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            var wave = Recorded.Value[note.Text][i % Takes];
            if (note.Text == "open" && notes.Skip(i + 1).FirstOrDefault(next => next.Text is "hat" or "open" && next.Start > note.Start) is { } next)
                wave = Choke(wave, next.Start - note.Start);
            if (note.Text == "swell") wave = Reverse(wave.Cut(0, Wave.Samples(note.Length)));
            into.Add(wave, All[note.Text].Level * MathF.Pow((float)note.Force, 1.4f), Wave.Samples(note.Start));
        }
    }

    /// <summary>Plays a cymbal backwards, so that it gets louder until the next bar begins.</summary>
    private static Wave Reverse(Wave wave)
    {
        Array.Reverse(wave.Left);
        Array.Reverse(wave.Right);
        return wave.Soften(0.05, 0.004);
    }

    /// <summary>Ends an open hi-hat at the next stroke, as a drummer does by closing it with the foot.</summary>
    private static Wave Choke(Wave wave, double seconds) =>
        seconds < wave.Seconds ? wave.Cut(0, Wave.Samples(seconds + 0.01)).Soften(0, 0.02) : wave;
}
