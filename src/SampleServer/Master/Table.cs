using System.Collections;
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
                if (columns is null) columns = Array.ConvertAll(cells, static name => FieldText.Field(typeof(T), name));
                else table.Add(columns, cells);
            }
            catch (Exception exception) when (exception is FormatException or ArgumentException)
            {
                throw new FormatException($"{file}({number}): {exception.Message}");
            }
        }
        return table;
    }

    public IEnumerator<T> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => rows.GetEnumerator();

    private void Add(FieldInfo[] columns, string[] cells)
    {
        if (cells.Length != columns.Length) throw new FormatException($"There are {columns.Length} columns, but {cells.Length} values.");
        var row = new T();
        for (var i = 0; i < cells.Length; i++) columns[i].SetValue(row, FieldText.Read(columns[i].FieldType, cells[i]));
        byKey.Add(cells[0], row);
        rows.Add(row);
    }
}
