using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>
/// Stores text documents by key in an SQLite file. All changes of one <see cref="Write"/> are saved together or, after a crash, not at all. Each
/// document is in both tables, with a checksum of its key and text: if one copy is damaged, the other one replaces it.
/// </summary>
internal sealed class Database : IDisposable
{
    /// <summary>
    /// SQLite's error codes for a damaged file. GeneralError means that a table or column isn't found, for example because its name is damaged. It
    /// also stands for mistakes in the SQL of this class, which would therefore count as damage.
    /// </summary>
    private const int GeneralError = 1, Corrupt = 11, NoDatabase = 26, ShortRead = 522, UnreadableDisk = 8458;
    private const string Aside = ".unreadable-";

    /// <summary>The only table that older versions of the game used. It has no checksums.</summary>
    private const string Former = "documents";

    private static readonly string[] tables = ["originals", "copies"];

    private readonly SqliteConnection connection;

    /// <summary>The prepared SQL command of <see cref="Read"/>. It is reused because each request reads about fifty documents.</summary>
    private SqliteCommand? reading;

    /// <summary>
    /// Opens the database in a folder. If its file is damaged, a new one with every document that can still be read replaces it. The damaged file is
    /// kept, because it may contain the last traces of a player's progress.
    /// </summary>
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

    /// <summary>Whether an exception means that nothing can be saved, because the disk is full or can't be written.</summary>
    public static bool IsOfStorage(Exception exception)
    {
        const int ReadOnly = 8, InputOutput = 10, Full = 13, CantOpen = 14;
        return exception is SqliteException { SqliteErrorCode: ReadOnly or InputOutput or Full or CantOpen }
            or UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException);
    }

    /// <summary>Whether this file has replaced a damaged one, so that documents may be missing.</summary>
    public bool HasReplacedDamagedFile => Directory.EnumerateFileSystemEntries(Path.GetDirectoryName(connection.DataSource)!, "*" + Aside + "*").Any();

    /// <summary>
    /// Version of the format in which the players' state is saved (see <see cref="FormerForms"/>). 0 if the file is older than these numbers.
    /// </summary>
    public int Version { get; private set; }

    /// <summary>Whether a newer version of the game has written this database. Then it must not be read or changed.</summary>
    private bool IsOfNewerGame => Version > FormerForms.Present;

    /// <summary>Returns the text of a document, or null if there is none with this key.</summary>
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

    /// <summary>
    /// Returns all documents that aren't damaged. SQLite stops reading a table at a damaged place, so the table is then also read from its other end.
    /// Tables that the file doesn't have are skipped.
    /// </summary>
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

    /// <summary>
    /// Moves a document, and all documents below its key, to a key that the game never reads. There they remain available for inspection.
    /// </summary>
    public void SetAside(string key)
    {
        var aside = $"unreadable-{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}/";
        foreach (var table in tables)
            Run($"UPDATE {table} SET key = $aside || key WHERE substr(key || '/', 1, length($key) + 1) = $key || '/'", [("$key", key), ("$aside", aside)]);
    }

    /// <param name="changes">The new text for each key, or null to delete the document.</param>
    /// <param name="version">The new version of the saved format. Null if it doesn't change.</param>
    public void Write(IReadOnlyCollection<(string Key, string? Text)> changes, int? version = null)
    {
        using var transaction = connection.BeginTransaction();
        // Another server process may have converted the database to a newer format in the meantime.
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
        // A folder in the place of the file would prevent the start of the server. It is moved away, as a damaged file is.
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
        if (ReadScalar("PRAGMA quick_check(1)") is string and not "ok" and var damage) throw new SqliteException(damage, Corrupt);
        // With a write-ahead log, each transaction only has to append a little data to one file.
        Run("PRAGMA journal_mode = WAL", []);
        Run("PRAGMA synchronous = NORMAL", []);
        foreach (var table in tables)
            Run($"CREATE TABLE IF NOT EXISTS {table} (key TEXT PRIMARY KEY, text TEXT NOT NULL, checksum TEXT NOT NULL) WITHOUT ROWID", []);
        // Checks the names of the columns by reading any key, because that fails if one of them is damaged.
        Read("");
    }

    /// <summary>
    /// Replaces a damaged file by a new one with all documents that can still be read. If the game crashes meanwhile, either the old or the new file
    /// is in place.
    /// </summary>
    private void Replace(string file, string aside)
    {
        var folder = file + ".new";
        // Without this setting, SQLite reads nothing from a file whose end is missing.
        Run("PRAGMA writable_schema = ON", []);
        using (var replacement = new Database(folder))
        {
            replacement.Write([.. ReadAll()], Version);
            // Moves the log's content into the database file. Closing the database would do this too, but without an error if the disk is full.
            replacement.Run("PRAGMA wal_checkpoint(TRUNCATE)", []);
        }
        connection.Close();
        // The log files of the damaged database must be moved away too, or SQLite would apply them to the new one.
        foreach (var ending in (string[])["-wal", "-shm"])
            if (File.Exists(file + ending)) File.Move(file + ending, aside + ending);
        File.Replace(Path.Combine(folder, Path.GetFileName(file)), file, aside);
        Directory.Delete(folder, recursive: true);
        Console.Error.WriteLine($"The players' state was damaged and is now in {aside}");
    }

    private static bool IsOfDamage(SqliteException exception) =>
        exception.SqliteErrorCode is GeneralError or Corrupt or NoDatabase || exception.SqliteExtendedErrorCode is ShortRead or UnreadableDisk;

    private static string Checksum(string key, string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{key}\n{text}")));

    private void ReadVersion() => Version = (int)(long)ReadScalar("PRAGMA user_version")!;

    private object? ReadScalar(string sql)
    {
        using var command = Command(sql, []);
        return command.ExecuteScalar();
    }

    private void Run(string sql, (string Name, string Value)[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    /// <exception cref="Refusal">A newer version of the game has written the database.</exception>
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
