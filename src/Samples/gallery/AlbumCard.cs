namespace Tivane;

/// <summary>What the <see cref="CardAlbum"/> shows when one of its small cards is chosen.</summary>
public sealed class AlbumCard
{
    public Toggle Toggle = null!;
    public string Title = "";
    public Texture? Picture;
    public Sprite Frame = null!;
    public int Stars;

    /// <summary>Foil that glitters.</summary>
    public bool IsRare;

    public Material? Effect;
}
