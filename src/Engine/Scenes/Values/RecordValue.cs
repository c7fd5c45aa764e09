namespace Tivane.Engine;

/// <summary>The value of a record: an object that is not a component, written as an XML element with its fields as attributes.</summary>
internal sealed class RecordValue(Type type, IReadOnlyList<(SceneMember Member, NodeValue Value)> fields) : NodeValue
{
    public override object Make(BuiltTree tree)
    {
        var record = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var (member, value) in fields) value.Apply(member, record, tree);
        return record;
    }

    public override void Preload()
    {
        foreach (var (_, value) in fields) value.Preload();
    }
}
