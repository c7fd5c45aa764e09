namespace Tivane.Engine;

/// <summary>Something made outside the program and loaded by its path: a texture, a sprite, a template, a font.</summary>
public abstract class Asset
{
    /// <summary>The path it was loaded by; empty for one made at run time.</summary>
    public string Path { get; init; } = "";

    public override string ToString() => Path.Length > 0 ? Path : GetType().Name;
}
