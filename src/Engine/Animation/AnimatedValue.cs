using System.Numerics;

namespace Tivane.Engine;

/// <summary>A value of any type: numbers, which flow from one to the next, or a thing, which changes at once.</summary>
internal readonly record struct AnimatedValue(Vector4 Numbers, object? Thing = null)
{
    public static AnimatedValue Between(in AnimatedValue first, in AnimatedValue second, float share) =>
        first with { Numbers = share == 1 ? second.Numbers : first.Numbers + (second.Numbers - first.Numbers) * share };
}
