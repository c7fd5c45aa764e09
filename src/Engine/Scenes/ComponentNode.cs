namespace Tivane.Engine;

/// <summary>A component of an <see cref="ObjectNode"/>: its class, and the field values read from scene and template files.</summary>
internal sealed class ComponentNode(SceneClass type)
{
    private readonly List<(SceneMember Member, NodeValue Value)> fields = [];

    public SceneClass Class => type;

    public IReadOnlyList<(SceneMember Member, NodeValue Value)> Fields => fields;

    /// <summary>Index of the component in <see cref="BuiltTree.Components"/>.</summary>
    public int Index { get; set; }

    /// <summary>Sets a field and replaces its earlier value. An event keeps the methods it already has, and the new ones are added.</summary>
    public void Set(SceneMember member, NodeValue value)
    {
        if (!member.IsEvent) fields.RemoveAll(field => field.Member == member);
        fields.Add((member, value));
    }
}
