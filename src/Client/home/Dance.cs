using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Tivane;

/// <summary>How the parts of a small figure lie at each moment of a dance that begins anew after its end.</summary>
/// <param name="FramesPerSecond">How many moments are known; between them parts move on evenly.</param>
/// <param name="Sprites">The parts by their paths, from back to front.</param>
/// <param name="Places">For each moment in its turn, where each part lies.</param>
public sealed record Dance(int FramesPerSecond, string[] Sprites, Matrix3x2[] Places)
{
    /// <summary>Grows with every change of what is written, so that the builder makes the files anew.</summary>
    public const int Version = 1;

    public int FrameCount => Places.Length / Sprites.Length;

    public byte[] Write()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(FramesPerSecond);
        writer.Write(Sprites.Length);
        foreach (var sprite in Sprites) writer.Write(sprite);
        writer.Write(MemoryMarshal.AsBytes(Places.AsSpan()));
        return stream.ToArray();
    }

    public static Dance Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        var framesPerSecond = reader.ReadInt32();
        var sprites = new string[reader.ReadInt32()];
        for (var i = 0; i < sprites.Length; i++) sprites[i] = reader.ReadString();
        return new(framesPerSecond, sprites, MemoryMarshal.Cast<byte, Matrix3x2>(bytes.AsSpan((int)reader.BaseStream.Position)).ToArray());
    }
}
