using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Voices;

/// <summary>Several singers in unison. Their voices, timing, pitch and stereo positions differ slightly.</summary>
public sealed record Singers(int Count) : IInstrument
{
    /// <summary>Syllable to sing on every note. If empty, the song's words are sung.</summary>
    public string Word { get; init; } = "";

    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        var sung = Word == "" ? notes : [.. notes.Select(note => note with { Text = Word })];
        for (var i = 0; i < Count; i++)
        {
            var place = Count == 1 ? 0 : 2.0 * i / (Count - 1) - 1;
            new Singer(new Throat(1 + 0.05 * place) { Breath = 0.08, Ring = 0.7 })
            {
                Seed = i + 2,
                Side = place * 0.7,
                Late = 0.004 + 0.007 * ((i * 2 + 1) % Count),
                Cents = place * 7,
            }.Play(sung, into);
        }
    }
}
