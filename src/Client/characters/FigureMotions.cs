using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tivane;

/// <summary>
/// The positions of all joints in every frame of every motion, for the small figures of all idols. The content builder calculates them. All positions
/// are relative to the point between the figure's soles.
/// </summary>
public sealed record FigureMotions
{
    /// <summary>The number of a face is the number of its mouth times this factor, plus the number of its eyes.</summary>
    public const int FaceBase = 16;

    private static readonly ConditionalWeakTable<TextAsset, FigureMotions> cache = [];

    private Dictionary<string, Motion>? byName;

    public required int JointCount { get; init; }

    /// <summary>Body parts of a figure that faces the player, in the order in which they are drawn.</summary>
    public required Layer[] FromFront { get; init; }

    /// <summary>Body parts of a figure that turns its back, in the order in which they are drawn.</summary>
    public required Layer[] FromBehind { get; init; }

    /// <summary>Joints whose position differs from idol to idol.</summary>
    public required Tie[] Ties { get; init; }

    public required Bone[] Bones { get; init; }

    public required Motion[] Motions { get; init; }

    /// <summary>Returns the contents of a motion file. The file is read only once, because all figures share it.</summary>
    public static FigureMotions Of(TextAsset file) => cache.GetValue(file, static file => Read(file.Bytes));

    /// <summary>Returns the motion with this name, or null if there is none.</summary>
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

    /// <param name="Name">Name of the animator state that plays the motion.</param>
    /// <param name="Loops">Whether the motion starts again after its last frame.</param>
    /// <param name="Looks">Face and direction of the figure, for each frame of the motion.</param>
    /// <param name="Places">Transforms of all joints in the first frame, then those of all joints in the second frame, and so on.</param>
    public sealed record Motion(string Name, bool Loops, Look[] Looks, Matrix3x2[] Places);

    /// <param name="Face">Number of the face: see <see cref="MiniCharacterFace.Frame"/>.</param>
    /// <param name="IsBehind">1 if the figure turns its back, otherwise 0.</param>
    public readonly record struct Look(byte Face, byte IsBehind);

    /// <param name="Joint">Index of the joint that moves the body part.</param>
    /// <param name="Picture">Index of the body part's picture. Eyes, mouths and hands have several pictures; this is the index of the first one.</param>
    /// <param name="Kind">
    /// What selects one of several pictures: the number of the eyes, that of the mouth, or whether the hand is raised. Feet have one picture, but are
    /// the only parts that a floor reflects.
    /// </param>
    public readonly record struct Layer(byte Joint, byte Picture, LayerKind Kind);

    public enum LayerKind : byte
    {
        Plain, Eyes, Mouth, LeftHand, RightHand, Foot,
    }

    /// <param name="Joint">Index of the joint, which keeps its own rotation.</param>
    /// <param name="Carrier">Index of the joint to which it is attached.</param>
    public readonly record struct Tie(byte Joint, byte Carrier);

    /// <param name="Name">Name of the object that follows the bone.</param>
    /// <param name="Joint">Index of the joint that moves the bone. Negative if the bone never moves.</param>
    /// <param name="Place">Position of the bone while the figure stands upright.</param>
    /// <param name="Angle">Rotation of objects at the bone while the figure stands upright, in degrees.</param>
    public sealed record Bone(string Name, int Joint, Vector2 Place, float Angle);
}
