using Tivane.Studio.Scores;

namespace Tivane.Studio.Instruments;

public interface IInstrument
{
    /// <summary>Adds a whole part to a sound.</summary>
    void Play(IReadOnlyList<Note> notes, Wave into);
}
