namespace Tivane.Studio.Voices;

/// <summary>All that a voice does over time: movements of the mouth, and pitch and loudness for every millisecond.</summary>
public sealed class Utterance(double seconds)
{
    public const int StepsPerSecond = 1000;

    private readonly List<(double Time, Mouth Mouth)> moves = [];

    public double Seconds => seconds;
    public IReadOnlyList<(double Time, Mouth Mouth)> Moves => moves;

    /// <summary>Note numbers; fractions glide between the semitones.</summary>
    public float[] Pitch { get; } = new float[(int)(seconds * StepsPerSecond) + 1];
    public float[] Loudness { get; } = new float[(int)(seconds * StepsPerSecond) + 1];

    /// <summary>Adds a syllable whose vowel begins at the given time. Its consonants come before, squeezed where there is little room.</summary>
    public void Say(Syllable syllable, double start, double end, double earliest)
    {
        var squeeze = Math.Clamp((start - earliest) / Math.Max(syllable.Lead, 1e-6), 0.3, 1);
        var time = start - syllable.Lead * squeeze;
        foreach (var (length, mouth) in syllable.Onset)
        {
            moves.Add((time, mouth));
            time += length * squeeze;
        }
        moves.Add((start, syllable.Vowel));
        if (syllable.EndsInN) moves.Add((end - Math.Min(0.09, (end - start) * 0.35), Syllable.N));
    }

    /// <summary>Ends a phrase with a little breath.</summary>
    public void FallSilent(double time)
    {
        moves.Add((time, Mouth.Silent with { Breath = 0.08 }));
        moves.Add((time + 0.09, Mouth.Silent));
    }
}
