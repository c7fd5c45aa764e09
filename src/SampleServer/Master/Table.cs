using System.Collections;

namespace Tivane.SampleServer;

/// <summary>The rows of a table's text file as objects, in their order and by key.</summary>
internal sealed class Table<T> : IReadOnlyList<T> where T : class, new()
{
    private readonly List<T> rows;
    private readonly Dictionary<string, T> byKey;
    private readonly string file;

    /// <exception cref="FormatException">The file contains a mistake. The message says in which line.</exception>
    public Table(string file)
    {
        this.file = file;
        var text = new TableText(typeof(T), file);
        if (text.Mistakes is [var mistake, ..]) throw new FormatException(mistake.ToString());
        rows = [.. text.Rows.Values.Select(static row => (T)row.Value)];
        byKey = text.Rows.ToDictionary(static row => row.Key, static row => (T)row.Value.Value);
    }

    public int Count => rows.Count;

    public T this[int index] => rows[index];

    /// <exception cref="KeyNotFoundException">No row has this key.</exception>
    public T this[string key] => Find(key) ?? throw new KeyNotFoundException($"{Path.GetFileName(file)} has no row '{key}'.");

    public T? Find(string key) => byKey.GetValueOrDefault(key);

    public IEnumerator<T> GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => rows.GetEnumerator();
}
