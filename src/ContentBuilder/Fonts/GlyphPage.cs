namespace Tivane.ContentBuilder;

/// <summary>The font's texture: it contains the distance fields of all characters, sorted by height into rows.</summary>
public sealed class GlyphPage
{
    /// <summary>Width and maximum height of the texture in pixels. Every graphics card of the last fifteen years supports this size.</summary>
    private const int Side = 4096;

    private readonly Dictionary<GlyphPicture, (int Left, int Top)> places = new(ReferenceEqualityComparer.Instance);

    public GlyphPage(IEnumerable<GlyphPicture> pictures)
    {
        var (left, top, rowHeight) = (0, 0, 0);
        foreach (var picture in pictures.OrderByDescending(picture => picture.Height))
        {
            if (left + picture.Width > Side) (left, top, rowHeight) = (0, top + rowHeight, 0);
            places[picture] = (left, top);
            left += picture.Width;
            rowHeight = Math.Max(rowHeight, picture.Height);
        }
        Height = top + rowHeight;
        if (Height > Side)
            throw new InvalidOperationException($"The characters need {Height} rows of pixels, and a texture has {Side}. Make {nameof(FontBuilder)}.{nameof(FontBuilder.PixelsPerSize)} smaller.");

        Pixels = new byte[Width * Height];
        foreach (var (picture, place) in places)
            for (var row = 0; row < picture.Height; row++)
                picture.Field.AsSpan(row * picture.Width, picture.Width).CopyTo(Pixels.AsSpan((place.Top + row) * Width + place.Left));
    }

    public int Width => Side;
    public int Height { get; }
    public byte[] Pixels { get; }

    public (int Left, int Top) PlaceOf(GlyphPicture picture) => places[picture];
}
