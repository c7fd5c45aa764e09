namespace Tivane.Art.Text;

/// <summary>
/// Reads tables of the sample server that need a picture for each row. Errors in the tables are not reported here: the content builder checks the
/// tables separately.
/// </summary>
internal static class ServerTable
{
    /// <summary>
    /// Returns the table's rows. Each row is a function that returns a cell's text by the name of its column, or "" if the table has no such column.
    /// Rows that repeat the id of an earlier row are skipped.
    /// </summary>
    public static IEnumerable<Func<string, string>> Read(string name)
    {
        using var reader = new StreamReader(typeof(ServerTable).Assembly.GetManifestResourceStream(name)!);
        string[]? columns = null;
        var keys = new HashSet<string>();
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || Words.IsRemark(line)) continue;
            var cells = line.Split('|', StringSplitOptions.TrimEntries);
            if (columns is null) columns = cells;
            else if (keys.Add(cells[0])) yield return column => cells.ElementAtOrDefault(Array.IndexOf(columns, column)) ?? "";
        }
    }
}
