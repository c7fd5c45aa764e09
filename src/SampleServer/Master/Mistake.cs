namespace Tivane.SampleServer;

/// <summary>A mistake in one of the server's text files. The message says what is wrong and how to correct it.</summary>
public sealed record Mistake(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
