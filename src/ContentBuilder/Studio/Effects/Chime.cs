using Tivane.Studio.Instruments;
using Tivane.Studio.Mixing;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Effects;

/// <summary>Sound effects that consist of a few notes.</summary>
internal static class Chime
{
    /// <summary>Length of the reverberation in seconds.</summary>
    private const double Room = 0.9;

    public static Wave Play(string instrument, double seconds, params (double Time, string Note)[] notes) => Play(instrument, seconds, 0.12, notes);

    private static Wave Play(string instrument, double seconds, double held, (double Time, string Note)[] notes)
    {
        var wave = Wave.OfSeconds(seconds);
        Band.Instruments[instrument].Play([.. notes.Select((note, i) => new Note(note.Time, held, NoteNumber(note.Note), 0.75 + 0.05 * i))], wave);
        return wave.Add(new Reverb(Room).Apply(wave), 0.16f);
    }

    /// <summary>Plays some notes on a music box in quick succession.</summary>
    public static Wave Run(params string[] notes) => Play("musicbox", 0.6, [.. notes.Select((note, i) => (i * 0.028, note))]);

    public static Wave Fanfare()
    {
        var melody = Play("brass", 2.2, (0, "E4"), (0, "B4"), (0.13, "E4"), (0.13, "B4"), (0.26, "G#4"), (0.26, "E5"));
        return melody
            .Add(Play("brass", 1.4, (0, "E4"), (0, "B4"), (0, "E5"), (0, "G#5")), 1, Wave.Samples(0.45))
            .Add(Play("bells", 2.2, (0.45, "B5"), (0.53, "E6"), (0.61, "G#6"), (0.69, "B6")), 0.8f)
            .Add(Drums.Kit.Single("crash"), 0.25f, Wave.Samples(0.45));
    }

    /// <summary>
    /// The sound of a card draw in which a card becomes rarer than it first seemed: it trembles for 0.86 s, followed by a bright chord. The animation
    /// has the same timing.
    /// </summary>
    public static Wave Climb()
    {
        var tremble = Play("marimba", 1, [.. Enumerable.Range(0, 11).Select(static i => (i * 0.075, i % 2 == 0 ? "B4" : "C5"))]);
        return Wave.OfSeconds(3).Add(tremble).Add(Whoosh.Rise(0.86), 0.8f)
            .Add(Play("bells", 2.2, (0, "E5"), (0.02, "B5"), (0.06, "E6"), (0.1, "G#6"), (0.14, "B6")), 1, Wave.Samples(0.86))
            .Add(Drums.Kit.Single("crash"), 0.3f, Wave.Samples(0.86));
    }

    /// <summary>The sound with which a song on stage begins: a drum, a chord, and bells.</summary>
    public static Wave OnStage() =>
        Play("brass", 2.4, (0.1, "E4"), (0.1, "B4"), (0.35, "G#4"), (0.35, "E5"), (0.6, "B4"), (0.6, "G#5"))
            .Add(Play("bells", 2.4, (0.6, "E6"), (0.7, "G#6"), (0.8, "B6")), 0.7f)
            .Add(Drums.Kit.Single("tom3"), 0.5f)
            .Add(Drums.Kit.Single("crash"), 0.25f, Wave.Samples(0.6));

    /// <summary>The jingle of the radio shows: nine notes and a chord.</summary>
    public static Wave Jingle() =>
        Play("marimba", 3.4, (0, "B4"), (0.16, "E5"), (0.32, "G#5"), (0.64, "F#5"), (0.8, "E5"), (0.96, "C#5"), (1.28, "E5"), (1.44, "F#5"), (1.6, "B5"))
            .Add(Play("pluck", 3.4, (0, "E4"), (0.64, "A4"), (1.28, "B4")), 0.6f)
            .Add(Play("bells", 3.4, 1.3, [(1.6, "E5"), (1.6, "G#5"), (1.72, "B5"), (1.84, "E6")]), 0.5f)
            .Add(Play("epiano", 3.4, 1.3, [(1.6, "E3"), (1.6, "B3"), (1.6, "G#4")]), 0.25f);

    /// <summary>Returns the MIDI note number for a name such as C4 (60), F#5 or Bb3.</summary>
    private static double NoteNumber(string name) => Scale.Home(name[..^1])!.Value % 12 + 12 * (name[^1] - '0' + 1);
}
