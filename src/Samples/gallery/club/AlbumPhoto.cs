namespace Tivane;

/// <summary>A cell in the grid of the <see cref="PhotoAlbum"/>.</summary>
public sealed class AlbumPhoto : Component
{
    [FromScene] private Image? picture;
    [FromScene] private IShowsText? number;

    public int Index { get; private set; }

    public void Show(int index, Sprite sprite, string text)
    {
        Index = index;
        picture!.Sprite = sprite;
        number!.Text = text;
    }
}
