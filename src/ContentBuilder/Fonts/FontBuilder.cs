using System.Numerics;
using System.Text;
using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Builds the game's font from fonts installed on this computer. It contains each character as a distance field, from which the game draws it in any
/// size and with any outline.
/// </summary>
public static class FontBuilder
{
    public const string FontPath = "Tivane/Font/Letters.font";

    /// <summary>Path of a text file that contains all characters of the font.</summary>
    public const string CharactersPath = "Tivane/Font/Letters SDF.txt";

    /// <summary>Font size of the letters in the font's texture, in pixels. If they were larger, they wouldn't all fit into one texture.</summary>
    public const int PixelsPerSize = 40;

    /// <summary>
    /// Distance in pixels up to which the distance fields extend beyond the letters. A quarter of the font size is enough for a thick outline with a
    /// shadow. More would take space in the texture and make the letters' edges less precise.
    /// </summary>
    private const int Reach = 10;

    /// <summary>Width in pixels of the border that <see cref="GlyphPicture"/> adds around each letter.</summary>
    private const int Margin = Reach + 1;

    /// <summary>Height of a line at font size 1. <see cref="CapitalHeight"/> is that of a capital letter.</summary>
    private const float LineHeight = 1.45f;
    private const float CapitalHeight = 0.73f;

    private static readonly FontWeight[] Weights = Enum.GetValues<FontWeight>();

    private static string Characters => CharacterSet.Signs + CharacterSet.Kanji;

    public static Job Job => new(FontPath, TypefaceRevisions, static () => Build(Characters));

    /// <summary>
    /// Identifies the versions of the fonts installed on this computer. After a change, everything that contains letters is built again.
    /// </summary>
    internal static string TypefaceRevisions { get; } = string.Join(' ', Weights.SelectMany(SystemFont.In).Select(static font => font.Revision));

    private static IEnumerable<(string Path, byte[] Bytes)> Build(string characters)
    {
        var typefaces = Weights.ToDictionary(weight => weight, SystemFont.In);
        var drafts = Weights.ToDictionary(weight => weight, weight => Draft(characters, typefaces[weight][0], typefaces[FontWeight.Bold]));
        // Outlines are read on a single thread: the font library locks its fonts, so several threads would wait longer than the work takes.
        var outlines = drafts.Values.SelectMany(drafts => drafts).Select(draft => draft.Picture).Distinct()
            .Select(picture => (Picture: picture, Outline: picture.Font.Outline(picture.Drawn))).ToArray();
        var pictures = SideBySide.Do(outlines, static drawn => (drawn.Picture, GlyphPicture.Of(drawn.Outline, PixelsPerSize, Reach))).ToDictionary();
        var missing = GlyphPicture.Of(MissingSign(), PixelsPerSize, Reach);
        var page = new GlyphPage([missing, .. pictures.Values]);

        FontFace Face(FontWeight weight)
        {
            var (pairs, adjustments) = Kerning.Of(typefaces[weight][0].Typeface);
            var box = Place(missing, page) with { Advance = 0.8f };
            return new(weight, [box, .. drafts[weight].Select(draft => Place(draft, pictures[draft.Picture], page, DilationOf(draft, weight)))], pairs,
                adjustments);
        }
        // The baseline is placed so that capital letters are in the middle of a line. Then labels look centred on their buttons.
        var descent = (LineHeight - CapitalHeight) / 2;
        var font = new Font(new(page.Width, page.Height, TextureFormat.Single) { DistanceRange = 2 * Reach }, SideBySide.Do(Weights, Face))
        {
            PixelsPerSize = PixelsPerSize, Ascent = LineHeight - descent, Descent = descent,
        };
        yield return (FontPath, FontFile.Write(font, page.Pixels));
        yield return (CharactersPath, Encoding.UTF8.GetBytes([.. drafts[FontWeight.Bold].Select(draft => draft.Character)]));
    }

    /// <summary>
    /// Chooses an installed font for every character. Kanji are stored in one weight only, which the game makes thinner or thicker when it draws
    /// them: they occur mostly in players' names, and three weights would need three textures.
    /// </summary>
    /// <param name="own">The best font of the weight for which characters are chosen.</param>
    /// <param name="body">All suitable bold fonts, the best one first. They provide the kanji, and characters that the other font lacks.</param>
    private static GlyphDraft[] Draft(string characters, SystemFont own, IReadOnlyList<SystemFont> body)
    {
        GlyphDraft? Find(char character)
        {
            if (!CharacterSet.Kanji.Contains(character) && own.Has(character)) return new(character, own, character);
            if (CharacterSet.NarrowOf(character) is { } narrow && own.Has(narrow)) return new(character, own, narrow);
            return body.FirstOrDefault(font => font.Has(character)) is { } font ? new(character, font, character) : null;
        }
        return [.. characters.Select(Find).OfType<GlyphDraft>()];
    }

    /// <summary>
    /// Returns by how much the strokes of a character have to grow to match this weight, if its picture was made for another weight or font. A value
    /// of 1 is the reach of the distance field.
    /// </summary>
    private static float DilationOf(GlyphDraft draft, FontWeight weight)
    {
        var dilation = (Typefaces.StrokeWidth(SystemFont.Of(weight)) - draft.Font.StrokeWidth) / 2 * PixelsPerSize / Reach;
        // Kanji with many strokes would become illegible if their strokes grew as much as those of letters.
        return dilation > 0 && CharacterSet.Kanji.Contains(draft.Character) ? dilation / 2 : dilation;
    }

    private static Glyph Place(GlyphDraft draft, GlyphPicture picture, GlyphPage page, float dilation)
    {
        var glyph = Place(picture, page);
        return glyph with { Character = draft.Character, Advance = draft.Advance, Offset = glyph.Offset + new Vector2(draft.Shift, 0), Dilation = dilation };
    }

    private static Glyph Place(GlyphPicture picture, GlyphPage page)
    {
        if (picture.Width == 0) return default;
        var (left, top) = page.PlaceOf(picture);
        return new()
        {
            Left = (ushort)(left + Margin), Top = (ushort)(top + Margin), Width = (ushort)(picture.Width - 2 * Margin),
            Height = (ushort)(picture.Height - 2 * Margin),
            Offset = (picture.Offset + new Vector2(Margin, -Margin)) / PixelsPerSize,
        };
    }

    /// <summary>Returns the outline of an empty frame, which the game draws for characters that the font doesn't contain.</summary>
    private static SKPath MissingSign()
    {
        using var path = new SKPathBuilder();
        path.AddRect(new(0.08f, -CapitalHeight, 0.72f, 0), SKPathDirection.Clockwise);
        path.AddRect(new(0.16f, 0.08f - CapitalHeight, 0.64f, -0.08f), SKPathDirection.CounterClockwise);
        return path.Detach();
    }
}
