/*
 * Checks the built game font: its characters, kerning and distance field, how damaged data is
 * reported and how a missing character is laid out. GameFont supplies the built files, and each
 * test case reads its own font from them.
 */
namespace Tivane.Tests.Text;

public class FontBuilderTests
{
    private readonly Font font = GameFont.Load();

    [Theory]
    [InlineData("AZaz09 !?,.'\"é×", true)]
    [InlineData("あんアンっー、。「」（）！？【】★♪→○※…〜～ＡｚＧ９ｱﾟ", true)]
    [InlineData("亜歌姫特別腕", true)]
    [InlineData("弌한א", false)]
    public void Every_font_weight_has_all_characters_of_the_character_list(string characters, bool has)
    {
        foreach (var character in characters)
        {
            Assert.Equal(has, GameFont.Characters.Contains(character));
            foreach (var face in font.Faces) Assert.Equal(has, face.Has(character));
        }
    }

    [Fact]
    public void A_damaged_font_file_is_reported_with_the_remedy()
    {
        // This is a copy, so overwriting it below does not damage the file that other tests share.
        var bytes = GameFont.Bytes;
        Assert.Contains("Remove artifacts/content", Assert.Throws<InvalidDataException>(() => Font.Read("a.font", bytes[..1000])).Message);
        // Overwrites a length that is stored in the file.
        bytes.AsSpan(24, 8).Fill(0xF0);
        Assert.Contains("Remove artifacts/content", Assert.Throws<InvalidDataException>(() => Font.Read("a.font", bytes)).Message);
    }

    [Fact]
    public void A_missing_character_is_shown_as_a_box()
    {
        // The font lacks this character, yet it must still yield a visible glyph with a width.
        var layout = new TextLayout(font) { Text = "한" };
        Assert.Equal(1, layout.Glyphs.Length);
        Assert.False(layout.Glyphs[0].Glyph.IsBlank);
        Assert.InRange(layout.PreferredSize.X, 1, 24);
    }

    [Fact]
    public void The_fonts_kerning_moves_a_T_closer_to_the_L_before_it_but_not_an_L_to_the_T_before_it() => Assert.All(font.Faces, static face =>
    {
        Assert.InRange(face.Kerning('L', 'T'), -0.3f, -0.05f);
        Assert.Equal(0, face.Kerning('T', 'L'));
    });

    [Fact]
    public void The_distance_field_of_a_glyph_changes_evenly_across_its_edge()
    {
        var stroke = font[FontWeight.Bold]['l'];
        var middle = (stroke.Top + stroke.Height / 2) * font.Texture.Width + stroke.Left;
        // Reads one row of pixels from Reach left of the glyph's edge to one pixel inside it. The
        // value rises from 0 to 1 over twice the reach: a reach of 10 would give steps of 0.05.
        float[] values = [.. Enumerable.Range(-(int)font.Reach, (int)font.Reach + 2).Select(x => font.Texture.Pixels!.Bytes[middle + x] / 255f)];
        Assert.All(values.Zip(values.Skip(1)), pair => Assert.Equal(1 / (2 * font.Reach), pair.Second - pair.First, 0.005f));
        // These are the pixels at -1 and +1, so the edge value 0.5 must lie between them.
        Assert.InRange(0.5f, values[^3], values[^1]);
    }
}
