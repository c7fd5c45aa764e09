namespace Tivane.Engine;

internal enum MethodArgument
{
    None,
    FromEvent,
    Fixed,
}
