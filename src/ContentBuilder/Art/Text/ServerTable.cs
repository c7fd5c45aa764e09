namespace Tivane.Art.Text;

/// <summary>The server's tables, where a picture is needed for each row. What is wrong in them is told by who checks them.</summary>
internal static class ServerTable
{
    /// <summary>The rows, each as a way to its cells by the names of their columns; a column that is missing is empty.</summary>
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
