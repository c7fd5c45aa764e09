namespace Tivane.ContentBuilder;

/// <summary>A mistake in a source file. It is printed in the format of compiler errors, so that editors can jump to the line.</summary>
public sealed record Problem(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Message}" : $"{File}: {Message}";
}
