using System.Reflection;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>
/// A text file of rows. Its columns are divided by "|", and the first line names the field that each of them fills. The first column tells
/// the rows apart. Lists stand in one column, divided by spaces; lines that begin with # or // are remarks.
/// </summary>
internal sealed class TableText
{
    private readonly string file;
    private readonly Type type;
    private readonly List<Mistake> mistakes = [];
    private readonly Dictionary<string, Row> rows = [];
    private FieldInfo?[] columns = [];

    /// <param name="type">The class of the rows.</param>
    /// <param name="file">Whatever is right in it is read.</param>
    public TableText(Type type, string file)
    {
        (this.type, this.file) = (type, file);
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            if (line.Length == 0 || line[0] == '#' || line.StartsWith("//", StringComparison.Ordinal)) continue;
            var cells = line.Split('|', StringSplitOptions.TrimEntries);
            if (cells is [var words] && words.Contains(' ')) mistakes.Add(Wrong(number, "This is no row; remarks begin with #."));
            else if (columns.Length == 0) ReadHead(cells, number);
            else ReadRow(cells, number);
        }
    }

    public IReadOnlyList<Mistake> Mistakes => mistakes;

    /// <summary>The rows by their keys, in their order.</summary>
    public IReadOnlyDictionary<string, Row> Rows => rows;

    /// <summary>The fields that the columns fill; none for a column that is unknown.</summary>
    public IReadOnlyList<FieldInfo?> Columns => columns;

    public Mistake Wrong(int line, string message) => new(file, line, message);

    private void ReadHead(string[] names, int line)
    {
        columns = Array.ConvertAll(names, name => Try(line, "", () => FieldText.Field(type, name)));
        // One that is only misspelt has been told already.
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

    /// <param name="Line">Where it stands.</param>
    /// <param name="Cells">What stands there, a text for each column.</param>
    public sealed record Row(int Line, string[] Cells, object Value);
}
