using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Voices;

/// <summary>The idols to whom a song belongs. Each sings the notes that are hers, and those that are everybody's.</summary>
public sealed record Soloists(IReadOnlyDictionary<string, Throat> Throats) : IInstrument
{
    /// <summary>How far two who sing together stand from the middle, and how many seconds apart they come in.</summary>
    private const double Side = 0.3;
    private const double Late = 0.011;

    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        var place = 0;
        foreach (var (name, throat) in Throats)
        {
            var singer = new Singer(throat) { Seed = place + 1 };
            if (Throats.Count > 1) singer = singer with { Side = Side * (2.0 * place / (Throats.Count - 1) - 1), Late = Late * place };
            singer.Play([.. notes.Where(note => note.Singer is null || note.Singer == name)], into);
            place++;
        }
    }
}
