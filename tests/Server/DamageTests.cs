/*
 * Checks that the database survives damage: each document stands in the tables originals and
 * copies, and one intact row must be enough to get it back. The constructor fills a database in a
 * temporary folder, saves it, keeps the expected texts in documents and closes the database again.
 * The tests then damage rows through a second connection or change bytes of the file, and compare
 * what a Database reads with those texts. Dispose deletes the folder.
 */
using System.Globalization;
using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Changes single bits in the database of a player who has something of everything.</summary>
public sealed class DamageTests : IDisposable
{
    private const long Now = 1_801_439_999;
    private const int Page = 4096;

    /// <summary>The distance between the bits that the tests change, one at a time. With 1 they try every bit, which takes minutes.</summary>
    private static readonly int step = int.Parse(Environment.GetEnvironmentVariable("TIVANE_BITS") ?? "1009", CultureInfo.InvariantCulture);

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-damage-").FullName;
    private readonly Dictionary<string, string> documents;

    public DamageTests()
    {
        var master = KnownContent.Read();
        using var database = new Database(folder);
        var work = new Work(database);
        PlayerFile.Read("rich", master, Now).Fill(new("10001", work, master, Now), master);
        var call = new Call(work, master, Now, "10001", new FormCollection([]), new QueryCollection());
        // Runs the endpoints that need a login but no request body, so that the state they create
        // is among the documents too. Save has to come before ReadAll, which reads from the
        // database.
        foreach (var endpoint in SampleServer.Endpoint.All)
            if (endpoint.RequestType is null && endpoint.Paths.Any(static path => !path.NeedsNoLogin)) endpoint.Run(call);
        work.Save();
        documents = database.ReadAll().ToDictionary(static document => document.Key, static document => document.Text);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("originals")]
    [InlineData("copies")]
    public void A_wrong_bit_in_a_document_is_repaired_from_its_other_copy(string table)
    {
        using var database = new Database(folder);
        using var connection = new SqliteConnection($"Data Source={folder}/state.db;Pooling=False");
        connection.Open();
        using var damage = connection.CreateCommand();
        // The changed bytes may not be valid UTF-8. They are bound as a blob and cast to text,
        // because a string parameter would be encoded anew and lose the wrong bit.
        damage.CommandText = $"UPDATE {table} SET text = CAST($text AS TEXT) WHERE key = $key";
        var (text, key) = (damage.Parameters.Add("$text", SqliteType.Blob), damage.Parameters.Add("$key", SqliteType.Text));
        foreach (var document in documents)
        {
            var bytes = Encoding.UTF8.GetBytes(document.Value);
            // With a step of 1009, the first bits are 0, 1009 and 2018: bit 0 of byte 0, bit 1 of
            // byte 126 and bit 2 of byte 252. So the place within the byte changes as well.
            for (var bit = 0; bit < bytes.Length * 8; bit += step)
            {
                (key.Value, text.Value) = (document.Key, Damage(bytes, bit));
                Assert.Equal(1, damage.ExecuteNonQuery());
                Assert.Equal(document.Value, database.Read(document.Key));
            }
        }
        using var kept = connection.CreateCommand();
        // UNION drops equal rows. The count matches only if both tables hold the same rows again,
        // so reading must have repaired the wrong row, not just passed over it.
        kept.CommandText = "SELECT COUNT(*) FROM (SELECT * FROM originals UNION SELECT * FROM copies)";
        Assert.Equal((long)documents.Count, kept.ExecuteScalar());
    }

    /// <summary>Leaves out the file's first page: it says where the tables are, and without it nothing can be read.</summary>
    [Fact]
    public void A_wrong_bit_after_the_first_page_of_the_database_file_loses_no_document()
    {
        var file = Path.Combine(folder, "state.db");
        var whole = File.ReadAllBytes(file);
        for (var bit = Page * 8; bit < whole.Length * 8; bit += step * 10)
        {
            foreach (var left in Directory.GetFiles(folder)) File.Delete(left);
            File.WriteAllBytes(file, Damage(whole, bit));
            using var database = new Database(folder);
            foreach (var document in documents) Assert.True(document.Value == database.Read(document.Key), $"{bit} {document.Key}");
        }
    }

    /// <summary>
    /// None of the originals can be read, and one copy is wrong, so that only this document is lost. At first the new file can't be written.
    /// </summary>
    [Fact]
    public void A_damaged_database_file_is_replaced_by_one_with_all_intact_documents()
    {
        var (file, wrong) = (Path.Combine(folder, "state.db"), documents.Keys.First());
        using (var connection = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            connection.Open();
            using var damage = connection.CreateCommand();
            // The added space changes the text even if it contains no 1.
            damage.CommandText = $"UPDATE copies SET text = replace(text, '1', '2') || ' ' WHERE key = '{wrong}'";
            damage.ExecuteNonQuery();
        }
        var bytes = File.ReadAllBytes(file);
        bytes.AsSpan(Page, Page).Clear();
        File.WriteAllBytes(file, bytes);
        // A file in the way makes the constructor throw. The second attempt below must still find
        // the intact copies, so the failed one mustn't have destroyed the old file.
        File.WriteAllText(file + ".new", "in the way");
        Assert.ThrowsAny<IOException>(() => new Database(folder));

        File.Delete(file + ".new");
        using var database = new Database(folder);
        foreach (var document in documents) Assert.Equal(document.Key == wrong ? null : document.Value, database.Read(document.Key));
    }

    private static byte[] Damage(byte[] whole, int bit)
    {
        var damaged = whole.ToArray();
        damaged[bit / 8] ^= (byte)(1 << bit % 8);
        return damaged;
    }
}
