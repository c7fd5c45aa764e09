/*
 * Returns the one stored value to every build without copying it, ignoring the tree.
 */
namespace Tivane.Engine;

internal sealed class PlainValue(object? value) : NodeValue
{
    public static readonly PlainValue None = new(null);

    public override object? Make(BuiltTree tree) => value;
}
