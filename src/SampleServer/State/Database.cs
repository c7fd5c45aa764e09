using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>
/// Keeps documents, each under its key. What is written together is there together after a crash, or not at all. Each document is in both tables,
/// beside a checksum of its key and text: when one copy is damaged, the other one replaces it.
/// </summary>
internal sealed class Database : IDisposable
{
    private const int Unknown = 1, Corrupt = 11, NoDatabase = 26, ShortRead = 522, UnreadableDisk = 8458;
    private const string Aside = ".unreadable-";

    /// <summary>Earlier games had this table alone, and no checksums.</summary>
    private const string Former = "documents";

    private static readonly string[] tables = ["originals", "copies"];

    private readonly SqliteConnection connection;

    /// <summary>Each request reads some fifty documents, so this one is prepared only once.</summary>
    private SqliteCommand? reading;

    /// <summary>A damaged file is set aside, because it may be all that is left of somebody's play. What can be read of it is in the new one.</summary>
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

    /// <summary>Whether a damaged one lies beside it.</summary>
    public bool IsSecond => Directory.EnumerateFileSystemEntries(Path.GetDirectoryName(connection.DataSource)!, "*" + Aside + "*").Any();

    /// <summary>Of the form in which players are kept, as <see cref="FormerForms"/> counts; 0 where there is no number yet.</summary>
    public int Version { get; private set; }

    /// <summary>Only that one knows how to read it, and nobody may change anything.</summary>
    private bool IsOfNewerGame => Version > FormerForms.Present;

    /// <summary>Nothing when there is no such document.</summary>
    /// <exception cref="DamagedException">Both copies are damaged.</exception>
    public string? Read(string key)
    {
        var copies = new List<(string Text, string Checksum)>();
        CheckVersion();
        reading ??= Command(
            "SELECT text, checksum FROM originals WHERE key = $key UNION ALL SELECT text, checksum FROM copies WHERE key = $key", [("$key", key)]);
        reading.Parameters[0].Value = key;
        using (var reader = reading.ExecuteReader())
            while (reader.Read()) copies.Add((reader.GetString(0), reader.GetString(1)));
        if (copies.Count == 0) return null;
        if (copies.Count == tables.Length && copies[0] == copies[1]) return copies[0].Text;
        var whole = copies.Find(copy => copy.Checksum == Checksum(key, copy.Text)).Text ?? throw new DamagedException(key, "neither copy has its checksum.");
        Write([(key, whole)]);
        return whole;
    }

    /// <summary>All documents apart from damaged ones. Reading a table ends where the file is damaged: then it is read from its other end too.</summary>
    public List<(string Key, string Text)> ReadAll()
    {
        var texts = new Dictionary<string, string>();
        foreach (var table in (string[])[.. tables, Former])
            foreach (var order in (string[])["ASC", "DESC"])
            {
                try
                {
                    using var command = Command($"SELECT * FROM {table} ORDER BY 1 {order}", []);
                    using var reader = command.ExecuteReader();
                    while (reader.Read())
                        if (reader[0] is string key && reader[1] is string text && (table == Former || reader[2] as string == Checksum(key, text)))
                            texts.TryAdd(key, text);
                    break;
                }
                catch (SqliteException exception) when (IsOfDamage(exception))
                {
                }
            }
        return [.. texts.Select(static text => (text.Key, text.Value))];
    }

    /// <summary>Puts a document, and all below it, under a key where only a person looks for it.</summary>
    public void SetAside(string key)
    {
        var aside = $"unreadable-{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}/";
        foreach (var table in tables)
            Run($"UPDATE {table} SET key = $aside || key WHERE substr(key || '/', 1, length($key) + 1) = $key || '/'", [("$key", key), ("$aside", aside)]);
    }

    /// <param name="changes">The new text for each key, or nothing for a document that is gone.</param>
    /// <param name="version">What they are kept in from now on.</param>
    public void Write(IReadOnlyCollection<(string Key, string? Text)> changes, int? version = null)
    {
        using var transaction = connection.BeginTransaction();
        // Another server may have changed the form meanwhile.
        ReadVersion();
        foreach (var (key, text) in changes)
        {
            (string, string)[] values = text is null ? [("$key", key)] : [("$key", key), ("$text", text), ("$checksum", Checksum(key, text))];
            foreach (var table in tables)
                Run(text is null ? $"DELETE FROM {table} WHERE key = $key" : $"INSERT OR REPLACE INTO {table} VALUES ($key, $text, $checksum)", values);
        }
        if (version is not null)
        {
            Run($"PRAGMA user_version = {version}", []);
            Run($"DROP TABLE IF EXISTS {Former}", []);
        }
        transaction.Commit();
        Version = version ?? Version;
    }

    public void Dispose() => connection.Dispose();

    private void Open(string file)
    {
        var aside = $"{file}{Aside}{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}";
        if (Directory.Exists(file)) Directory.Move(file, aside);
        try
        {
            Prepare(file);
        }
        catch (SqliteException exception) when (IsOfDamage(exception))
        {
            Replace(file, aside);
            Prepare(file);
        }
    }

    private void Prepare(string file)
    {
        connection.Open();
        ReadVersion();
        if (IsOfNewerGame)
        {
            Console.Error.WriteLine($"{file}: {Refusal.ForNewerState.Message}");
            return;
        }
        if (Ask("PRAGMA quick_check(1)") is string and not "ok" and var damage) throw new SqliteException(damage, Corrupt);
        // The journal of changes makes each write one short one at a file's end.
        Run("PRAGMA journal_mode = WAL", []);
        Run("PRAGMA synchronous = NORMAL", []);
        foreach (var table in tables)
            Run($"CREATE TABLE IF NOT EXISTS {table} (key TEXT PRIMARY KEY, text TEXT NOT NULL, checksum TEXT NOT NULL) WITHOUT ROWID", []);
        // Fails when a column's name is damaged.
        Read("");
    }

    /// <summary>Puts a new file with all that can be read in the place of a damaged one. After a crash, one of them is there.</summary>
    private void Replace(string file, string aside)
    {
        var folder = file + ".new";
        // Else nothing can be read of a file without its end.
        Run("PRAGMA writable_schema = ON", []);
        using (var replacement = new Database(folder))
        {
            replacement.Write([.. ReadAll()], Version);
            // Closing it would do so, too, but say nothing of a full disk.
            replacement.Run("PRAGMA wal_checkpoint(TRUNCATE)", []);
        }
        connection.Close();
        // What belongs to the damaged one must not be taken for a part of the new one.
        foreach (var ending in (string[])["-wal", "-shm"])
            if (File.Exists(file + ending)) File.Move(file + ending, aside + ending);
        File.Replace(Path.Combine(folder, Path.GetFileName(file)), file, aside);
        Directory.Delete(folder, recursive: true);
        Console.Error.WriteLine($"The players' state was damaged and is now in {aside}");
    }

    private static bool IsOfDamage(SqliteException exception) =>
        exception.SqliteErrorCode is Unknown or Corrupt or NoDatabase || exception.SqliteExtendedErrorCode is ShortRead or UnreadableDisk;

    private static string Checksum(string key, string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{key}\n{text}")));

    private void ReadVersion() => Version = (int)(long)Ask("PRAGMA user_version")!;

    private object? Ask(string sql)
    {
        using var command = Command(sql, []);
        return command.ExecuteScalar();
    }

    private void Run(string sql, (string Name, string Value)[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    /// <exception cref="Refusal">A newer version of the game has kept it.</exception>
    private void CheckVersion()
    {
        if (IsOfNewerGame) throw Refusal.ForNewerState;
    }

    private SqliteCommand Command(string sql, (string Name, string Value)[] values)
    {
        CheckVersion();
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values) command.Parameters.AddWithValue(name, value);
        return command;
    }
}
