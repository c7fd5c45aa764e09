using Tivane.Studio.Scores;

namespace Tivane.Studio.Instruments;

/// <summary>Base class of instruments that synthesise each note separately.</summary>
public abstract record Keyed : IInstrument
{
    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        float[] left = [], right = [];
        foreach (var note in notes)
        {
            var start = Wave.Samples(note.Start);
            var length = Math.Min(Wave.Samples(note.Length + Tail(note)), into.Length - start);
            if (length <= 0) continue;
            if (left.Length < length) (left, right) = (new float[length], new float[length]);
            Array.Clear(left, 0, length);
            Array.Clear(right, 0, length);
            // The random numbers depend only on the note, so that the same song always gives exactly the same sound.
            Strike(note, left.AsSpan(0, length), right.AsSpan(0, length), new Random(start * 31 + (int)(note.Pitch * 100)));
            for (var i = 0; i < length; i++)
            {
                into.Left[start + i] += left[i];
                into.Right[start + i] += right[i];
            }
        }
    }

    /// <summary>Returns how many seconds the note can be heard after its end.</summary>
    protected abstract double Tail(Note note);

    protected abstract void Strike(Note note, Span<float> left, Span<float> right, Random chance);

    /// <summary>Fades the sound after the end of the note. It falls by 60 dB within the given seconds.</summary>
    protected static void Damp(Note note, double seconds, Span<float> left, Span<float> right)
    {
        var decay = MathF.Exp(-6.9f / (float)(seconds * Wave.Rate));
        var level = 1f;
        for (var i = Wave.Samples(note.Length); i < left.Length; i++)
        {
            level *= decay;
            left[i] *= level;
            right[i] *= level;
        }
    }
}
