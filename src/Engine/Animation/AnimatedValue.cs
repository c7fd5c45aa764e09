using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// The value of an animated property: up to four numbers, which are interpolated between keyframes, or any other object, which changes without a
/// transition.
/// </summary>
internal readonly record struct AnimatedValue(Vector4 Numbers, object? Discrete = null)
{
    public static AnimatedValue Between(in AnimatedValue first, in AnimatedValue second, float share) =>
        first with { Numbers = share == 1 ? second.Numbers : first.Numbers + (second.Numbers - first.Numbers) * share };
}
