/*
 * Checks line breaking, truncation, shrinking, alignment and tags on the numbers that TextLayout
 * reports, without drawing anything. The expected values follow from the plain font: at size 10 a
 * Latin letter or a space is 5 wide, a Japanese character, an emoji or the dots "…" are 10 wide,
 * and a line is 10 high. A test sets properties and then reads results such as Lines or Glyphs,
 * which reflect the latest settings. ReadLines turns the lines back into strings for comparison.
 */
using System.Numerics;

namespace Tivane.Tests.Text;

public class TextLayoutTests
{
    private readonly TextLayout layout = new(PlainFont.Make()) { Size = 10 };

    /// <summary>
    /// Widths here can be checked by counting. "one two" takes 7 * 5 = 35 of 40, and the next word
    /// no longer fits. A word that is too long starts on a new line before it is cut, as "marvel"
    /// with 30 shows. Japanese text may break between any two characters, except that signs such as
    /// "。" or small kana don't begin a line and "「" doesn't end one. In "あいう。え" the "う" therefore
    /// moves down together with the "。". If only small kana are left, the width decides.
    /// </summary>
    [Theory]
    [InlineData("one two three", 40, "one two|three")]
    [InlineData("one two  three", 35, "one two|three")] // spaces at the end of a line take no width
    [InlineData("one\ntwo", 100, "one|two")]
    [InlineData("one\r\n\n two\n", 100, "one|| two|")]
    [InlineData("well-known", 30, "well-|known")]
    [InlineData("a marvellously", 30, "a|marvel|lously")]
    [InlineData("1,250 stones", 20, "1,25|0|ston|es")]
    [InlineData("あいうえお", 30, "あいう|えお")]
    [InlineData("あいう。え", 30, "あい|う。え")]
    [InlineData("あいうっえ", 30, "あい|うっえ")]
    [InlineData("あいラーメン", 30, "あい|ラーメ|ン")]
    [InlineData("あい「うえ」", 30, "あい|「う|え」")]
    [InlineData("あい……う", 30, "あ|い……|う")]
    [InlineData("あGoodい", 25, "あ|Good|い")]
    [InlineData("ぁぁぁぁぁ", 30, "ぁぁぁ|ぁぁ")]
    [InlineData("あ 😀い", 25, "あ 😀|い")]
    public void Lines_break_where_readers_expect_it(string text, float width, string expected)
    {
        layout.Text = text;
        layout.Box = new(0, 0, width, 0);
        Assert.Equal(expected, string.Join('|', ReadLines()));
        // There is one line more than there are separators, and each is 10 high.
        Assert.Equal(expected.Count(letter => letter == '|') * 10 + 10, layout.HeightWithin(width));
    }

    /// <summary>
    /// Filling lines greedily gives 65 and 20 for the first text, while the centred version gives
    /// 35 and 50 with the same number of lines. A line break in the text separates paragraphs, and
    /// each is balanced on its own.
    /// </summary>
    [Theory]
    [InlineData(Align.Center, "one two three four", 70, "one two|three four")]
    [InlineData(Align.Left, "one two three four", 70, "one two three|four")]
    [InlineData(Align.Center, "one\none two three four", 70, "one|one two|three four")]
    [InlineData(Align.Center, "a marvellously", 30, "a|marvel|lously")]
    [InlineData(Align.Center, "one two", 70, "one two")]
    public void Centred_lines_have_similar_lengths(Align align, string text, float width, string expected)
    {
        layout.Text = text;
        layout.Align = align;
        layout.Box = new(0, 0, width, 0);
        Assert.Equal(expected, string.Join('|', ReadLines()));
    }

    [Fact]
    public void Centred_lines_are_filled_completely_if_not_all_of_them_fit()
    {
        layout.Text = "one two three four";
        layout.Align = Align.Center;
        // The box has room for one line only. Twelve characters and the dots take 60 + 10 = 70,
        // exactly the width.
        layout.Box = new(0, 0, 70, 10);
        layout.Overflow = TextOverflow.Truncate;
        Assert.Equal(["one two thre…"], ReadLines());
    }

    [Fact]
    public void A_text_fits_into_its_preferred_size()
    {
        layout.Text = "AVA, so\nnear 三二一";
        layout.Size = 27.3f;
        layout.LetterSpacing = 1.7f;
        layout.LineSpacing = 1.1f;
        var size = layout.PreferredSize;
        // The second line is the wider one: five narrow and three wide characters with seven gaps
        // of 0.017 of the size. The first line is 1 size high and the second adds the line spacing
        // of 1.1, hence 2.1.
        Assert.Equal(new Vector2((5 * 0.5f + 3 + 0.017f * 7) * 27.3f, 2.1f * 27.3f), size, (a, b) => Vector2.Distance(a, b) < 0.01f);

        // A box of exactly this size must not cut or wrap anything, even if rounding makes a line
        // minimally wider.
        layout.Box = new(0, 0, size.X, size.Y);
        layout.Overflow = TextOverflow.Truncate;
        Assert.Equal(["AVA, so", "near 三二一"], ReadLines());
        Assert.Equal(size.Y, layout.HeightWithin(size.X), 0.001f);
    }

    [Fact]
    public void Kerning_moves_letter_pairs_together_unless_it_is_off()
    {
        layout.Text = "AVA";
        // Three letters would take 15, and kerning takes away 1 in all.
        Assert.Equal(14, layout.PreferredSize.X, 0.001f);
        layout.HasKerning = false;
        Assert.Equal(15, layout.PreferredSize.X, 0.001f);
    }

    [Theory]
    [InlineData("one two three", 30, 10, "one…")]
    [InlineData("one two three", 40, 20, "one two|three")]
    [InlineData("one two three four", 40, 20, "one two|three…")]
    [InlineData("one two", 200, 5, "one two")] // the first line is shown however low the box is
    public void A_truncated_text_ends_with_dots(string text, float width, float height, string expected)
    {
        layout.Text = text;
        layout.Box = new(0, 0, width, height);
        layout.Overflow = TextOverflow.Truncate;
        Assert.Equal(expected, string.Join('|', ReadLines()));
        // The dots must not push a shortened line over the edge.
        foreach (var line in layout.Lines) Assert.InRange(line.Width, 0, width);
    }

    [Fact]
    public void A_text_without_line_wrapping_is_truncated_at_the_edge_of_its_box()
    {
        layout.Text = "one two three";
        layout.Box = new(0, 0, 40, 100);
        layout.Wraps = false;
        // Without truncation the line may stick out of the box: it is 65 wide in a box of 40.
        Assert.Equal(["one two three"], ReadLines());
        layout.Overflow = TextOverflow.Truncate;
        Assert.Equal(["one tw…"], ReadLines());
    }

    /// <summary>
    /// "four" is twice as wide as the size, so a width of 16 allows size 8. "four four" would fit
    /// the width of 20 at size 10 in two lines, but these need a height of 20, so a height of 16
    /// again leads to 8. A width of 4 would need size 2, but SmallestSize stops at 6.
    /// </summary>
    [Theory]
    [InlineData("four", 40, 10, 10)]
    [InlineData("four", 16, 10, 8)]
    [InlineData("four four", 20, 16, 8)]
    [InlineData("four", 4, 10, 6)]
    public void A_text_shrinks_until_it_fits(string text, float width, float height, float expected)
    {
        layout.Text = text;
        layout.Box = new(0, 0, width, height);
        layout.Overflow = TextOverflow.Shrink;
        layout.SmallestSize = 6;
        Assert.Equal(expected, layout.PlacedSize, 0.11f);
        // The search may end slightly below the ideal size, but not above it, since the text would
        // then stick out.
        Assert.InRange(layout.PlacedSize, 6, expected);
    }

    /// <summary>
    /// The box reaches from -50 to 50 and from -30 to 30. The baseline lies 8 below the top of a
    /// line, so a line at the top has it at 30 - 8 = 22, and one at the bottom, whose top is at
    /// -20, has it at -28.
    /// </summary>
    [Theory]
    [InlineData(Align.Left | Align.Top, -50, 22)]
    [InlineData(Align.Center, -5, -3)]
    [InlineData(Align.Right | Align.Bottom, 40, -28)]
    public void A_text_is_aligned_within_its_box(Align align, float left, float baseline)
    {
        layout.Text = "ab";
        layout.Box = new(-50, -30, 100, 60);
        layout.Align = align;
        Assert.Equal(new Vector2(left, baseline), layout.Glyphs[0].Pen);
        Assert.Equal(new Vector2(left + 5, baseline), layout.Glyphs[1].Pen);
    }

    [Fact]
    public void Tags_change_the_letters_inside_them()
    {
        layout.Text = "a<color=FF0000>b<alpha=0.5>c</color>d</alpha><size=20>e<size=50%>f</size></size><b>g</b><br>a";
        // The line break counts as a character but has no glyph, so there are nine characters and
        // eight glyphs.
        Assert.Equal(9, layout.CharacterCount);
        var own = new Color(0, 0, 1, 0.5f);
        var colors = layout.Glyphs.ToArray().Select(glyph => layout.Tints[glyph.Tint].Apply(own)).ToArray();
        // A colour tag keeps the transparency of the text's own colour, and an alpha tag
        // multiplies it: 0.5 * 0.5 = 0.25. Tags may overlap, so "d" has lost the red but is still
        // half as opaque.
        Assert.Equal([own, new(1, 0, 0, 0.5f), new(1, 0, 0, 0.25f), new(0, 0, 1, 0.25f), own, own, own, own], colors);
        // A percentage refers to the size of the layout, not to that of the surrounding tag: 50%
        // gives 5 and not 10.
        Assert.Equal([10, 10, 10, 10, 20, 5, 10, 10], layout.Glyphs.ToArray().Select(glyph => glyph.Size));
        Assert.Equal(2, layout.Lines.Length);
        // The largest letter determines the height of a line, so the lines take 20 + 10.
        Assert.Equal(30, layout.PreferredSize.Y);
    }

    /// <summary>
    /// Unknown names, invalid values and unclosed tags count with all their characters. Only
    /// "&lt;lt&gt;" is replaced, by a single "&lt;", and the result isn't read as a tag again: the
    /// last text becomes "&lt;b&gt;&lt;lt&gt;" with 7 characters.
    /// </summary>
    [Theory]
    [InlineData("<color=banana>a", 15)]
    [InlineData("I <3 you, <fullname>!", 21)]
    [InlineData("<size=-3>a</br><alpha=2><b", 26)]
    [InlineData("<lt>b><lt>lt>", 7)]
    public void A_text_that_only_looks_like_a_tag_is_shown(string text, int count)
    {
        layout.Text = text;
        Assert.Equal(count, layout.CharacterCount);
    }

    [Fact]
    public void Tags_in_texts_can_be_switched_off()
    {
        layout.Text = "<b>a</b>";
        Assert.Equal(1, layout.CharacterCount);
        // The switch must also affect a text that has already been laid out.
        layout.HasTags = false;
        Assert.Equal(8, layout.CharacterCount);
    }

    [Fact]
    public void Repeated_text_layout_allocates_no_memory_and_an_equal_text_needs_no_new_layout()
    {
        string[] texts = ["<color=FF7896>The sea!</color> Look, <b>Rui</b>, it's even bigger than the stage!",
            "<size=20>Last one</size> in the water buys ice cream for all <alpha=0.5>nine!"];
        layout.Overflow = TextOverflow.Shrink;
        // Text and width differ from the previous round each time, also between two calls, so no
        // round can reuse the last layout.
        void Change(int times)
        {
            for (var i = 0; i < times; i++)
            {
                layout.Text = texts[i % 2];
                layout.Box = new(0, 0, 100 + i, 40);
                _ = layout.Glyphs.Length + layout.PreferredSize.X + layout.HeightWithin(80);
            }
        }
        // Lets the buffers grow and both texts pass once before the measurement.
        Change(10);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Change(100)));

        var passes = layout.Passes;
        Change(100);
        // All the results read in a round together cost one pass, even though the text has to
        // shrink.
        Assert.Equal(passes + 100, layout.Passes);

        // A new string with the same letters shows that the contents are compared and not the
        // references.
        layout.Text = new string(layout.Text);
        _ = layout.Glyphs.Length + layout.Lines.Length;
        Assert.Equal(passes + 100, layout.Passes);
    }

    /// <summary>
    /// Works only for texts without tags, because the positions in a line count characters of the
    /// layout, which leave out tags and carriage returns.
    /// </summary>
    private string[] ReadLines()
    {
        // An emoji takes two UTF-16 code units in the text, but counts as one character in the layout.
        var runes = layout.Text.Replace("\r", "").EnumerateRunes().ToArray();
        return [.. layout.Lines.ToArray().Select(line => string.Concat(runes[line.First..line.End]) + (line.IsCut ? "…" : ""))];
    }
}
