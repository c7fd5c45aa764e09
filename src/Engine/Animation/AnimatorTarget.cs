namespace Tivane.Engine;

/// <summary>A property of an object that some state of a controller changes.</summary>
/// <param name="On">The object's path below that of the animator; empty for its own.</param>
/// <param name="Property">What changes.</param>
internal readonly record struct AnimatorTarget(string On, TrackProperty Property)
{
    public override string ToString() => On.Length > 0 ? $"{Property.Name} of '{On}'" : Property.Name;
}
