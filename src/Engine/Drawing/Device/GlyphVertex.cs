using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// One corner of a character that is drawn from a distance field. Widths are shares of the field's reach on either side of the edge
/// (half of <see cref="Texture.DistanceRange"/>): dilation, outline and softness must fit into it together. All colours are premultiplied.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct GlyphVertex
{
    public Vector4 Position;

    public Vector2 Uv;

    /// <summary>How far the underlay lies to the right and downwards, measured in the texture like <see cref="Uv"/>.</summary>
    public Vector2 UnderlayOffset;

    public uint Face;
    public uint Outline;
    public uint Underlay;

    /// <summary>How much of the field's range lies between two pixels of the target: edges are so wide.</summary>
    public float PixelSize;

    private byte outlineWidth;
    private byte outlineSoftness;
    private byte underlaySoftness;

    /// <summary>The back needs the face's colour and dilation too: it leaves room for a face that is not opaque.</summary>
    public GlyphPart Part;

    private sbyte faceDilation;
    private sbyte underlayDilation;

    /// <summary>Makes letters bolder up to 1, or thinner down to -1.</summary>
    public float FaceDilation
    {
        readonly get => faceDilation / 127f;
        set => faceDilation = ToSigned(value);
    }

    public float OutlineWidth
    {
        readonly get => outlineWidth / 255f;
        set => outlineWidth = ToUnsigned(value);
    }

    public float OutlineSoftness
    {
        readonly get => outlineSoftness / 255f;
        set => outlineSoftness = ToUnsigned(value);
    }

    public float UnderlayDilation
    {
        readonly get => underlayDilation / 127f;
        set => underlayDilation = ToSigned(value);
    }

    public float UnderlaySoftness
    {
        readonly get => underlaySoftness / 255f;
        set => underlaySoftness = ToUnsigned(value);
    }

    private static byte ToUnsigned(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);

    private static sbyte ToSigned(float share) => (sbyte)MathF.Round(Math.Clamp(share, -1, 1) * 127);
}
