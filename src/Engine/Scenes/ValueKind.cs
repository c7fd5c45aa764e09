namespace Tivane.Engine;

/// <summary>How values of a type are written in scene files.</summary>
internal enum ValueKind
{
    /// <summary>A text that <see cref="SceneValue"/> parses.</summary>
    Plain,

    /// <summary>Several values in one attribute, or repeated elements.</summary>
    List,

    /// <summary>The path of the asset's file.</summary>
    Asset,

    /// <summary>"#" and the name of an object in the same file.</summary>
    Reference,

    /// <summary>An XML element whose attributes are the record's fields.</summary>
    Record,
}
