namespace Tivane;

/// <summary>A tab of the <see cref="GalleryView"/> with the page that it opens.</summary>
public sealed class GalleryTab
{
    public Toggle Toggle = null!;
    public Template Page = null!;
}
