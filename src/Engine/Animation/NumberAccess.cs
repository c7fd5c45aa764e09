using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tivane.Engine;

/// <summary>
/// Reads and writes an animated property as up to four numbers, whatever its type. A property with a single number uses X. Writing allocates no
/// memory, since tweens and animators write in every frame.
/// </summary>
internal sealed record NumberAccess(Func<object, Vector4> Read, Action<object, Vector4> Write)
{
    public static readonly NumberAccess Position = Of(static place => place.Position, static (place, value) => place.Position = value);
    public static readonly NumberAccess LocalPosition = Of(static place => place.LocalPosition, static (place, value) => place.LocalPosition = value);
    public static readonly NumberAccess WorldPosition = Of(static place => place.WorldPosition, static (place, value) => place.WorldPosition = value);
    public static readonly NumberAccess Angles = Of(static place => place.Angles, static (place, value) => place.Angles = value);
    public static readonly NumberAccess Scale = Of(static place => place.Scale, static (place, value) => place.Scale = value);
    public static readonly NumberAccess Size = Of(static place => new(place.Size, 0), static (place, value) => place.Size = new(value.X, value.Y));

    public static readonly NumberAccess X = Of(
        static place => new(place.Position.X, 0, 0),
        static (place, value) => place.Position = place.Position with { X = value.X });

    public static readonly NumberAccess Y = Of(
        static place => new(place.Position.Y, 0, 0),
        static (place, value) => place.Position = place.Position with { Y = value.X });

    public static readonly NumberAccess LocalX = Of(
        static place => new(place.LocalPosition.X, 0, 0),
        static (place, value) => place.LocalPosition = place.LocalPosition with { X = value.X });

    /// <summary>Alpha of a component that <see cref="FindAlpha"/> has returned.</summary>
    public static readonly NumberAccess Alpha = new(
        static target => new(target is CanvasGroup group ? group.Alpha : (target as Graphic)?.Color.A ?? ((Renderer)target).Color.A, 0, 0, 0),
        static (target, value) =>
        {
            if (target is CanvasGroup group) group.Alpha = value.X;
            else if (target is Graphic graphic) graphic.Color = graphic.Color.WithAlpha(value.X);
            else if (target is Renderer renderer) renderer.Color = renderer.Color.WithAlpha(value.X);
        });

    /// <summary>
    /// The component types that have an alpha. If an object has several of them, the first type in this list is used: a CanvasGroup also fades
    /// everything below it.
    /// </summary>
    public static readonly Type[] WithAlpha = [typeof(CanvasGroup), typeof(Graphic), typeof(Renderer)];

    /// <summary>
    /// Conversions to and from four numbers, for all types that can be interpolated. Values of other types change without a transition.
    /// </summary>
    private static readonly Dictionary<Type, (Func<object, Vector4> Read, Action<object, Vector4> Fill)> forms = new()
    {
        [typeof(float)] = (static value => new((float)value, 0, 0, 0), static (box, value) => Unsafe.Unbox<float>(box) = value.X),
        [typeof(double)] = (static value => new((float)(double)value, 0, 0, 0), static (box, value) => Unsafe.Unbox<double>(box) = value.X),
        [typeof(Vector2)] = (static value => new((Vector2)value, 0, 0), static (box, value) => Unsafe.Unbox<Vector2>(box) = new(value.X, value.Y)),
        [typeof(Vector3)] = (static value => new((Vector3)value, 0), static (box, value) => Unsafe.Unbox<Vector3>(box) = new(value.X, value.Y, value.Z)),
        [typeof(Vector4)] = (static value => (Vector4)value, static (box, value) => Unsafe.Unbox<Vector4>(box) = value),
        [typeof(Color)] = (
            static value => (Color)value is var color ? new(color.R, color.G, color.B, color.A) : default,
            static (box, value) => Unsafe.Unbox<Color>(box) = new(value.X, value.Y, value.Z, value.W)),
        [typeof(Rect)] = (
            static value => (Rect)value is var area ? new(area.X, area.Y, area.Width, area.Height) : default,
            static (box, value) => Unsafe.Unbox<Rect>(box) = new(value.X, value.Y, value.Z, value.W)),
    };

    public static Component? FindAlpha(SceneObject sceneObject)
    {
        foreach (var type in WithAlpha)
            if (sceneObject.Get(type) is { } found) return found;
        return null;
    }

    /// <summary>Returns access to a component's field, or null if values of its type can't be interpolated.</summary>
    public static NumberAccess? Of(SceneMember member)
    {
        if (!forms.TryGetValue(member.Type, out var form)) return null;
        // The field can only be set from a boxed value. Using the same box for every write avoids garbage.
        var box = Activator.CreateInstance(member.Type)!;
        return new(target => form.Read(member.Get(target)!), (target, value) =>
        {
            form.Fill(box, value);
            member.Set(target, box);
        });
    }

    public static Vector4 NumbersOf(object value) => forms[value.GetType()].Read(value);

    private static NumberAccess Of(Func<Transform, Vector3> read, Action<Transform, Vector3> write) => new(
        place => new(read((Transform)place), 0),
        (place, value) => write((Transform)place, new(value.X, value.Y, value.Z)));
}
