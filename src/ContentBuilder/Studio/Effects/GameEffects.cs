using Tivane.Studio.Drums;
using Tivane.Studio.Signals;
using Tivane.Studio.Speech;

namespace Tivane.Studio.Effects;

/// <summary>
/// All sound effects except those of stories. Taps have no clear pitch, because they have to fit every song; only those on glissando notes are tuned.
/// The notes of buttons and rewards belong to one scale, so that they fit each other.
/// </summary>
public static class GameEffects
{
    /// <summary>Loudness in LUFS: of taps on notes, of controls (<see cref="Button"/>), and of special moments (<see cref="Event"/>).</summary>
    private const double Tap = -20.5;
    private const double Button = -25;
    private const double Event = -18;

    /// <param name="idols">Voice settings of the idols, who are heard in some effects.</param>
    public static IReadOnlyList<Effect> All(IReadOnlyCollection<Speaker> idols) =>
    [
        new(660000001, "check", Button, () => Chime.Play("marimba", 0.3, (0, "B5"))),
        new(660000002, "decide", Button, () => Chime.Play("musicbox", 0.7, (0, "E5"), (0.055, "B5"))),
        new(660000003, "cancel", Button, () => Chime.Play("marimba", 0.4, (0, "B4"), (0.07, "E4"))),
        new(660000004, "tab", Button - 2, () => Chime.Play("marimba", 0.25, (0, "F#5"))),
        new(660000005, "arrive", Button, () => Whoosh.Rise(0.28).Add(Chime.Play("musicbox", 0.28, (0.12, "B5")), 0.5f)),

        new(660000006, "tap-perfect", Tap, () => Taps.Crisp(6200, 0.055, 1)),
        new(660000007, "tap-good", Tap - 2, () => Taps.Crisp(3400, 0.04, 0.4)),
        new(660000008, "tap-miss", Tap - 5, () => Taps.Dull(210)),
        new(660000009, "tap-hold", Tap - 9, () => Taps.Stream(7000)),
        new(660000010, "drum-perfect", Tap, () => Taps.Drum("snare", "tambourine")),
        new(660000011, "drum-good", Tap - 2, () => Taps.Drum("rim", "shaker")),
        new(660000012, "drum-miss", Tap - 5, () => Taps.Dull(140)),
        new(660000013, "drum-hold", Tap - 9, () => Taps.Stream(4800)),
        new(660000018, "clap", Tap + 1, () => Kit.Single("clap")),
        new(660000956, "glissando-1", Tap, () => Chime.Run("E6", "F#6", "B6")),
        new(660000957, "glissando-2", Tap, () => Chime.Run("F#6", "B6", "C#7")),
        new(660000958, "glissando-3", Tap, () => Chime.Run("B6", "C#7", "E7")),
        new(660000959, "glissando-4", Tap, () => Chime.Run("C#7", "E7", "F#7", "B7")),

        new(660000021, "cheer", Event + 1, () => Crowd.Cheer(5)),
        new(660000022, "countdown", Event - 3, () => Chime.Play("marimba", 0.4, (0, "B5"), (0, "B4"))),
        new(660000023, "start", Event - 2, () => Chime.Play("bells", 1.6, (0, "E5"), (0, "B5"), (0, "E6"))),
        new(660000024, "hall", Event, static () => Crowd.Hall(10)),
        new(660000025, "on-stage", Event - 1, static () => Chime.OnStage()),
        new(660000026, "call", Event, () => Crowd.Call(idols)),
        new(660000027, "rank", Event,
            static () => Chime.Play("bells", 1.8, (0, "B5"), (0.07, "E6"), (0.14, "G#6"), (0.21, "B6")).Add(Crowd.Applause(1.8), 0.6f)),
        // Played when a card has been enhanced. It is short, because the idol speaks right after it.
        new(660000028, "hurrah", Event - 2, static () => Crowd.Cheer(1.9)),
        new(660000031, "step", Button + 1, () => Chime.Play("musicbox", 0.8, (0, "E5"), (0.06, "G#5"), (0.12, "B5"))),
        new(660000034, "jump-ready", Button + 2, () => Whoosh.Rise(0.5).Add(Chime.Play("pluck", 0.5, (0, "E4"), (0.12, "G#4"), (0.24, "B4")), 0.7f)),
        new(660000035, "jump", Button + 3, () => Whoosh.Rise(0.35).Add(Kit.Single("tom3"), 0.4f)),
        new(660000037, "beat", Tap, () => Taps.Tick(2600, 0.018)),
        new(660000038, "accent", Tap + 2, () => Taps.Tick(3900, 0.07)),
        new(660000041, "reward", Event - 2, () => Chime.Play("bells", 2.4, (0, "E5"), (0.09, "G#5"), (0.18, "B5"), (0.27, "E6"), (0.36, "G#6"))),
        new(660000042, "level-up", Event, () => Chime.Fanfare()),
        new(660000043, "count", Button - 4, () => Taps.Tick(Pitch.Frequency(95), 0.02)),
        new(660000044, "receive", Button + 2, () => Chime.Play("musicbox", 0.6, (0, "E5"), (0.004, "E6")).Add(Taps.Dull(320), 0.35f)),
        new(660000045, "stamp", Event - 5, () => Taps.Drum("tom3", "clap").Add(Taps.Dull(90), 0.8f)),
        new(660000046, "lock", Button + 2,
            () => Taps.Tick(1900, 0.02).Add(Taps.Tick(3100, 0.05), 1, Wave.Samples(0.06)).Add(Taps.Dull(240), 0.5f, Wave.Samples(0.06))),
        new(660000047, "unlock", Button + 1, () => Taps.Tick(3100, 0.03).Add(Taps.Tick(2300, 0.07), 0.8f, Wave.Samples(0.07))),
        new(660000048, "leave", Button - 2, () => Whoosh.Fall(0.24)),
        new(660000061, "page", Button, () => Whoosh.Page(0.3)),
        new(660000071, "jingle", Event - 2, static () => Chime.Jingle()),

        // Effects for the screens on which cards are drawn.
        new(660000101, "lamp", Button + 2, () => Chime.Play("pluck", 0.9, (0.03, "E3"), (0.03, "B3")).Add(Taps.Tick(1500, 0.02), 0.9f)),
        new(660000102, "paper", Event - 2, () => Whoosh.Rustle(1.5).Add(Whoosh.Rise(1.5), 0.8f)),
        new(660000103, "heartbeat", Event, () => Wave.OfSeconds(0.8).Add(Taps.Beat(62)).Add(Taps.Beat(54), 0.8f, Wave.Samples(0.21))),
        new(660000104, "postcard", Event - 4, () => Chime.Play("musicbox", 1.2, (0, "B4"), (0.08, "E5"), (0.16, "G#5"), (0.24, "B5"))),
        new(660000105, "rift", Event, () => Chime.Play("bells", 1.4, (0.02, "E6"), (0.05, "B6")).Add(Taps.Tick(4200, 0.04)).Add(Whoosh.Rise(0.45), 1.2f)),
        new(660000106, "seals", Event - 1, () => Chime.Play("bells", 1.8, (0, "E5"), (0.01, "G#5"), (0.02, "B5"), (0.03, "E6"))),
        new(660000107, "rare-seal", Event + 1,
            () => Chime.Play("bells", 2.4, (0, "B5"), (0.06, "E6"), (0.12, "G#6"), (0.18, "B6"), (0.24, "E7")).Add(Kit.Single("crash"), 0.2f)),
        new(660000108, "bloom", Event + 1,
            () => Chime.Play("bells", 2, (0.3, "E5"), (0.3, "B5"), (0.34, "E6"), (0.38, "G#6")).Add(Whoosh.Rise(0.6), 1.2f)
                .Add(Kit.Single("crash"), 0.2f, Wave.Samples(0.3))),
        new(660000109, "climb", Event + 1, static () => Chime.Climb()),
        new(660000110, "card", Event - 2, () => Chime.Play("bells", 1.2, (0, "E5"), (0.02, "B5")).Add(Kit.Single("tom3")).Add(Whoosh.Fall(0.3), 0.7f)),
        new(660000111, "dark", Event - 4, () => Chime.Play("musicbox", 1.6, (0.3, "E5"), (0.55, "B5")).Add(Whoosh.Fall(0.8), 1.6f)),
        // Background noise at the beginning of a card draw, before its music plays.
        new(660000112, "night", Button - 7, StoryNoises.Crickets) { Loops = true },
        // Letters and stars that appear one after the other during a card draw. Each gets a higher note than the last one.
        .. "E4 F#4 G#4 B4 C#5 E5 F#5 G#5 B5 E6".Split(' ')
            .Select(static (note, i) =>
                new Effect(660000121 + i, $"letter-{i + 1}", Event - 5, () => Chime.Play("marimba", 0.6, (0, note)).Add(Taps.Dull(230)))),
        .. "B4 E5 G#5 B5 E6".Split(' ')
            .Select(static (note, i) =>
                new Effect(660000131 + i, $"star-{i + 1}", Event - 3, () => Chime.Play("musicbox", 0.7, (0, note)).Add(Taps.Crisp(3000, 0.05, 0.5), 0.7f))),
    ];
}
