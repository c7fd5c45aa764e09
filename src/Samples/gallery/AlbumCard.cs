namespace Tivane;

/// <summary>A card in the <see cref="CardAlbum"/>: the toggle that selects it, and what is shown then.</summary>
public sealed class AlbumCard
{
    public Toggle Toggle = null!;
    public string Title = "";
    public Texture? Picture;
    public Sprite Frame = null!;
    public int Stars;

    /// <summary>Whether glittering foil covers the card.</summary>
    public bool IsRare;

    public Material? Effect;
}
