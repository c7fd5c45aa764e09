/*
 * Pairs each picture's name with its size, its reach and a drawing action; Around turns these into
 * pictures of one atlas that are placed in the world. Kinds are taken from the enums, so a new
 * value gets its pictures without a change to the list.
 */
using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Art.Live;

namespace Tivane.Art.Catalogue;

/// <summary>Notes, the targets that they must meet, and what a tap earned.</summary>
internal static class LivePictures
{
    /// <summary>
    /// The pivot of Lane/line is moved to the middle of its lower edge after Around has made the
    /// picture; its drawing is still centred.
    /// </summary>
    public static IEnumerable<Picture> All =>
    [
        .. from kind in Enum.GetValues<NoteKind>() select Around($"Note/{Name(kind)}", 112, 112, 12, canvas => Note.Draw(canvas, kind)),
        .. from kind in Enum.GetValues<NoteKind>() select Around($"Lane/target_{Name(kind)}", 112, 112, 32, canvas => Note.Target(canvas, Note.ToneOf(kind), "")),
        Around("Lane/tap", 240, 240, 0, Flashes.Tap),
        Around("Lane/hold", 200, 200, 0, Flashes.Hold),
        Around("Lane/line", 230, 320, 0, Flashes.Line) with { Pivot = new(0.5f, 0), Scale = 1 },
        Around("Lane/perfect", 208, 208, 0, Flashes.Perfect),
        .. from kind in Enum.GetValues<JudgementKind>() select Around($"Result/{Name(kind)}", 260, 60, 24, canvas => Judgement.Draw(canvas, kind)),
        .. from digit in Enumerable.Range(0, 10) select Around($"Combo/{digit}", 56, 88, 24, canvas => Judgement.Digit(canvas, digit, isRim: false)),
        .. from digit in Enumerable.Range(0, 10) select Around($"Combo/{digit}_rim", 56, 88, 36, canvas => Judgement.Digit(canvas, digit, isRim: true)),
        Around("Combo/word", 120, 32, 20, canvas => Judgement.Word(canvas, 0, 10)),
        // Between the ends of a long note, stretched along its way.
        Around("Note/trail", 62, 16, 0, canvas => Note.Trail(canvas, new(0, -8), 62, new(0, 8), 62)),
    ];

    /// <summary>
    /// Becomes part of the path, so renaming an enum value renames its files.
    /// </summary>
    private static string Name(Enum kind) => kind.ToString().ToLowerInvariant();

    private static Picture Around(string name, float width, float height, float reach, Action<SKCanvas> draw) => new($"Tivane/Live/{name}.png", width, height, canvas =>
    {
        // Puts the origin in the middle, because the actions draw to both sides of zero: the trail
        // spans -8 to 8, which fills its height from 0 to 16.
        canvas.Translate(width / 2, height / 2);
        draw(canvas);
    })
    { Atlas = Atlases.Live, Reach = reach, IsInWorld = true };
}
