namespace Tivane;

/// <summary>A page of the <see cref="GalleryView"/> and what opens it.</summary>
public sealed class GalleryTab
{
    public Toggle Toggle = null!;
    public Template Page = null!;
}
