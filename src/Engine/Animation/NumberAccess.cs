using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Up to four numbers of an object that tweens and animators move: read and written without garbage, whatever type they have there.
/// </summary>
internal sealed record NumberAccess(Func<object, Vector4> Read, Action<object, Vector4> Write)
{
    public static readonly NumberAccess Position = Of(static place => place.Position, static (place, value) => place.Position = value);
    public static readonly NumberAccess LocalPosition = Of(static place => place.LocalPosition, static (place, value) => place.LocalPosition = value);
    public static readonly NumberAccess WorldPosition = Of(static place => place.WorldPosition, static (place, value) => place.WorldPosition = value);
    public static readonly NumberAccess Angles = Of(static place => place.Angles, static (place, value) => place.Angles = value);
    public static readonly NumberAccess Scale = Of(static place => place.Scale, static (place, value) => place.Scale = value);
    public static readonly NumberAccess Size = Of(static place => new(place.Size, 0), static (place, value) => place.Size = new(value.X, value.Y));

    public static readonly NumberAccess LocalX = Of(
        static place => new(place.LocalPosition.X, 0, 0),
        static (place, value) => place.LocalPosition = place.LocalPosition with { X = value.X });

    public static readonly NumberAccess GroupAlpha = new(
        static group => new(((CanvasGroup)group).Alpha, 0, 0, 0),
        static (group, value) => ((CanvasGroup)group).Alpha = value.X);

    public static readonly NumberAccess GraphicAlpha = new(
        static graphic => new(((Graphic)graphic).Color.A, 0, 0, 0),
        static (graphic, value) => ((Graphic)graphic).Color = ((Graphic)graphic).Color.WithAlpha(value.X));

    private static NumberAccess Of(Func<Transform, Vector3> read, Action<Transform, Vector3> write) => new(
        place => new(read((Transform)place), 0),
        (place, value) => write((Transform)place, new(value.X, value.Y, value.Z)));
}
