using System.Numerics;
using System.Text;
using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Makes the game's font from the typefaces of this computer: each character once, as a distance field from which the game draws it in any
/// size and with any outline.
/// </summary>
public static class FontBuilder
{
    public const string FontPath = "Tivane/Font/Letters.font";

    /// <summary>All characters that the font has, as a text.</summary>
    public const string CharactersPath = "Tivane/Font/Letters SDF.txt";

    /// <summary>How many pixels a text of size 1 takes in the texture: with that many, all characters have room in one.</summary>
    public const int PixelsPerSize = 40;

    /// <summary>
    /// How far the fields reach beyond the letters, in pixels: a quarter of the size, which is what a thick outline with a shadow below it
    /// takes. More would cost room in the texture, and exactness at the edge.
    /// </summary>
    private const int Reach = 10;

    private const int Margin = Reach + 1;

    private const float LineHeight = 1.45f;
    private const float CapitalHeight = 0.73f;

    private static readonly FontWeight[] Weights = Enum.GetValues<FontWeight>();

    private static string Characters => CharacterSet.Signs + CharacterSet.Kanji;

    public static Job Job => new(FontPath, TypefaceRevisions, static () => Build(Characters));

    /// <summary>Differs when the typefaces of this computer do.</summary>
    internal static string TypefaceRevisions { get; } = string.Join(' ', Weights.SelectMany(SystemFont.In).Select(static font => font.Revision));

    private static IEnumerable<(string Path, byte[] Bytes)> Build(string characters)
    {
        var typefaces = Weights.ToDictionary(weight => weight, SystemFont.In);
        var drafts = Weights.ToDictionary(weight => weight, weight => Draft(characters, typefaces[weight][0], typefaces[FontWeight.Bold]));
        // Outlines come one at a time: typefaces make other threads wait, for longer than their work takes.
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
        // Letters stand so that capitals are in the middle of a line: labels then look centred on their buttons.
        var descent = (LineHeight - CapitalHeight) / 2;
        var font = new Font(new(page.Width, page.Height, TextureFormat.Single) { DistanceRange = 2 * Reach }, SideBySide.Do(Weights, Face))
        {
            PixelsPerSize = PixelsPerSize, Ascent = LineHeight - descent, Descent = descent,
        };
        yield return (FontPath, FontFile.Write(font, page.Pixels));
        yield return (CharactersPath, Encoding.UTF8.GetBytes([.. drafts[FontWeight.Bold].Select(draft => draft.Character)]));
    }

    /// <summary>
    /// Chooses a typeface for every character. Kanji stand in the texture in one weight only and are made lighter or heavier from there: the
    /// game's texts hardly use them, players' names do, and three weights would take three textures.
    /// </summary>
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

    /// <summary>What brings a picture from another typeface or weight to the strokes of this one, as a share of the fields' reach.</summary>
    private static float DilationOf(GlyphDraft draft, FontWeight weight)
    {
        var dilation = (Typefaces.StrokeWidth(SystemFont.Of(weight)) - draft.Font.StrokeWidth) / 2 * PixelsPerSize / Reach;
        // Kanji of many strokes would clog: heavy ones are drawn with thinner strokes than heavy letters.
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

    /// <summary>An empty frame, which nobody takes for a letter.</summary>
    private static SKPath MissingSign()
    {
        using var path = new SKPathBuilder();
        path.AddRect(new(0.08f, -CapitalHeight, 0.72f, 0), SKPathDirection.Clockwise);
        path.AddRect(new(0.16f, 0.08f - CapitalHeight, 0.64f, -0.08f), SKPathDirection.CounterClockwise);
        return path.Detach();
    }
}
