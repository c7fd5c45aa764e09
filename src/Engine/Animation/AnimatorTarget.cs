namespace Tivane.Engine;

/// <summary>A property that at least one state of a controller animates.</summary>
/// <param name="On">Path from the animator's object down to the object that has the property; empty for the animator's object itself.</param>
internal readonly record struct AnimatorTarget(string On, TrackProperty Property)
{
    public override string ToString() => On.Length > 0 ? $"{Property.Name} of '{On}'" : Property.Name;
}
