namespace Tivane.Studio.Scores;

/// <summary>A mistake in a written source, told with its place.</summary>
public sealed class ScoreError(string file, int line, string message) : Exception($"{file}({line}): {message}");
