using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Tivane;

/// <summary>How the parts of a small figure lie at each moment of her motions.</summary>
/// <param name="FramesPerSecond">How many moments are known; between them parts move on evenly.</param>
/// <param name="Sprites">The parts by their paths, from back to front.</param>
/// <param name="Motions">All that she can do.</param>
public sealed record Dance(int FramesPerSecond, string[] Sprites, Dance.Motion[] Motions)
{
    /// <summary>Grows with every change of what is written, so that the builder makes the files anew.</summary>
    public const int Version = 2;

    /// <summary>The one of this name; without a name the first.</summary>
    public Motion? Find(string name)
    {
        foreach (var motion in Motions)
            if (name.Length == 0 || motion.Name == name) return motion;
        return null;
    }

    public byte[] Write()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(FramesPerSecond);
        writer.Write(Sprites.Length);
        foreach (var sprite in Sprites) writer.Write(sprite);
        writer.Write(Motions.Length);
        foreach (var motion in Motions)
        {
            writer.Write(motion.Name);
            writer.Write(motion.Places.Length);
            writer.Write(MemoryMarshal.AsBytes(motion.Places.AsSpan()));
        }
        return stream.ToArray();
    }

    public static Dance Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        var framesPerSecond = reader.ReadInt32();
        var sprites = new string[reader.ReadInt32()];
        for (var i = 0; i < sprites.Length; i++) sprites[i] = reader.ReadString();
        var motions = new Motion[reader.ReadInt32()];
        for (var i = 0; i < motions.Length; i++)
        {
            var (name, places) = (reader.ReadString(), new Matrix3x2[reader.ReadInt32()]);
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(places.AsSpan()));
            motions[i] = new(name, places);
        }
        return new(framesPerSecond, sprites, motions);
    }

    /// <summary>A motion that begins anew after its end.</summary>
    /// <param name="Name">By which timelines call it.</param>
    /// <param name="Places">For each moment in its turn, where each part lies.</param>
    public sealed record Motion(string Name, Matrix3x2[] Places);

    /// <summary>A figure's parts in a moment.</summary>
    /// <param name="Motion">What she does.</param>
    /// <param name="Turns">How often she has done it since it began.</param>
    public readonly record struct Moment(Motion Motion, double Turns)
    {
        /// <summary>Where a part lies.</summary>
        /// <param name="part">Its number.</param>
        /// <param name="count">How many there are.</param>
        public Matrix3x2 Place(int part, int count)
        {
            var frames = Motion.Places.Length / count;
            var at = (Turns - Math.Floor(Turns)) * frames;
            var frame = Math.Min((int)at, frames - 1);
            return Matrix3x2.Lerp(Motion.Places[frame * count + part], Motion.Places[(frame + 1) % frames * count + part], (float)(at - frame));
        }
    }
}
