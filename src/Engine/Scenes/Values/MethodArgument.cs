namespace Tivane.Engine;

/// <summary>Which argument a method gets when an event calls it.</summary>
internal enum MethodArgument
{
    None,

    /// <summary>The event's own argument.</summary>
    FromEvent,

    /// <summary>The argument written in the scene file.</summary>
    Fixed,
}
