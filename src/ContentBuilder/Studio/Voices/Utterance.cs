namespace Tivane.Studio.Voices;

/// <summary>Everything that a voice does over time: the movements of the mouth, and pitch and loudness for each millisecond.</summary>
public sealed class Utterance(double seconds)
{
    public const int StepsPerSecond = 1000;

    private readonly List<(double Time, Mouth Mouth)> moves = [];

    public double Seconds => seconds;
    public IReadOnlyList<(double Time, Mouth Mouth)> Moves => moves;

    /// <summary>The pitch at each millisecond as a MIDI note number. Fractions lie between two semitones.</summary>
    public float[] Pitch { get; } = new float[(int)(seconds * StepsPerSecond) + 1];
    public float[] Loudness { get; } = new float[(int)(seconds * StepsPerSecond) + 1];

    /// <summary>
    /// Adds a syllable whose vowel begins at <paramref name="start"/>. Its consonants come before the vowel; they are shortened if there is too
    /// little time since <paramref name="earliest"/>.
    /// </summary>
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

    /// <summary>Ends a phrase with a short, soft breath.</summary>
    public void FallSilent(double time)
    {
        moves.Add((time, Mouth.Silent with { Breath = 0.08 }));
        moves.Add((time + 0.09, Mouth.Silent));
    }
}
