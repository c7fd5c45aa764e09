namespace Tivane.SampleServer;

/// <summary>
/// The path by which clients call the method of an <see cref="Area"/>. The client must be logged in, unless <see cref="NeedsNoLogin"/> is set.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class PathAttribute(string path) : Attribute
{
    public string Path => path;

    public bool NeedsNoLogin { get; init; }
}

/// <summary>
/// Marks a method whose record clients cache. Every reply to a request that changes this record also contains its new value. Of a list only the
/// changed elements are sent, one by one, because a client takes the first list that it gets for the complete one.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class CachedByClientAttribute : Attribute
{
    /// <summary>Whether a changed list is always sent as a whole, because the client ignores single elements of it.</summary>
    public bool IsWhole { get; init; }
}

/// <summary>Marks a method whose record is part of the reply to "data/update", which clients request after each login.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class WithMasterDataAttribute : Attribute;

/// <summary>
/// Marks a method that clients call until a reply arrives. The same request is executed only once: its reply is saved together with its changes, and
/// sent again when the request comes again.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class RepeatedByClientAttribute : Attribute;
