namespace Tivane.Engine;

/// <summary>How files write a value of some type.</summary>
internal enum ValueKind
{
    /// <summary>As a text that <see cref="SceneValue"/> reads.</summary>
    Plain,

    /// <summary>As several values, or as repeated elements.</summary>
    List,

    /// <summary>By its path.</summary>
    Asset,

    /// <summary>By the #Name of an object.</summary>
    Reference,

    /// <summary>As an element with fields of its own.</summary>
    Record,
}
