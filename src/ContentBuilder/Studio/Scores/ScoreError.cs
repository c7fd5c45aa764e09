namespace Tivane.Studio.Scores;

/// <summary>A mistake in a song or in a file of spoken lines, with its position.</summary>
public sealed class ScoreError(string file, int line, string message) : Exception($"{file}({line}): {message}")
{
    public string File => file;
    public int Line => line;

    /// <summary>What is wrong and how to correct it, without the position.</summary>
    public string Description => message;

    /// <summary>All other mistakes in the same file.</summary>
    public IReadOnlyList<ScoreError> Others { get; private init; } = [];

    /// <summary>
    /// Reads all lines and reports all mistakes together. Below each heading, only the first mistake is reported, because the next ones may be its
    /// consequences. After a wrong heading, reading stops for the same reason.
    /// </summary>
    /// <exception cref="ScoreError">Thrown if there is any mistake.</exception>
    public static void ReadAll(IEnumerable<SourceLine> lines, Action<SourceLine> read)
    {
        var errors = new List<ScoreError>();
        var isSpoilt = false;
        foreach (var line in lines)
        {
            if (line.Indented && isSpoilt) continue;
            isSpoilt = false;
            try
            {
                read(line);
            }
            catch (ScoreError error)
            {
                errors.Add(error);
                isSpoilt = true;
                if (!line.Indented) break;
            }
        }
        if (errors is [var first, .. var others]) throw new ScoreError(first.File, first.Line, first.Description) { Others = others };
    }
}
