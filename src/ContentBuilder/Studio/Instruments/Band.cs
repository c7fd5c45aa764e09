/*
 * Maps instrument names to ready-made players and answers questions about those names. The table
 * is built once, when the class is first used, and its objects are shared by all callers. Find is
 * the way to get an instrument for a song: it returns the shared object, except for soloists,
 * which it creates anew with the voices it is given. The checks look at the type of the table's
 * entry, but IsBass looks only at the name.
 */
using Tivane.Studio.Drums;
using Tivane.Studio.Mixing;
using Tivane.Studio.Signals;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Instruments;

/// <summary>All instruments, by the names that song files use.</summary>
public static class Band
{
    /// <summary>
    /// Since the same object serves every song, an instrument must not carry anything over from one
    /// use to the next. Some entries wrap another instrument: the epiano plays through a chorus and
    /// the rockguitar through an amplifier. The first number of a Mode is a multiple of the note's
    /// frequency. Multiples far from whole numbers, such as 2.76, make bells sound metallic, while
    /// the piano's are only slightly stretched: its 14th is about 14.54.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, IInstrument> Instruments = new Dictionary<string, IInstrument>
    {
        // Has no voices yet: for each song, Find returns soloists with the voices of its idols.
        ["singer"] = new Soloists(new Dictionary<string, Throat>()),
        ["singers"] = new Singers(3),
        ["choir"] = new Singers(4) { Word = "u" },
        ["kit"] = new Kit(),
        ["piano"] = new Struck(PianoStrings()) { Damper = 0.35, Contact = 0.003, Knock = (0.10, 900), Shimmer = 1.6, Softness = 0.9 },
        ["epiano"] = new Chorus(new ElectricPiano()),
        ["bells"] = new Struck([new(1, 1, 3.2), new(2.76, 0.45, 1.4), new(5.4, 0.25, 0.6), new(8.93, 0.12, 0.3)]) { Knock = (0.04, 5000) },
        ["musicbox"] = new Struck([new(1, 1, 2.2), new(3.0, 0.12, 0.8), new(6.27, 0.28, 0.5)]) { Knock = (0.05, 3500) },
        ["marimba"] = new Struck([new(1, 1, 0.9), new(3.93, 0.28, 0.25), new(9.2, 0.1, 0.1)]) { Knock = (0.12, 1400) },
        ["guitar"] = new PluckedString { Strum = 0.006, Brightness = 0.5 },
        ["harp"] = new PluckedString { Ring = 4, Damper = 1.4, Brightness = 0.35, Place = 0.3 },
        ["rockguitar"] = new Amplifier(new PluckedString { Ring = 7, Damper = 0.05, Strum = 0.003, Brightness = 0.75 }, 9),
        ["pad"] = new Synth(Waveform.Saw, new(0.18, 0.5, 0.85, 0.22)) { Voices = 5, Detune = 14, Width = 0.9, Brightness = 3.2 },
        ["strings"] = new Synth(Waveform.Saw, new(0.11, 0.4, 0.9, 0.14)) { Voices = 4, Detune = 9, Width = 0.8, Brightness = 6.5, Vibrato = (0.14, 0.25) },
        ["brass"] = new Synth(Waveform.Saw,
            new(0.018, 0.25, 0.75, 0.05)) { Voices = 3, Detune = 7, Width = 0.5, Brightness = 3.5, Bite = 1.6, BiteTime = 0.12 },
        ["supersaw"] = new Synth(Waveform.Saw, new(0.006, 0.3, 0.8, 0.07)) { Voices = 7, Detune = 17, Width = 1, Brightness = 10, Bite = 0.8 },
        ["pluck"] = new Synth(Waveform.Saw, new(0.002, 0.16, 0, 0.08)) { Voices = 2, Detune = 6, Width = 0.6, Brightness = 1.6, Bite = 2.6, BiteTime = 0.09 },
        ["lead"] = new Synth(Waveform.Square,
            new(0.008, 0.2, 0.8, 0.06)) { Voices = 2, Detune = 7, Width = 0.3, Brightness = 6, Bite = 0.8, Vibrato = (0.2, 0.2) },
        ["whistle"] = new Synth(Waveform.Triangle, new(0.03, 0.2, 0.9, 0.06)) { Brightness = 5, Vibrato = (0.22, 0.15) },
        ["organ"] = new Synth(Waveform.Organ, new(0.006, 0.1, 0.95, 0.03)) { Voices = 2, Detune = 3, Width = 0.4, Brightness = 12 },
        ["bass"] = new Synth(Waveform.Saw, new(0.004, 0.35, 0.55, 0.035)) { Brightness = 4.5, Bite = 1.8, BiteTime = 0.08, Under = (0, 0.8), Drive = 0.6 },
        ["softbass"] = new Synth(Waveform.Saw, new(0.008, 0.5, 0.6, 0.06)) { Brightness = 2.2, Bite = 1, Under = (0, 0.5) },
        ["synthbass"] = new Synth(Waveform.Square,
            new(0.003, 0.18, 0.5, 0.03)) { Brightness = 3.5, Bite = 2.2, BiteTime = 0.06, Resonance = 1.4, Under = (0, 1.1), Drive = 0.4 },
    };

    /// <summary>
    /// Comes from the kit itself, so the names can't drift apart from the drums it knows.
    /// </summary>
    public static IReadOnlyCollection<string> Drums => Kit.Names;

    /// <summary>
    /// Throws a KeyNotFoundException for a name that isn't in the table, as do IsVoice and Find.
    /// </summary>
    public static bool IsKit(string instrument) => Instruments[instrument] is Kit;

    /// <summary>
    /// Goes by the ending, so bass, softbass and synthbass count. A new bass has to follow this
    /// naming to be recognized, and an unknown name causes no exception.
    /// </summary>
    public static bool IsBass(string instrument) => instrument.EndsWith("bass", StringComparison.Ordinal);

    /// <summary>
    /// The pattern covers both types, so singer, singers and choir are voices.
    /// </summary>
    public static bool IsVoice(string instrument) => Instruments[instrument] is Soloists or Singers;

    /// <param name="throats">Voices of the idols who sing the song, by their names.</param>
    public static IInstrument Find(string name, IReadOnlyDictionary<string, Throat> throats) =>
        Instruments[name] is Soloists ? new Soloists(throats) : Instruments[name];

    /// <summary>
    /// Returns the overtones of a piano string. Because the string is stiff, their frequencies are a little too high. The higher ones fade sooner.
    /// </summary>
    private static Mode[] PianoStrings() =>
        [.. Enumerable.Range(1, 14)
            .Select(k => new Mode(k * Math.Sqrt(1 + 0.0004 * k * k), 1.1 / Math.Pow(k, 1.15) * (k % 7 == 0 ? 0.3 : 1), 5.5 / (1 + 0.28 * (k - 1))))];
}
