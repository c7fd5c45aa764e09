using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Art.Live;

namespace Tivane.Art.Catalogue;

/// <summary>
/// Pictures for playing a song: notes, the rings where they have to be hit, the judgement of each tap, and the digits of the score.
/// </summary>
internal static class LivePictures
{
    public static IEnumerable<Picture> All =>
    [
        .. from kind in Enum.GetValues<NoteKind>() select Around($"Note/{Name(kind)}", 112, 112, 12, canvas => Note.Draw(canvas, kind)),
        Around("Note/end", 112, 112, 12, Note.End),
        .. from kind in Enum.GetValues<NoteKind>() select Around($"Lane/target_{Name(kind)}", 112, 112, 32, canvas => Note.Target(canvas, Note.ToneOf(kind), "")),
        Around("Lane/tap", 240, 240, 0, Flashes.Tap),
        Around("Lane/hold", 200, 200, 0, Flashes.Hold),
        Around("Lane/line", 230, 320, 0, Flashes.Line) with { Pivot = new(0.5f, 0), Scale = 1 },
        Around("Lane/perfect", 208, 208, 0, Flashes.Perfect),
        .. from kind in Enum.GetValues<JudgementKind>() select Around($"Result/{Name(kind)}", 260, 60, 24, canvas => Judgement.Draw(canvas, kind)),
        .. from digit in Enumerable.Range(0, 10) select Flat($"Combo/{digit}", 56, 88, 24, canvas => Judgement.Digit(canvas, digit, isRim: false)),
        .. from digit in Enumerable.Range(0, 10) select Flat($"Combo/{digit}_rim", 56, 88, 36, canvas => Judgement.Digit(canvas, digit, isRim: true)),
        .. from digit in Enumerable.Range(0, 10) select Flat($"Score/{digit}", 24, 40, 2, canvas => Judgement.ScoreSign(canvas, $"{digit}", new(0x5A, 0x4A, 0x82))),
        Flat("Score/comma", 12, 40, 2, canvas => Judgement.ScoreSign(canvas, ",", new(0x5A, 0x4A, 0x82))),
        Flat("Score/comma_added", 12, 40, 2, canvas => Judgement.ScoreSign(canvas, ",", new(0xF4, 0x46, 0x86))),
        .. from sign in Enumerable.Range(0, 11) select Flat($"Score/{(sign < 10 ? sign : "plus")}_added", 24, 40, 2, canvas => Judgement.ScoreSign(canvas, sign < 10 ? $"{sign}" : "+", new(0xF4, 0x46, 0x86))),
        Shout("ready", 620, 110, 50, "LET'S SING!", 92),
        Shout("finish", 480, 110, 50, "FINISH!", 104),
        Shout("full", 740, 110, 50, "FULL COMBO!", 104),
        Shout("perfect", 860, 110, 50, "ALL PERFECT!", 116),
        Flat("Word/clap", 220, 60, 30, canvas => Judgement.Shout(canvas, "CLAP!", 52)),
        .. from digit in Enumerable.Range(1, 3) select Shout($"{digit}", 150, 200, 60, $"{digit}", 190),
        .. from rank in (string[])["C", "B", "A", "S"] select Around($"Rank/{rank}", 170, 200, 60, canvas => Judgement.Shout(canvas, rank, 210)) with { Atlas = Atlases.Ranks },
        Flat("Combo/word", 120, 32, 20, canvas => Judgement.Word(canvas, 0, 10)),
        // The strip between the two ends of a long note. The game stretches it to the note's length. Its slanting edges are only smooth with the
        // transparent margins at both sides, which an atlas would cut off.
        Around("Note/trail", 78, 16, 0, canvas => Note.Trail(canvas, new(0, -8), 62, new(0, 8), 62)) with { Atlas = null },
    ];

    private static string Name(Enum kind) => kind.ToString().ToLowerInvariant();

    /// <summary>Returns a text or digit that the game shows over the stage.</summary>
    private static Picture Flat(string name, float width, float height, float reach, Action<SKCanvas> draw) => Around(name, width, height, reach, draw) with { Atlas = Atlases.LiveWords };

    /// <summary>
    /// Returns a word that never appears while notes are moving. These words have a texture of their own, which needn't be in memory during that
    /// time.
    /// </summary>
    private static Picture Shout(string name, float width, float height, float reach, string text, float size) =>
        Flat($"Word/{name}", width, height, reach, canvas => Judgement.Shout(canvas, text, size)) with { Atlas = Atlases.LiveShouts };

    private static Picture Around(string name, float width, float height, float reach, Action<SKCanvas> draw) => new($"Tivane/Live/{name}.png", width, height, canvas =>
    {
        canvas.Translate(width / 2, height / 2);
        draw(canvas);
    })
    { Atlas = Atlases.Live, Reach = reach };
}
