namespace Tivane.Engine;

/// <summary>
/// A field's value as read from a scene file. It is read once; <see cref="Make"/> then creates the actual value for each object that is built.
/// </summary>
internal abstract class NodeValue
{
    /// <summary>Creates the value for one build.</summary>
    /// <param name="tree">The objects and components that the value may refer to. Can be <c>default</c> for values that refer to none.</param>
    public abstract object? Make(BuiltTree tree);

    public virtual void Apply(SceneMember member, object target, BuiltTree tree) => member.Set(target, Make(tree));

    /// <summary>Loads the assets that the value refers to.</summary>
    public virtual void Preload() { }
}
