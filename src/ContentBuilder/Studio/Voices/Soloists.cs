using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Voices;

/// <summary>The idols who sing a song. Each sings the notes that belong to her, and those that belong to all.</summary>
public sealed record Soloists(IReadOnlyDictionary<string, Throat> Throats) : IInstrument
{
    /// <summary>
    /// Distance of the outermost idols from the middle of the stereo field. <see cref="Late"/> is the delay from one idol to the next, in seconds.
    /// </summary>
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
