using Tivane.Studio.Scores;

namespace Tivane.Studio.Instruments;

public interface IInstrument
{
    /// <summary>Plays all notes of a part, and mixes them into the given sound.</summary>
    void Play(IReadOnlyList<Note> notes, Wave into);
}
