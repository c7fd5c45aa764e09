namespace Tivane.Engine;

/// <summary>A mistake in a scene, template or other text file. The message also says how to correct it.</summary>
public readonly record struct SceneError(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
