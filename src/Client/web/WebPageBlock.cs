namespace Tivane;

/// <summary>One block of a <see cref="WebPage"/>: a title, heading, paragraph, list item or picture.</summary>
public sealed class WebPageBlock : Component, IPointerClick
{
    /// <summary>
    /// The folder of the pictures that web pages can show. They are part of the game's content and aren't downloaded with the page.
    /// </summary>
    private const string PictureFolder = "Tivane/Common/Image/";

    [FromScene] private Label? text;

    /// <summary>Shows the bullet or number of a list item.</summary>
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
        if (block.Links.Count == 0 || text is null || pointer.PositionOn(text) is not { } point) return null;
        PlacedGlyph? touched = null;
        // Finds the last character that begins left of the touched point. A line reaches from 0.4 font sizes below its baseline to one above it.
        foreach (var glyph in text.Layout.Glyphs)
            if (point.Y > glyph.Pen.Y - glyph.Size * 0.4f && point.Y < glyph.Pen.Y + glyph.Size && point.X >= glyph.Pen.X) touched = glyph;
        // A touch more than 1.5 font sizes to the right of this character's start counts as beyond the end of the line.
        if (touched is not { } letter || point.X > letter.Pen.X + letter.Size * 1.5f) return null;
        foreach (var link in block.Links)
            if (letter.Character >= link.First && letter.Character < link.End) return link;
        return null;
    }
}
