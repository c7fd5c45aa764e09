using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Tivane.ContentBuilder;

/// <summary>
/// Reads the kerning of an installed font: pairs of Latin letters that stand closer together or further apart than their widths say.
/// </summary>
internal static class Kerning
{
    private const char First = '!';
    private const char Last = '~';
    private const int UnitsPerSize = 1000;

    /// <returns>The pairs in ascending order, and for each pair the distance by which its second letter moves, at font size 1.</returns>
    public static (uint[] Pairs, float[] Adjustments) Of(SKTypeface typeface)
    {
        using var stream = typeface.OpenStream(out var index);
        // HarfBuzz keeps a pointer to the font's data, so the garbage collector mustn't move this array. Blob.FromStream doesn't prevent that.
        var bytes = GC.AllocateUninitializedArray<byte>(stream.Length, pinned: true);
        stream.Read(bytes, bytes.Length);
        using var blob = new Blob(Marshal.UnsafeAddrOfPinnedArrayElement(bytes, 0), bytes.Length, MemoryMode.ReadOnly);
        using var face = new Face(blob, index);
        using var font = new Font(face);
        font.SetScale(UnitsPerSize, UnitsPerSize);

        // All pairs of letters are measured as one long text. Kerning changes the width of the first letter of a pair.
        var characters = Enumerable.Range(First, Last - First + 1).Select(code => (char)code).ToArray();
        var pairs = characters.SelectMany(left => characters.Select(right => (Left: left, Right: right))).ToArray();
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(string.Concat(pairs.Select(pair => $"{pair.Left}{pair.Right}")));
        buffer.GuessSegmentProperties();
        font.Shape(buffer, Feature.Parse("-liga"), Feature.Parse("-clig"), Feature.Parse("-calt"), Feature.Parse("-ccmp"));
        var (shown, placed) = (buffer.GlyphInfos, buffer.GlyphPositions);
        if (shown.Length != pairs.Length * 2) return ([], []);

        var moved = pairs.Select((pair, i) =>
            (Pair: (uint)pair.Left << 16 | pair.Right, By: placed[i * 2].XAdvance - font.GetHorizontalGlyphAdvance(shown[i * 2].Codepoint)))
            .Where(pair => pair.By != 0).ToArray();
        GC.KeepAlive(bytes);
        return ([.. moved.Select(pair => pair.Pair)], [.. moved.Select(pair => (float)pair.By / UnitsPerSize)]);
    }
}
