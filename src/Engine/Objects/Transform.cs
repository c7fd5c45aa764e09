using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Where an object is, how it is turned and scaled, and its rectangle. The rectangle hangs on its parent's by two anchors: where they
/// coincide it has a size of its own, where they differ it stretches with the parent. Without sizes an object is a plain point in space.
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

    /// <summary>The pivot's place, seen from the anchors (from the parent's centre unless anchored otherwise).</summary>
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

    /// <summary>The pivot's place, seen from the parent's pivot.</summary>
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

    /// <summary>The rotation in degrees about x, y and z, counter-clockwise; kept as set, so 370 stays 370.</summary>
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

    /// <summary>Lower left anchor, as a share of the parent's rectangle.</summary>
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

    /// <summary>The point of the rectangle that is placed, and about which it turns and grows.</summary>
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

    /// <summary>What the size has beyond the distance of the anchors: the whole size where they coincide.</summary>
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

    /// <summary>The size that the rectangle really has.</summary>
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

    /// <summary>The rectangle, seen from its pivot.</summary>
    public Rect Rect
    {
        get
        {
            Update();
            return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>From here to the scene's space.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            Update();
            return ref world;
        }
    }

    /// <summary>Grows whenever <see cref="World"/> or the size may have changed.</summary>
    public int Version { get; private set; }

    /// <summary>Stretches over the parent, leaving these margins: left, bottom, right, top.</summary>
    public void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SizeDelta = new(-left - right, -bottom - top);
        Position = new(left + (SizeDelta.X * pivot.X), bottom + (SizeDelta.Y * pivot.Y), position.Z);
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 inWorld) => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(inWorld, inverse) : Vector3.Zero;

    /// <summary>Lies to its parent as another does to its own.</summary>
    internal void Take(Transform other)
    {
        (AnchorMin, AnchorMax, Pivot, SizeDelta) = (other.anchorMin, other.anchorMax, other.pivot, other.sizeDelta);
        (Position, Angles, Scale) = (other.position, other.angles, other.scale);
        (rotation, angles, isRotationStale) = (other.rotation, other.angles, other.isRotationStale);
    }

    /// <summary>Takes the place, turn and scale of a matrix in the scene's space.</summary>
    internal void SetWorld(in Matrix4x4 place)
    {
        var local = place;
        if (owner.Parent is { } parent && Matrix4x4.Invert(parent.Transform.World, out var inverse)) local = place * inverse;
        if (!Matrix4x4.Decompose(local, out var newScale, out var newRotation, out var newPosition)) return;
        (Scale, Rotation, LocalPosition) = (newScale, newRotation, newPosition);
    }

    /// <summary>Everything below follows; a stale one has only stale ones below it, so the way down ends there.</summary>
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
        // Nearly everything turns in its plane only, and often many things at once.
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
