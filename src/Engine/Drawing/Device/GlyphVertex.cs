using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// A corner of a character that is drawn from a distance field. Its widths are shares of the distance that the field covers on each side of a
/// letter's edge (half of <see cref="Texture.DistanceRange"/>). Dilation, outline and softness together must not exceed 1. All colours are
/// premultiplied. The order of the fields is that of the shader's inputs: see <see cref="Batch"/> and <see cref="ShaderCode.GlyphVertex"/>.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct GlyphVertex
{
    /// <summary>In clip space.</summary>
    public Vector4 Position;

    public Vector2 Uv;

    /// <summary>Offset of the underlay to the right and downwards, in texture coordinates like <see cref="Uv"/>.</summary>
    public Vector2 UnderlayOffset;

    public uint Face;
    public uint Outline;
    public uint Underlay;

    /// <summary>
    /// Distance between two pixels of the target, as a share of the whole <see cref="Texture.DistanceRange"/>. Edges are smoothed over this width.
    /// </summary>
    public float PixelSize;

    private byte outlineWidth;
    private byte outlineSoftness;
    private byte underlaySoftness;

    /// <summary>
    /// The part of the character to draw. The back needs the face's colour and dilation too, because the face's shape is cut out of it.
    /// </summary>
    public GlyphPart Part;

    private sbyte faceDilation;
    private sbyte underlayDilation;

    /// <summary>Makes letters bolder (up to 1) or thinner (down to -1).</summary>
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
