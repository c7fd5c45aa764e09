namespace Tivane.Engine;

/// <summary>A resource loaded from a file by its path, such as a texture, a sprite, a template or a font.</summary>
public abstract class Asset
{
    /// <summary>Path of the file. Empty for an asset created at run time.</summary>
    public string Path { get; init; } = "";

    public override string ToString() => Path.Length > 0 ? Path : GetType().Name;
}
