namespace Tivane.SampleServer;

/// <summary>The path by which clients call a method of an <see cref="Area"/>. Without a login only what says so can be called.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class PathAttribute(string path) : Attribute
{
    public string Path => path;

    public bool IsOpen { get; init; }
}

/// <summary>
/// Clients keep the record that this method gives. Whatever request changes it, its reply brings what is new: single elements of a list,
/// for clients take the first list that they get for the whole one.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class KeptAttribute : Attribute
{
    /// <summary>The client looks only at lists that arrive as such.</summary>
    public bool IsWhole { get; init; }
}

/// <summary>The record that this method gives comes with the master data after each login.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class WithMasterDataAttribute : Attribute;
