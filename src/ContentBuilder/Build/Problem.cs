namespace Tivane.ContentBuilder;

/// <summary>A mistake in a source, told as compilers do, so that editors lead to its place.</summary>
public sealed record Problem(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Message}" : $"{File}: {Message}";
}
