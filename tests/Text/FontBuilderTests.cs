namespace Tivane.Tests.Text;

public class FontBuilderTests
{
    private readonly Font font = GameFont.Load();

    [Theory]
    [InlineData("AZaz09 !?,.'\"é×", true)]
    [InlineData("あんアンっー、。「」（）！？【】★♪→○※…〜～ＡｚＧ９ｱﾟ", true)]
    [InlineData("亜歌姫特別腕", true)]
    [InlineData("弌한א", false)]
    public void Every_weight_has_the_characters_that_the_list_promises(string characters, bool has)
    {
        foreach (var character in characters)
        {
            Assert.Equal(has, GameFont.Characters.Contains(character));
            foreach (var face in font.Faces) Assert.Equal(has, face.Has(character));
        }
    }

    [Fact]
    public void A_damaged_file_is_told_with_its_mend()
    {
        var bytes = GameFont.Bytes;
        Assert.Contains("Remove artifacts/content", Assert.Throws<InvalidDataException>(() => Font.Read("a.font", bytes[..1000])).Message);
        // The place of a length.
        bytes.AsSpan(24, 8).Fill(0xF0);
        Assert.Contains("Remove artifacts/content", Assert.Throws<InvalidDataException>(() => Font.Read("a.font", bytes)).Message);
    }

    [Fact]
    public void A_missing_character_shows_a_box()
    {
        var layout = new TextLayout(font) { Text = "한" };
        Assert.Equal(1, layout.Glyphs.Length);
        Assert.False(layout.Glyphs[0].Glyph.IsBlank);
        Assert.InRange(layout.PreferredSize.X, 1, 24);
    }

    [Fact]
    public void Fields_fall_evenly_with_the_distance_from_an_edge()
    {
        var stroke = font[FontWeight.Bold]['l'];
        var middle = (stroke.Top + stroke.Height / 2) * font.Texture.Width + stroke.Left;
        float[] values = [.. Enumerable.Range(-(int)font.Reach, (int)font.Reach + 2).Select(x => font.Texture.Pixels!.Bytes[middle + x] / 255f)];
        Assert.All(values.Zip(values.Skip(1)), pair => Assert.Equal(1 / (2 * font.Reach), pair.Second - pair.First, 0.005f));
        Assert.InRange(0.5f, values[^3], values[^1]);
    }
}
