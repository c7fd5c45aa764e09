using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Position, rotation, scale and rectangle of an object. The rectangle is attached to that of the parent by two anchors: if they are at the same
/// point, it has a size of its own; if not, it stretches with the parent. An object without a size is a point in space.
/// </summary>
public sealed class Transform(SceneObject owner)
{
    private static readonly Vector2 Half = new(0.5f, 0.5f);

    private Vector3 position;
    private Vector3 angles;
    private Quaternion rotation = Quaternion.Identity;
    private bool isRotationStale;
    private Vector3 scale = Vector3.One;
    private Vector2 anchorMin = Half;
    private Vector2 anchorMax = Half;
    private Vector2 pivot = Half;
    private Vector2 sizeDelta;

    private bool isStale = true;
    private Matrix4x4 world;
    private Vector3 localPosition;
    private Vector2 size;

    public SceneObject Object => owner;

    /// <summary>Position of the pivot relative to the anchors. By default, the anchors are in the centre of the parent.</summary>
    public Vector3 Position
    {
        get => position;
        set
        {
            if (position == value) return;
            position = value;
            Invalidate();
        }
    }

    /// <summary>Position of the pivot relative to the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get
        {
            Update();
            return localPosition;
        }
        set
        {
            Update();
            Position += value - localPosition;
        }
    }

    public Vector3 WorldPosition
    {
        get => World.Translation;
        set => LocalPosition = owner.Parent is { } parent && Matrix4x4.Invert(parent.Transform.World, out var inverse) ? Vector3.Transform(value, inverse)
            : value;
    }

    public Quaternion Rotation
    {
        get
        {
            if (isRotationStale) rotation = Angles3.ToRotation(angles);
            isRotationStale = false;
            return rotation;
        }
        set
        {
            if (Rotation == value) return;
            rotation = value;
            angles = Angles3.From(value);
            Invalidate();
        }
    }

    /// <summary>Rotation about x, y and z in degrees, counter-clockwise. Stored exactly as set: 370 does not become 10.</summary>
    public Vector3 Angles
    {
        get => angles;
        set
        {
            if (angles == value) return;
            angles = value;
            isRotationStale = true;
            Invalidate();
        }
    }

    public Vector3 Scale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            Invalidate();
        }
    }

    /// <summary>Lower left anchor, as a fraction (0 to 1) of the parent's rectangle.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set
        {
            if (anchorMin == value) return;
            anchorMin = value;
            Invalidate();
        }
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set
        {
            if (anchorMax == value) return;
            anchorMax = value;
            Invalidate();
        }
    }

    /// <summary>
    /// The point of the rectangle that is at <see cref="Position"/>, and around which the object rotates and scales. (0, 0) is the lower left corner,
    /// (1, 1) the upper right one.
    /// </summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) return;
            pivot = value;
            Invalidate();
        }
    }

    /// <summary>The size minus the distance between the anchors. This is the whole size if the anchors are at the same point.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            if (sizeDelta == value) return;
            sizeDelta = value;
            Invalidate();
            owner.Parent?.Layout?.Mark();
        }
    }

    /// <summary>The actual size of the rectangle, including what it gets by stretching with the parent.</summary>
    public Vector2 Size
    {
        get
        {
            Update();
            return size;
        }
        set
        {
            Update();
            SizeDelta += value - size;
        }
    }

    /// <summary>The rectangle relative to the object's pivot.</summary>
    public Rect Rect
    {
        get
        {
            Update();
            return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>Matrix that converts from the object's coordinates to those of the scene.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            Update();
            return ref world;
        }
    }

    /// <summary>
    /// Increases whenever <see cref="World"/> or <see cref="Size"/> may have changed since they were last computed, so that others can detect a
    /// change.
    /// </summary>
    public int Version { get; private set; }

    /// <summary>Stretches the rectangle over that of the parent, except for the given margins.</summary>
    public void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SizeDelta = new(-left - right, -bottom - top);
        Position = new(left + (SizeDelta.X * pivot.X), bottom + (SizeDelta.Y * pivot.Y), position.Z);
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 inWorld) => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(inWorld, inverse) : Vector3.Zero;

    /// <summary>Copies position, rotation, scale, anchors, pivot and size from another transform. All of them are relative to the parent.</summary>
    internal void CopyFrom(Transform other)
    {
        (AnchorMin, AnchorMax, Pivot, SizeDelta) = (other.anchorMin, other.anchorMax, other.pivot, other.sizeDelta);
        (Position, Angles, Scale) = (other.position, other.angles, other.scale);
        (rotation, angles, isRotationStale) = (other.rotation, other.angles, other.isRotationStale);
    }

    /// <summary>Sets position, rotation and scale so that the object has the given matrix in the scene's coordinates.</summary>
    internal void SetWorld(in Matrix4x4 place)
    {
        var local = place;
        if (owner.Parent is { } parent && Matrix4x4.Invert(parent.Transform.World, out var inverse)) local = place * inverse;
        if (!Matrix4x4.Decompose(local, out var newScale, out var newRotation, out var newPosition)) return;
        (Scale, Rotation, LocalPosition) = (newScale, newRotation, newPosition);
    }

    /// <summary>
    /// Marks the matrix and size of this object and of all objects below it as outdated. If they already are, so are those of all objects below, and
    /// the recursion ends.
    /// </summary>
    internal void Invalidate()
    {
        if (isStale) return;
        isStale = true;
        Version++;
        foreach (var child in owner.ChildSpan) child.Transform.Invalidate();
    }

    private void Update()
    {
        if (!isStale) return;
        if (owner.Parent?.Transform is { } parent)
        {
            parent.Update();
            var anchor = anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot;
            localPosition = position + new Vector3(anchor * parent.size, 0);
            size = (anchorMax - anchorMin) * parent.size + sizeDelta;
            Local(out var local);
            world = local * parent.world;
        }
        else
        {
            localPosition = position;
            size = sizeDelta;
            Local(out world);
        }
        isStale = false;
    }

    private void Local(out Matrix4x4 matrix)
    {
        // Fast path for objects that are rotated only within the plane of the screen, as nearly all are.
        if (angles.X == 0 && angles.Y == 0)
        {
            var (sine, cosine) = angles.Z == 0 ? (0, 1) : MathF.SinCos(angles.Z * (MathF.PI / 180));
            matrix = Matrix4x4.Create(
                new Vector4(cosine * scale.X, sine * scale.X, 0, 0),
                new Vector4(-sine * scale.Y, cosine * scale.Y, 0, 0),
                new Vector4(0, 0, scale.Z, 0),
                new Vector4(localPosition, 1));
            return;
        }
        matrix = Matrix4x4.CreateFromQuaternion(Rotation);
        matrix = Matrix4x4.Create(matrix.X * scale.X, matrix.Y * scale.Y, matrix.Z * scale.Z, new Vector4(localPosition, 1));
    }
}
