using System.Diagnostics;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Kills a server that runs as a process of its own, and checks its database afterwards.</summary>
public sealed class CrashTests : IDisposable
{
    private readonly string profile = Directory.CreateTempSubdirectory("tivane-crash-").FullName;
    private readonly int port = WebServer.FreePort();

    public void Dispose() => Directory.Delete(profile, recursive: true);

    [Fact]
    public async Task Accounts_whose_creation_was_confirmed_are_still_there_after_the_server_was_killed()
    {
        var known = new List<GuestStruct>();
        for (var round = 0; round < 2; round++)
        {
            using var server = Start();
            using var http = new HttpClient { BaseAddress = new($"http://127.0.0.1:{port}/api/") };
            var users = new HashSet<string>();
            foreach (var guest in known) Assert.True(users.Add(await LogIn(http, guest)));
            var busy = Enumerable.Range(0, 4).Select(_ => CreateUntilKilled(http, known)).ToArray();
            while (Count(known) < 40 * (round + 1))
            {
                if (Array.Find(busy, static task => task.IsCompleted) is { } ended)
                {
                    await ended;
                    Assert.Fail("The server ended before it was killed.");
                }
                await Task.Delay(5);
            }
            server.Kill();
            await Task.WhenAll(busy);
            await server.WaitForExitAsync();
        }
        using var last = Start();
        using var client = new HttpClient { BaseAddress = new($"http://127.0.0.1:{port}/api/") };
        Assert.Equal(known.Count, (await Task.WhenAll(known.Select(guest => LogIn(client, guest)))).Distinct().Count());
        last.Kill();
        await last.WaitForExitAsync();
    }

    [Fact]
    public async Task Killing_the_server_during_a_migration_leaves_either_all_players_converted_or_none()
    {
        const int Players = 20_000;
        var state = Path.Combine(profile, "Server");
        var bought = string.Join(',', Enumerable.Range(0, 100).Select(static goods => $"\"{goods}\":1"));
        var text = "{\"LastAt\":1775044800,\"InMonth\":480,\"Bought\":{" + bought + "}}";
        using (var database = new Database(state))
            database.Write([.. Enumerable.Range(0, Players).Select(number => ($"player/{number}/Spending", (string?)text))]);
        Assert.True(IsFormer());
        // Kills the server in the middle of the migration: the write-ahead log gets its first content before all players are converted.
        using (var server = Launch())
        {
            while (new FileInfo(Path.Combine(state, "state.db-wal")) is not { Exists: true, Length: > 0 })
            {
                Assert.False(server.HasExited, "The server ended before it was killed.");
                await Task.Delay(1);
            }
            server.Kill();
            await server.WaitForExitAsync();
        }
        IsFormer();
        using (var server = Start())
        {
            server.Kill();
            await server.WaitForExitAsync();
        }
        Assert.False(IsFormer());

        bool IsFormer()
        {
            using var database = new Database(state);
            var isFormer = Assert.Single(database.ReadAll().Select(static document => document.Text.Contains("InMonth")).Distinct());
            Assert.Equal(isFormer ? 0 : FormerForms.Present, database.Version);
            return isFormer;
        }
    }

    [Theory]
    [InlineData(SampleServer.Refusal.Unknown)]
    [InlineData(SampleServer.Refusal.Reload, "--admin")]
    public async Task Only_a_developers_server_has_the_calls_of_the_samples(string answer, params string[] options)
    {
        using var server = Start(options);
        using var http = new HttpClient { BaseAddress = new($"http://127.0.0.1:{port}/api/") };
        Assert.Equal(answer, (await Post<ErrorStruct>(http, "parcel/open", [])).ErrorCode);
        server.Kill();
        await server.WaitForExitAsync();
    }

    private static int Count(List<GuestStruct> known)
    {
        lock (known) return known.Count;
    }

    private static async Task CreateUntilKilled(HttpClient http, List<GuestStruct> known)
    {
        try
        {
            while (true)
            {
                var guest = await Post<GuestStruct>(http, "account/create", []);
                lock (known) known.Add(guest);
            }
        }
        catch (HttpRequestException)
        {
            // The server has been killed.
        }
    }

    private static async Task<string> LogIn(HttpClient http, GuestStruct guest) =>
        (await Post<LoginStruct>(http, "account/login", new() { ["guest_id"] = guest.GuestId, ["auth_token"] = guest.AuthToken })).UserId;

    private static async Task<T> Post<T>(HttpClient http, string path, Dictionary<string, string> fields) where T : BaseStruct
    {
        using var reply = await http.PostAsync(path, new FormUrlEncodedContent(fields));
        return Assert.IsType<T>(APIStruct.GetDeserializeAPIStruct(await reply.Content.ReadAsByteArrayAsync())!.GetStruct(0));
    }

    private Process Start(params string[] more)
    {
        var server = Launch(more);
        Assert.Contains($"{port}", server.StandardOutput.ReadLine());
        return server;
    }

    private Process Launch(params string[] more)
    {
        Assert.True(Directory.Exists(Desktop.ProgramFolders.Content));
        string[] arguments = [Path.Combine(AppContext.BaseDirectory, "Tivane.dll"), "--server", "--port", $"{port}", "--profile", profile, .. more];
        return Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
    }
}
