namespace Tivane.Engine;

/// <summary>A component as files describe it.</summary>
internal sealed class ComponentNode(SceneClass type)
{
    private readonly List<(SceneMember Member, NodeValue Value)> fields = [];

    public SceneClass Class => type;

    public IReadOnlyList<(SceneMember Member, NodeValue Value)> Fields => fields;

    /// <summary>Its place among all components of the finished tree.</summary>
    public int Index { get; set; }

    /// <summary>A later value takes the place of an earlier one; methods bound to an event add up.</summary>
    public void Set(SceneMember member, NodeValue value)
    {
        if (!member.IsEvent) fields.RemoveAll(field => field.Member == member);
        fields.Add((member, value));
    }
}
