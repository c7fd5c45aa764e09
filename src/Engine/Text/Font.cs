namespace Tivane.Engine;

/// <summary>
/// A font in several weights. The characters of all weights lie in one texture as distance fields, so that texts of any size, weight and outline can
/// share a draw call.
/// </summary>
public sealed class Font : Asset
{
    private readonly FontFace[] faces;

    public Font(Texture texture, IEnumerable<FontFace> faces)
    {
        Texture = texture;
        this.faces = [.. faces.OrderBy(face => face.Weight)];
        if (this.faces.Length == 0) throw new ArgumentException("A font needs the glyphs of at least one weight.");
    }

    public Texture Texture { get; }

    public IReadOnlyList<FontFace> Faces => faces;

    /// <summary>Font size at which the characters are stored in the texture, in pixels.</summary>
    public required float PixelsPerSize { get; init; }

    /// <summary>How far the distance fields reach outside and inside a letter's edge, in pixels of the texture.</summary>
    public float Reach => Texture.DistanceRange / 2;

    /// <summary>
    /// Distance from the baseline up to the top of a line, for a text of size 1. <see cref="Descent"/> is the distance down to its bottom.
    /// </summary>
    public required float Ascent { get; init; }
    public required float Descent { get; init; }

    /// <summary>
    /// Returns the characters in the given weight. If the font doesn't have it, returns the next heavier one, or else the heaviest.
    /// </summary>
    public FontFace this[FontWeight weight]
    {
        get
        {
            foreach (var face in faces)
                if (face.Weight >= weight) return face;
            return faces[^1];
        }
    }

    public static Font Read(string path, byte[] bytes) => FontFile.Read(path, bytes);
}
