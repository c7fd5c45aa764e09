using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>Keeps documents, each under its key. What is written together is there together after a crash, or not at all.</summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection connection;

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        connection = new(new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, "state.db"), Pooling = false }.ToString());
        connection.Open();
        // The journal of changes makes each write one short one at a file's end.
        Run("PRAGMA journal_mode = WAL", []);
        Run("PRAGMA synchronous = NORMAL", []);
        Run("CREATE TABLE IF NOT EXISTS documents (key TEXT PRIMARY KEY, text TEXT NOT NULL) WITHOUT ROWID", []);
    }

    public string? Read(string key)
    {
        using var command = Command("SELECT text FROM documents WHERE key = $key", [("$key", key)]);
        return (string?)command.ExecuteScalar();
    }

    /// <param name="changes">The new text for each key, or nothing for a document that is gone.</param>
    public void Write(IReadOnlyCollection<(string Key, string? Text)> changes)
    {
        using var transaction = connection.BeginTransaction();
        foreach (var (key, text) in changes)
            if (text is null) Run("DELETE FROM documents WHERE key = $key", [("$key", key)]);
            else Run("INSERT OR REPLACE INTO documents VALUES ($key, $text)", [("$key", key), ("$text", text)]);
        transaction.Commit();
    }

    public void Dispose() => connection.Dispose();

    private void Run(string sql, (string Name, string Value)[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    private SqliteCommand Command(string sql, (string Name, string Value)[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }
}
