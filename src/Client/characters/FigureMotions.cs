using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tivane;

/// <summary>
/// Worked out beforehand for all small figures together: where their joints lie at each moment of each motion. All places are units above the
/// point between the soles.
/// </summary>
public sealed record FigureMotions
{
    /// <summary>A face's frame is its mouth times this, and its eyes.</summary>
    public const int FaceBase = 16;

    private static readonly ConditionalWeakTable<TextAsset, FigureMotions> read = [];

    private Dictionary<string, Motion>? byName;

    public required int JointCount { get; init; }

    /// <summary>What is drawn, from back to front.</summary>
    public required Layer[] FromFront { get; init; }

    /// <summary>The same while she turns her back.</summary>
    public required Layer[] FromBehind { get; init; }

    /// <summary>Joints that each idol has at another place.</summary>
    public required Tie[] Ties { get; init; }

    public required Bone[] Bones { get; init; }

    public required Motion[] Motions { get; init; }

    /// <summary>All figures share what a file says.</summary>
    public static FigureMotions Of(TextAsset file) => read.GetValue(file, static file => Read(file.Bytes));

    /// <summary>None where no figure knows such a motion.</summary>
    public Motion? Find(string name) => (byName ??= Motions.ToDictionary(static motion => motion.Name)).GetValueOrDefault(name);

    public byte[] Write()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(JointCount);
        Write(writer, FromFront);
        Write(writer, FromBehind);
        Write(writer, Ties);
        writer.Write(Bones.Length);
        foreach (var (name, joint, place, angle) in Bones)
        {
            writer.Write(name);
            writer.Write(joint);
            writer.Write(angle);
            writer.Write(place.X);
            writer.Write(place.Y);
        }
        writer.Write(Motions.Length);
        foreach (var motion in Motions)
        {
            writer.Write(motion.Name);
            writer.Write(motion.Loops);
            Write(writer, motion.Looks);
            Write(writer, motion.Places);
        }
        return stream.ToArray();
    }

    private static FigureMotions Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        return new()
        {
            JointCount = reader.ReadInt32(),
            FromFront = ReadArray<Layer>(reader),
            FromBehind = ReadArray<Layer>(reader),
            Ties = ReadArray<Tie>(reader),
            Bones = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadBone(reader))],
            Motions = [.. Enumerable.Range(0, reader.ReadInt32())
                .Select(_ => new Motion(reader.ReadString(), reader.ReadBoolean(), ReadArray<Look>(reader), ReadArray<Matrix3x2>(reader)))],
        };
    }

    private static Bone ReadBone(BinaryReader reader)
    {
        var (name, joint, angle) = (reader.ReadString(), reader.ReadInt32(), reader.ReadSingle());
        return new(name, joint, new(reader.ReadSingle(), reader.ReadSingle()), angle);
    }

    private static void Write<T>(BinaryWriter writer, T[] items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }

    private static T[] ReadArray<T>(BinaryReader reader) where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }

    /// <param name="Name">The state of an animator.</param>
    /// <param name="Loops">Its end leads to its beginning.</param>
    /// <param name="Looks">What is seen of her at each moment.</param>
    /// <param name="Places">For each moment in its turn, where each joint lies.</param>
    public sealed record Motion(string Name, bool Loops, Look[] Looks, Matrix3x2[] Places);

    /// <param name="Face">See <see cref="MiniCharacterFace.Frame"/>.</param>
    /// <param name="IsBehind">She turns her back: 0 or 1.</param>
    public readonly record struct Look(byte Face, byte IsBehind);

    /// <param name="Joint">What carries it.</param>
    /// <param name="Picture">Its number among a figure's parts; that of the first where she has several.</param>
    /// <param name="Kind">What chooses among them.</param>
    public readonly record struct Layer(byte Joint, byte Picture, LayerKind Kind);

    public enum LayerKind : byte
    {
        Plain, Eyes, Mouth,
    }

    /// <param name="Joint">Turns as its own places say.</param>
    /// <param name="Carrier">The joint on which it hangs.</param>
    public readonly record struct Tie(byte Joint, byte Carrier);

    /// <param name="Name">Of the object that follows it.</param>
    /// <param name="Joint">What carries it; below 0 it stands still.</param>
    /// <param name="Place">Where it is while she stands upright.</param>
    /// <param name="Angle">How what hangs there is turned then, in degrees.</param>
    public sealed record Bone(string Name, int Joint, Vector2 Place, float Angle);
}
