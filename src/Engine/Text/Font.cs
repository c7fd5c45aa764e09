namespace Tivane.Engine;

/// <summary>
/// A family of letters in several weights. All lie in one texture as distance fields, so that texts of any size, weight and outline go to the
/// graphics card together.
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

    /// <summary>How many pixels of the texture a text of size 1 would take.</summary>
    public required float PixelsPerSize { get; init; }

    /// <summary>How far the distance fields reach outside and inside a letter's edge, in pixels of the texture.</summary>
    public float Reach => Texture.DistanceRange / 2;

    /// <summary>From a line's top to where its letters stand, and from there to its bottom, for a text of size 1.</summary>
    public required float Ascent { get; init; }
    public required float Descent { get; init; }

    /// <summary>The letters in a weight; without it in the next heavier one, or else in the heaviest.</summary>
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
