namespace Tivane.Engine;

/// <summary>What a file gives a field: read once, made for each object that is built.</summary>
internal abstract class NodeValue
{
    public abstract object? Make(BuiltTree tree);

    public virtual void Apply(SceneMember member, object target, BuiltTree tree) => member.Set(target, Make(tree));

    /// <summary>Loads the assets it will need.</summary>
    public virtual void Preload() { }
}
