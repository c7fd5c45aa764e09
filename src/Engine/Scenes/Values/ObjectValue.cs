/*
 * Finds the object at the node's index in the given tree, and yields its Transform instead if
 * asTransform is set.
 */
namespace Tivane.Engine;

internal sealed class ObjectValue(ObjectNode node, bool asTransform) : NodeValue
{
    public ObjectNode Node => node;

    public override object Make(BuiltTree tree) => asTransform ? tree.Objects[node.Index].Transform : tree.Objects[node.Index];
}
