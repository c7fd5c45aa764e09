namespace Tivane.Engine;

/// <summary>A mistake in a text file, with the place and the mend.</summary>
public readonly record struct SceneError(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
