using System.Reflection;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>
/// Reads a table's text file. Its columns are separated by "|", and the first line names the field that each column sets. The first column contains
/// the row's key. Lists are written with spaces between their elements; lines that begin with # or // are comments.
/// </summary>
internal sealed class TableText
{
    private readonly string file;
    private readonly Type type;
    private readonly List<Mistake> mistakes = [];
    private readonly Dictionary<string, Row> rows = [];
    private FieldInfo?[] columns = [];

    /// <param name="type">The class of the rows.</param>
    /// <param name="file">
    /// Path of the text file. Its mistakes are collected in <see cref="Mistakes"/>; the correct lines are read all the same.
    /// </param>
    public TableText(Type type, string file)
    {
        (this.type, this.file) = (type, file);
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            if (line.Length == 0 || line[0] == '#' || line.StartsWith("//", StringComparison.Ordinal)) continue;
            var cells = line.Split('|', StringSplitOptions.TrimEntries);
            if (cells is [var words] && words.Contains(' ')) mistakes.Add(Wrong(number, "This is no row; comments begin with #."));
            else if (columns.Length == 0) ReadHead(cells, number);
            else ReadRow(cells, number);
        }
    }

    public IReadOnlyList<Mistake> Mistakes => mistakes;

    /// <summary>The rows by their keys, in the order of the file.</summary>
    public IReadOnlyDictionary<string, Row> Rows => rows;

    /// <summary>The field that each column sets. Null for a column whose name is unknown.</summary>
    public IReadOnlyList<FieldInfo?> Columns => columns;

    public Mistake Wrong(int line, string message) => new(file, line, message);

    private void ReadHead(string[] names, int line)
    {
        columns = Array.ConvertAll(names, name => Try(line, "", () => FieldText.Field(type, name)));
        // A column with a misspelt name is already reported. It would also count as missing here.
        if (mistakes.Count > 0) return;
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        var missing = fields.Select(static field => field.Name).Except(names).ToArray();
        if (missing.Length > 0) mistakes.Add(Wrong(line, $"There is no column for {string.Join(", ", missing)}; add it to all rows."));
    }

    private void ReadRow(string[] cells, int line)
    {
        if (cells.Length != columns.Length)
        {
            var names = string.Join(" | ", columns.Select(static column => column?.Name));
            mistakes.Add(Wrong(line, $"There are {columns.Length} columns, but {cells.Length} values: {names}."));
            return;
        }
        var row = Activator.CreateInstance(type)!;
        foreach (var (column, cell) in columns.Zip(cells))
            if (column is not null && Try(line, column.Name + ": ", () => FieldText.Read(column.FieldType, cell)) is { } value)
                column.SetValue(row, value);
        if (!rows.TryAdd(cells[0], new(line, cells, row)))
            mistakes.Add(Wrong(line, $"There is a row '{cells[0]}' already, in line {rows[cells[0]].Line}; give one of them another {columns[0]?.Name}."));
    }

    private T? Try<T>(int line, string place, Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (FormatException exception)
        {
            mistakes.Add(Wrong(line, place + exception.Message));
            return null;
        }
    }

    /// <param name="Line">The row's line number in the file.</param>
    /// <param name="Cells">The text in each column of the row.</param>
    public sealed record Row(int Line, string[] Cells, object Value);
}
