using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>Keeps documents, each under its key. What is written together is there together after a crash, or not at all.</summary>
internal sealed class Database : IDisposable
{
    private const string Aside = ".unreadable-";

    private readonly SqliteConnection connection;

    /// <summary>A damaged file is set aside, because it may be all that is left of somebody's play; the server begins anew beside it.</summary>
    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, "state.db");
        connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Open(file);
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Whether a failure means that nothing can be kept: the disk is full, or can't be written.</summary>
    public static bool IsOfStorage(Exception exception)
    {
        const int ReadOnly = 8, NoExchange = 10, Full = 13, CantOpen = 14;
        return exception is SqliteException { SqliteErrorCode: ReadOnly or NoExchange or Full or CantOpen }
            or UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException);
    }

    /// <summary>What the keys of documents begin with that only a person looks for.</summary>
    public static string KeyAside => $"unreadable-{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}/";

    /// <summary>Whether a damaged one lies beside it.</summary>
    public bool IsSecond => Directory.EnumerateFileSystemEntries(Path.GetDirectoryName(connection.DataSource)!, "*" + Aside + "*").Any();

    /// <summary>Of the form in which players are kept, as <see cref="FormerForms"/> counts; 0 where there is no number yet.</summary>
    public int Version { get; private set; }

    /// <summary>Only that one knows how to read it, and nobody may change anything.</summary>
    private bool IsOfNewerGame => Version > FormerForms.Present;

    public string? Read(string key)
    {
        using var command = Command("SELECT text FROM documents WHERE key = $key", [("$key", key)]);
        return (string?)command.ExecuteScalar();
    }

    /// <summary>All documents whose keys begin so.</summary>
    public IEnumerable<(string Key, string Text)> ReadAll(string start)
    {
        using var command = Command("SELECT key, text FROM documents WHERE substr(key, 1, length($start)) = $start", [("$start", start)]);
        using var reader = command.ExecuteReader();
        while (reader.Read()) yield return (reader.GetString(0), reader.GetString(1));
    }

    /// <summary>How many documents have this in their keys, those put aside among them.</summary>
    public int Count(string part)
    {
        using var command = Command("SELECT COUNT(*) FROM documents WHERE instr(key, $part) > 0", [("$part", part)]);
        return (int)(long)command.ExecuteScalar()!;
    }

    /// <summary>Documents whose keys begin so are put aside.</summary>
    public void SetAside(string start) => Run(
        "UPDATE documents SET key = $aside || key WHERE substr(key, 1, length($start)) = $start",
        [("$start", start), ("$aside", KeyAside)]);

    /// <param name="changes">The new text for each key, or nothing for a document that is gone.</param>
    /// <param name="version">What they are kept in from now on.</param>
    public void Write(IReadOnlyCollection<(string Key, string? Text)> changes, int? version = null)
    {
        using var transaction = connection.BeginTransaction();
        // Another server may have changed the form meanwhile.
        ReadVersion();
        foreach (var (key, text) in changes)
            if (text is null) Run("DELETE FROM documents WHERE key = $key", [("$key", key)]);
            else Run("INSERT OR REPLACE INTO documents VALUES ($key, $text)", [("$key", key), ("$text", text)]);
        if (version is not null) Run($"PRAGMA user_version = {version}", []);
        transaction.Commit();
        Version = version ?? Version;
    }

    public void Dispose() => connection.Dispose();

    private void Open(string file)
    {
        if (IsDamaged())
        {
            connection.Close();
            var aside = $"{file}{Aside}{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}";
            // What belongs to it must not be taken for a part of the new one.
            foreach (var ending in (string[])["", "-wal", "-shm"])
                if (Path.Exists(file + ending)) Directory.Move(file + ending, aside + ending);
            Console.Error.WriteLine($"The players' state was damaged and is now in {aside}");
            connection.Open();
        }
        ReadVersion();
        if (IsOfNewerGame)
        {
            Console.Error.WriteLine($"{file}: {Refusal.ForNewerState.Message}");
            return;
        }
        // The journal of changes makes each write one short one at a file's end.
        Run("PRAGMA journal_mode = WAL", []);
        Run("PRAGMA synchronous = NORMAL", []);
        Run("CREATE TABLE IF NOT EXISTS documents (key TEXT PRIMARY KEY, text TEXT NOT NULL) WITHOUT ROWID", []);
    }

    private void ReadVersion()
    {
        using var version = Command("PRAGMA user_version", []);
        Version = (int)(long)version.ExecuteScalar()!;
    }

    private bool IsDamaged()
    {
        const int Corrupt = 11, NoDatabase = 26;
        if (Directory.Exists(connection.DataSource)) return true;
        try
        {
            connection.Open();
            using var check = Command("PRAGMA quick_check(1)", []);
            return (string?)check.ExecuteScalar() != "ok";
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NoDatabase)
        {
            return true;
        }
    }

    private void Run(string sql, (string Name, string Value)[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    /// <exception cref="Refusal">A newer version of the game has kept it.</exception>
    private SqliteCommand Command(string sql, (string Name, string Value)[] values)
    {
        if (IsOfNewerGame) throw Refusal.ForNewerState;
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }
}
