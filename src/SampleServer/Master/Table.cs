using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>
/// A text file of rows. Its columns are divided by "|", and the first line names the field that each of them fills. The first column tells
/// the rows apart. Lists stand in one column, divided by spaces; lines that begin with # are remarks.
/// </summary>
internal sealed class Table<T> : IReadOnlyList<T> where T : class, new()
{
    private readonly List<T> rows = [];
    private readonly Dictionary<string, T> byKey = [];
    private readonly string file;

    private Table(string file) => this.file = file;

    public int Count => rows.Count;

    public T this[int index] => rows[index];

    /// <exception cref="KeyNotFoundException">No row has this key.</exception>
    public T this[string key] => Find(key) ?? throw new KeyNotFoundException($"{Path.GetFileName(file)} has no row '{key}'.");

    public T? Find(string key) => byKey.GetValueOrDefault(key);

    /// <exception cref="FormatException">Names file and line.</exception>
    public static Table<T> Read(string file)
    {
        var table = new Table<T>(file);
        FieldInfo[]? columns = null;
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            if (line.Length == 0 || line[0] == '#') continue;
            var cells = line.Split('|', StringSplitOptions.TrimEntries);
            try
            {
                if (columns is null) columns = Array.ConvertAll(cells, Column);
                else table.Add(columns, cells);
            }
            catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException)
            {
                throw new FormatException($"{file}({number}): {exception.Message}");
            }
        }
        return table;
    }

    public IEnumerator<T> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => rows.GetEnumerator();

    private static FieldInfo Column(string name) =>
        typeof(T).GetField(name) ?? throw new FormatException($"{typeof(T).Name} has no field '{name}'.");

    private static object Value(Type type, string cell) =>
        type == typeof(string) ? cell
        : type.IsEnum ? Enum.Parse(type, cell)
        : type == typeof(List<string>) ? cell.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList()
        : Convert.ChangeType(cell, type, CultureInfo.InvariantCulture);

    private void Add(FieldInfo[] columns, string[] cells)
    {
        if (cells.Length != columns.Length) throw new FormatException($"There are {columns.Length} columns, but {cells.Length} values.");
        var row = new T();
        for (var i = 0; i < cells.Length; i++) columns[i].SetValue(row, Value(columns[i].FieldType, cells[i]));
        byKey.Add(cells[0], row);
        rows.Add(row);
    }
}
