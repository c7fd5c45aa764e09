/*
 * Looks up the component at the node's index in the given tree, so each build refers to its own.
 */
namespace Tivane.Engine;

internal sealed class ComponentValue(ComponentNode node) : NodeValue
{
    public override object Make(BuiltTree tree) => tree.Components[node.Index];
}
