/*
 * Draws the shared text through a Batch, reads the pixels back and compares whole pictures with
 * each other, so no reference images have to be stored. Draw and Picture use the normal drawing
 * path, while DrawWholeFields builds a plainer, more wasteful picture by hand, against which the
 * economical quads are measured. The tests change the text field before they draw. xUnit creates a
 * new instance of the class for each test case, so such changes don't reach the next one.
 */
using System.Numerics;

namespace Tivane.Tests.Text;

/// <summary>Draws texts into a small window and compares their pixels.</summary>
public sealed class TextDrawingTests : IDisposable
{
    private const int Width = 200;
    private const int Height = 80;

    /// <summary>
    /// One unit of the layout is one pixel, with the origin at the lower left and y pointing up.
    /// </summary>
    private static readonly Matrix4x4 toClip = Matrix4x4.CreateOrthographicOffCenter(0, Width, 0, Height, -1, 1);

    /// <summary>
    /// Tests also pick styles by position: the one at index 2 must have an outline, because the
    /// test that counts quads relies on letters having two parts.
    /// </summary>
    private static readonly TextStyle[] styles =
    [
        new(),
        new() { FaceDilation = 0.2f },
        new() { FaceDilation = 0.2f, OutlineWidth = 0.2f, Outline = Color.Black },
        new() { OutlineWidth = 0.3f, OutlineSoftness = 0.3f, Outline = Color.Black },
        new() { Underlay = Color.Black, UnderlayOffset = new(0.4f, -0.5f), UnderlaySoftness = 0.5f },
        new() { Underlay = Color.Black, UnderlayOffset = new(-0.5f, 0.3f), UnderlayDilation = 0.3f, OutlineWidth = 0.1f, Outline = Color.Black },
    ];

    private readonly GameWindow window = new("Test", Width, Height, isUnseen: true);
    private readonly Batch batch;
    private readonly TextLayout text =
        new(GameFont.Load()) { Text = "AVE姫", Size = 40, Weight = FontWeight.ExtraBold, Box = new(10, 0, 0, Height), Align = Align.Left };

    public TextDrawingTests() => batch = new(window.Device);

    public static TheoryData<int> Styles => [.. Enumerable.Range(0, styles.Length)];

    public void Dispose() => window.Dispose();

    [Fact]
    public void Letters_cover_the_outlines_and_the_outlines_cover_the_underlays_of_neighbouring_letters()
    {
        // Letter spacing is given in hundredths of the size, so at size 40 this pushes the letters
        // 4 pixels closer together and makes their outlines reach their neighbours.
        text.LetterSpacing = -10;
        var outlined = new TextStyle { FaceDilation = 0.25f, OutlineWidth = 0.25f, Outline = new(1, 0, 0) };
        var faces = Draw(new());
        var outlines = Draw(outlined);
        var rims = Draw(outlined with { Underlay = new(0, 0, 1), UnderlayDilation = 0.9f });
        AssertKeeps(faces, outlines, 0xFFFFFFFF);
        AssertKeeps(outlines, rims, 0xFFFFFFFF);
        // This is opaque red, the colour of the outline.
        AssertKeeps(outlines, rims, 0xFF0000FF);
    }

    /// <summary>
    /// To save time, quads are no larger than their letters need, and letters that don't touch take one quad instead of two. Neither may change the
    /// picture.
    /// </summary>
    [Theory]
    [MemberData(nameof(Styles))]
    public void Smaller_and_fewer_quads_draw_the_same_text(int style)
    {
        (text.Text, text.LineSpacing) = ("AVE姫lil\ngjT", 0.6f);
        foreach (var (size, spacing) in (ReadOnlySpan<(float, float)>)[(14, 0), (30, 0), (30, -15), (30, 20)])
        {
            (text.Size, text.LetterSpacing) = (size, spacing);
            // Faces are white, the background has half of the green, and outlines and underlays
            // are black in these styles. The green byte alone therefore tells them apart, and it
            // may differ by up to 8 of 255.
            var (least, whole) = (Draw(styles[style]), Picture(() => DrawWholeFields(styles[style])));
            Assert.All(least.Zip(whole), pixels => Assert.InRange(Math.Abs((byte)(pixels.First >> 8) - (byte)(pixels.Second >> 8)), 0, 8));
        }
    }

    [Theory]
    [InlineData(40, 4)]
    [InlineData(-5, 6)]
    public void Letters_are_drawn_twice_only_where_they_touch(float spacing, int quads)
    {
        // With wide spacing the four letters take one quad each. At -5 two of them need a second
        // quad, which makes 4 + 2 = 6.
        text.LetterSpacing = spacing;
        batch.ResetCounts();
        Draw(styles[2]);
        Assert.Equal(quads, batch.QuadCount);
    }

    [Fact]
    public void Revealing_the_characters_of_a_text_needs_no_new_layout()
    {
        text.HasKerning = false;
        text.Text = "AV <b>E</b>…";
        // Tags don't count as characters, so the first four are A, V, the space and E, and the
        // dots stay hidden.
        var part = Picture(() => batch.Draw(text, new(), toClip, visibleCount: 4));
        var passes = text.Passes;
        Assert.NotEqual(part, Draw(new()));
        Assert.Equal(passes, text.Passes);
        text.Text = "AV <b>E</b>";
        Assert.Equal(part, Draw(new()));
    }

    [Fact]
    public void Drawing_texts_allocates_no_memory()
    {
        // Draws once before measuring, so that the layout and whatever is created on first use
        // already exist. The measured loop calls the batch directly, because Picture allocates
        // arrays.
        Draw(styles[^1]);
        batch.Begin(null, 0, 0, Width, Height);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() =>
        {
            for (var i = 0; i < 100; i++) batch.Draw(text, styles[^1], toClip);
        }));
    }

    private static void AssertKeeps(uint[] before, uint[] after, uint color)
    {
        // Without this check, a picture that lacks the colour would pass, as there would be no
        // pixels to compare.
        Assert.Contains(color, before);
        Assert.All(before.Zip(after).Where(pixels => pixels.First == color), pixels => Assert.Equal(color, pixels.Second));
    }

    private uint[] Draw(TextStyle style) => Picture(() => batch.Draw(text, style, toClip));

    /// <returns>The pixels as numbers whose lowest byte is red.</returns>
    private uint[] Picture(Action draw)
    {
        batch.Begin(null, 0, 0, Width, Height);
        batch.Clear(new(0, 0.5f, 0.5f));
        draw();
        var pixels = batch.ReadPixels(null, 0, 0, Width, Height);
        return [.. Enumerable.Range(0, pixels.Length / 4).Select(i => BitConverter.ToUInt32(pixels, i * 4))];
    }

    /// <summary>
    /// Draws every letter with its full distance field. If the style has an outline or underlay,
    /// all back parts come before all faces, so that no back part covers a neighbour's face.
    /// </summary>
    private void DrawWholeFields(TextStyle style)
    {
        foreach (var part in style.HasOutline || style.HasUnderlay ? (GlyphPart[])[GlyphPart.Back, GlyphPart.Face] : [GlyphPart.Face])
        {
            var corners = batch.Glyphs(text.Font.Texture, text.Glyphs.Length);
            new GlyphQuads(text, style, toClip, new(Width, Height), 1).Write(text.Glyphs, part, corners);
            for (var i = 0; i < text.Glyphs.Length; i++) Widen(corners.Slice(i * 4, 4), text.Glyphs[i].Glyph);
        }
    }

    /// <summary>
    /// Enlarges a quad to the whole field of its glyph plus half a texel, without moving or scaling
    /// the letter in it.
    /// </summary>
    private void Widen(Span<GlyphVertex> corners, Glyph glyph)
    {
        var (size, reach) = (new Vector2(text.Font.Texture.Width, text.Font.Texture.Height), text.Font.Reach + 0.5f);
        var (first, last) = ((new Vector2(glyph.Left, glyph.Top) - new Vector2(reach)) / size,
            (new Vector2(glyph.Left + glyph.Width, glyph.Top + glyph.Height) + new Vector2(reach)) / size);
        var (from, way) = (corners[0], corners[2].Position - corners[0].Position);
        // Corners 0 and 2 lie diagonally opposite, so their distance gives the change of position
        // per texture unit on both axes, including its sign. It must be calculated before the loop
        // overwrites these corners.
        var perUv = new Vector2(way.X, way.Y) / (corners[2].Uv - corners[0].Uv);
        Vector2[] places = [new(first.X, last.Y), last, new(last.X, first.Y), first];
        for (var i = 0; i < 4; i++)
        {
            var moved = (places[i] - from.Uv) * perUv;
            (corners[i].Uv, corners[i].Position) = (places[i], from.Position + new Vector4(moved, 0, 0));
        }
    }
}
