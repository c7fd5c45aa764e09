namespace Tivane.SampleServer;

/// <summary>What is wrong in a text file of the server, and what to write instead.</summary>
public sealed record Mistake(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): {Message}";
}
