namespace Tivane;

/// <summary>A heading, a paragraph, an item of a list or a picture on a <see cref="WebPage"/>.</summary>
public sealed class WebPageBlock : Component, IPointerClick
{
    /// <summary>Pictures of pages are those of the game's kit.</summary>
    private const string PictureFolder = "Tivane/Common/Image/";

    [FromScene] private Label? text;

    /// <summary>What an item begins with.</summary>
    [FromScene] private Label? mark;

    [FromScene] private Image? picture;

    private WebPage page = null!;
    private PageBlock block = null!;

    public void Setup(WebPage page, PageBlock block) => (this.page, this.block) = (page, block);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (LinkAt(pointer) is { } link) page.Follow(link.Address);
    }

    protected override void OnCreate()
    {
        if (text is not null) text.Text = block.Text;
        if (mark is not null) mark.Text = block.Mark;
        picture?.Load(PictureFolder + page.PathOf(block.Mark));
    }

    private PageLink? LinkAt(PointerEvent pointer)
    {
        if (block.Links.Count == 0 || text is null || pointer.On(text) is not { } point) return null;
        PlacedGlyph? touched = null;
        foreach (var glyph in text.Layout.Glyphs)
            if (point.Y > glyph.Pen.Y - glyph.Size * 0.4f && point.Y < glyph.Pen.Y + glyph.Size && point.X >= glyph.Pen.X) touched = glyph;
        if (touched is not { } letter || point.X > letter.Pen.X + letter.Size * 1.5f) return null;
        foreach (var link in block.Links)
            if (letter.Character >= link.First && letter.Character < link.End) return link;
        return null;
    }
}
