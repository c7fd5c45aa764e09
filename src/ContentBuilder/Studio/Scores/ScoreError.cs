namespace Tivane.Studio.Scores;

/// <summary>A mistake in a written source, told with its place.</summary>
public sealed class ScoreError(string file, int line, string message) : Exception($"{file}({line}): {message}")
{
    public string File => file;
    public int Line => line;

    /// <summary>What is wrong, and how to mend it.</summary>
    public string Mend => message;

    /// <summary>What else is wrong in the same file.</summary>
    public IReadOnlyList<ScoreError> Others { get; private init; } = [];

    /// <summary>
    /// Reads all lines, and tells the mistakes in them at once: of each heading the first one, because what follows may only follow from it. After
    /// a heading that is wrong itself, others would miss what it stands for.
    /// </summary>
    /// <exception cref="ScoreError">There are some.</exception>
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
        if (errors is [var first, .. var others]) throw new ScoreError(first.File, first.Line, first.Mend) { Others = others };
    }
}
