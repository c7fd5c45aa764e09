using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Voices;

/// <summary>Sings notes with their syllables.</summary>
public sealed record Singer(Throat Throat) : IInstrument
{
    /// <summary>Seconds before the end of a phrase's last note at which the voice ends, to take a breath.</summary>
    private const double Breathing = 0.06;
    private const string DefaultWord = "la";

    /// <summary>The voice starts to glide to the next note this many seconds before that note begins.</summary>
    private const double GlideAhead = 0.02;

    /// <summary>The voice starts each phrase this many semitones below its first note, and then glides up.</summary>
    private const double Scoop = 1.1;
    private const double VibratoSpeed = 5.5;
    private const double VibratoDepth = 0.38;

    public int Seed { get; init; } = 1;

    /// <summary>Stereo position from -1 (left) to 1 (right).</summary>
    public double Side { get; init; }

    /// <summary>
    /// Delay behind the beat in seconds. Together with <see cref="Cents"/>, the difference from the written pitch, it lets two singers in unison
    /// sound like two people.
    /// </summary>
    public double Late { get; init; }
    public double Cents { get; init; }

    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        if (notes.Count == 0) return;
        var voice = VocalTract.Speak(Perform(notes, into.Seconds), Throat, Seed);
        var delay = Wave.Samples(Late);
        float left = (float)Math.Min(1, 1 - Side), right = (float)Math.Min(1, 1 + Side);
        for (var i = delay; i < into.Length; i++)
        {
            into.Left[i] += voice[i - delay] * left;
            into.Right[i] += voice[i - delay] * right;
        }
    }

    private Utterance Perform(IReadOnlyList<Note> notes, double seconds)
    {
        var song = new Utterance(seconds);
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            var earliest = i == 0 ? 0 : Math.Min(notes[i - 1].Start + notes[i - 1].Length * 0.6, note.Start);
            if (note.Text != "_") song.Say(Syllable.Parse(note.Text == "" ? DefaultWord : note.Text), note.Start, note.End, earliest);
            if (EndsPhrase(notes, i)) song.FallSilent(note.End - Breathing);
        }
        Shape(song, notes);
        return song;
    }

    /// <summary>
    /// Calculates pitch and loudness for each millisecond: the voice glides from note to note, starts each phrase from below, and gets a vibrato on
    /// long notes.
    /// </summary>
    private void Shape(Utterance song, IReadOnlyList<Note> notes)
    {
        double pitch = notes[0].Pitch, force = 0;
        var current = 0;
        for (var i = 0; i < song.Pitch.Length; i++)
        {
            var time = (double)i / Utterance.StepsPerSecond;
            while (current + 1 < notes.Count && notes[current + 1].Start - GlideAhead <= time)
            {
                current++;
                if (notes[current].Start > notes[current - 1].End + 0.1) pitch = notes[current].Pitch - Scoop;
            }
            var note = notes[current];
            var age = time - note.Start;
            var swell = Math.Clamp((age - 0.2) * 3, 0, 1) * Math.Clamp(note.Length * 1.6, 0, 1);
            var tremble = swell * Math.Sin(2 * Math.PI * (VibratoSpeed + 0.1 * (Seed % 4)) * age);
            pitch += (note.Pitch - pitch) * 0.045;
            force += (note.Force * Strength(note, age, swell, EndsPhrase(notes, current)) - force) * 0.03;
            song.Pitch[i] = (float)(pitch + VibratoDepth * tremble + Cents / 100);
            song.Loudness[i] = (float)(force * (1 + 0.03 * tremble));
        }
    }

    /// <summary>
    /// Returns the loudness of a note at a given time. It begins with a slight accent, gets louder if the note is long, and softer before the next
    /// note.
    /// </summary>
    private static double Strength(Note note, double age, double swell, bool last)
    {
        var accent = 0.16 * Math.Exp(-Math.Max(0, age) / 0.09);
        var ending = last ? Math.Clamp((note.Length - age) / 0.16, 0.15, 1) : Math.Clamp((note.Length - age) / 0.05, 0.75, 1);
        return (0.8 + accent + 0.16 * swell) * ending;
    }

    private static bool EndsPhrase(IReadOnlyList<Note> notes, int index) => index == notes.Count - 1 || notes[index + 1].Start > notes[index].End + 0.02;
}
