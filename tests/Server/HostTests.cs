/*
 * Runs a real server for each test and talks to it over HTTP, either with a plain HttpClient for
 * downloads and raw requests or through TestPlayer for game calls. Most tests follow one pattern:
 * set a state with a command to Running.Switches or with files on disk, send requests, then check
 * the replies. Tests of stored data use Restart, whose callback receives the path of the database
 * file and can damage or inspect it before the next server opens it. Commands stay in force until
 * replaced or reset with "normal", so their order within a test matters.
 */
using System.Diagnostics;
using System.Net;
using Microsoft.Data.Sqlite;
using QIR.CORVANTE;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What the server does besides its calls: downloads, simulated failures, accounts, and a damaged database.</summary>
public sealed class HostTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no test sees the accounts,
    /// files or switches of another.
    /// </summary>
    private readonly TestServer server = new();
    private readonly HttpClient http = new();

    public void Dispose()
    {
        // The client goes first, so that its open connections are closed before the server stops.
        http.Dispose();
        server.Dispose();
    }

    [Fact]
    public async Task The_server_returns_its_addresses_and_stores_error_reports()
    {
        using var asked = await http.PostAsync(server.Running.EnvironmentUrl + "?build=&bin=googleplay", new FormUrlEncodedContent([]));
        var environment = Assert.Single(FieldJson.Read<EnvironmentsStruct>(await asked.Content.ReadAsByteArrayAsync())!.Environments);
        Assert.Equal((server.Running.Url, server.Running.Url + "content"), (environment.BaseUrl, environment.AssetUrl));

        // The base address ends with a slash, so call names are appended without one.
        using var reported = await http.PostAsync(environment.BaseUrl + "report", new FormUrlEncodedContent([new("report", "{\"Id\":1}")]));
        // The file holds the bare value of the form field plus a line break, not the encoded form.
        Assert.Equal("{\"Id\":1}\n", await File.ReadAllTextAsync(server.Running.ReportFile));
        Assert.Equal([("POST", "/environment", 200), ("POST", "/report", 200)],
            server.Running.Requests.All.Select(static request => (request.Method, request.Path, request.Status)));
    }

    [Fact]
    public async Task Only_content_files_can_be_downloaded_and_downloads_can_be_made_to_fail()
    {
        var folder = Directory.CreateDirectory(Path.Combine(server.Downloads, "Pack/Android")).FullName;
        await File.WriteAllTextAsync(Path.Combine(folder, "index_0.1.0"), "0123456789");
        // The part after the question mark must not take part in the file lookup: the file on disk
        // is named just index_0.1.0.
        var url = server.Running.Url + "content/Pack/Android/index_0.1.0?1767225600";
        Assert.Equal("0123456789", await http.GetStringAsync(url));
        // All platforms have the same content.
        Assert.Equal("0123456789", await http.GetStringAsync(url.Replace("Android", "WebGl")));
        // A missing file, a folder, two paths that lead out of the download folder, and two
        // addresses outside it. The slashes are written as %2F because a plain "../" would be
        // resolved by the client and never reach the server. "admin" is closed here because
        // AllowsAdmin is not set.
        string[] closed = ["content/nothing", "content/Pack", "content/..%2Fstate%2Fstate.db", "content/%2Fetc%2Fpasswd", "api/any", "admin"];
        foreach (var other in closed)
        {
            using var reply = await http.GetAsync(server.Running.Url + other);
            Assert.Equal(HttpStatusCode.NotFound, reply.StatusCode);
        }

        // The word after the command selects downloads by a part of their path. A short download
        // still succeeds, but with half of the bytes: 5 of 10 here.
        server.Running.Switches.Set("short Pack/");
        Assert.Equal("01234", await http.GetStringAsync(url));
        foreach (var broken in (string[])["cut index", "drop", "lose Pack/"])
        {
            // Without this reset, the failure of the previous round could hide that the next
            // command has no effect.
            server.Running.Switches.Set("normal");
            server.Running.Switches.Set(broken);
            await Assert.ThrowsAsync<HttpRequestException>(() => http.GetStringAsync(url));
        }
        server.Running.Switches.Set("normal");
        var next = Directory.CreateDirectory(Path.Combine(server.Downloads, "next/Pack/Android")).FullName;
        await File.WriteAllTextAsync(Path.Combine(next, "index_0.1.0"), "new");
        // Changes the download folder of the running server, so the same address returns another
        // file without a restart.
        server.Running.Switches.Set("content " + Path.Combine(server.Downloads, "next"));
        Assert.Equal("new", await http.GetStringAsync(url));
    }

    /// <summary>With the real clock. With a manual one, the client waits until the whole file would have arrived.</summary>
    [Fact]
    public async Task Downloads_on_a_slow_connection_arrive_in_pieces_and_share_its_speed()
    {
        // 40 << 10 is 40,960 bytes, so the two downloads below transfer 80 KiB together.
        await File.WriteAllBytesAsync(Path.Combine(server.Downloads, "file"), new byte[40 << 10]);
        using var slow = new GameServer(new()
        {
            StateFolder = Path.Combine(server.Downloads, "state"),
            ContentFolder = Desktop.ProgramFolders.Content,
            DownloadFolder = server.Downloads,
        });
        Assert.True(await slow.Start());
        slow.Switches.Set("rate 100");
        var watch = Stopwatch.StartNew();
        // Both downloads are started before either is awaited; awaiting the first here would run
        // them one after the other.
        var (one, other) = (Download(), Download());
        var (oneBegan, oneEnded) = await one;
        var (otherBegan, otherEnded) = await other;
        // Each download received its first byte before the other one ended, which rules out that
        // the server sends one file after the other.
        Assert.True(oneBegan < otherEnded && otherBegan < oneEnded);
        // Read as KiB per second, a rate of 100 needs 0.8 s for 80 KiB if both downloads share it,
        // but only 0.4 s if each has it for itself. The lower limit of 0.75 tells these apart; the
        // upper one leaves room for a slow machine.
        Assert.InRange(Math.Max(oneEnded, otherEnded), 0.75, 10);

        async Task<(double Began, double Ended)> Download()
        {
            // GetStreamAsync returns once the headers have arrived. A method that buffers the
            // whole body would make the beginning and the end the same moment.
            await using var body = await http.GetStreamAsync(slow.Url + "content/file");
            await body.ReadExactlyAsync(new byte[1]);
            var began = watch.Elapsed.TotalSeconds;
            await body.CopyToAsync(Stream.Null);
            return (began, watch.Elapsed.TotalSeconds);
        }
    }

    [Fact]
    public async Task Games_of_another_version_can_play_if_their_content_lies_beside_the_present_one()
    {
        await Write(server.Downloads, "index", "for all others");
        // The folder of another version is the download folder's own name plus a hyphen and the
        // version, so it lies beside that folder and not in it.
        await Write(server.Downloads + "-0.0.1", "index_0.0.1", "for 0.0.1");
        // Version 0.0.1 has its own folder, so it gets that index and may play. 0.0.2 has none: it
        // falls back to the plain "index" file, and its calls are refused with 1001. The server's
        // own version uses the same plain file but may play.
        foreach (var (version, index, code) in ((string, string, string)[])
            [("0.0.1", "for 0.0.1", "1004"), ("0.0.2", "for all others", "1001"), (GameOptions.ProgramVersion, "for all others", "1004")])
        {
            Assert.Equal(index, await http.GetStringAsync($"{server.Running.Url}content/AssetBundle/Ios/index_{version}"));
            using var reply = await http.PostAsync($"{server.Running.Url}api/card/collect?client={version}", new FormUrlEncodedContent([]));
            // There is no login, so a game that can play gets the code 1004.
            var error = Assert.IsType<ErrorStruct>(APIStruct.GetDeserializeAPIStruct(await reply.Content.ReadAsByteArrayAsync())!.GetStruct(0));
            Assert.Equal(code, error.ErrorCode);
        }

        static Task Write(string folder, string name, string text) =>
            File.WriteAllTextAsync(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "AssetBundle/Android")).FullName, name), text);
    }

    [Fact]
    public void A_simulated_error_replaces_the_reply_and_the_call_is_not_executed()
    {
        using var player = new TestPlayer(server).Begin();
        // The last word limits the error to calls under card/, so the unknown call below still
        // gets its own code, 404.
        server.Running.Switches.Set("error 1001 card/");
        Assert.Equal("1001", player.Refused<UserCardList>("card/collect").ErrorCode);
        Assert.Equal("404", player.Refused<UserCardList>("nobody/knows").ErrorCode);

        server.Running.Switches.Set("normal");
        // The card's id has to be fetched while calls work normally, before the refusal is
        // switched on.
        var card = new CardLockToggleStruct { UserCardId = player.Call<UserCardList>("card/collect").ListData[0].UserCardId, IsLock = true };
        // Unlike "error", which puts an error in place of the reply, "refuse" returns the struct
        // that was sent, with the status code set. That is why UserCardId is still filled in
        // below.
        server.Running.Switches.Set("refuse 603 card/togglelock");
        var refused = player.Call("card/togglelock", card);
        Assert.Equal((StatusCode.MedalShopBoughtOverLimit, card.UserCardId), (refused.StatusCode, refused.UserCardId));
        // This call works although the refusal is still on, because the command names only
        // card/togglelock. The card being unlocked proves that the refused call changed nothing.
        Assert.False(player.Call<UserCardList>("card/collect").ListData[0].IsLocked);
        // A known command with a bad number and an unknown command both throw, so a typing error
        // in a test can't pass unnoticed.
        Assert.Throws<FormatException>(() => server.Running.Switches.Set("slow down"));
        Assert.Throws<FormatException>(() => server.Running.Switches.Set("explode"));
    }

    [Fact]
    public void The_servers_clock_is_the_clients_clock_until_a_skip_moves_it_forward()
    {
        using var player = new TestPlayer(server).Begin();
        Assert.Equal(server.Clock.GetUtcNow().ToUnixTimeSeconds(), player.ServerTime);
        server.Running.Switches.Set("skip 3600");
        player.LogIn();
        // The skip is an offset that the server adds: the test's clock itself has not moved, so
        // 3600 has to be added to it here.
        Assert.Equal(server.Clock.GetUtcNow().ToUnixTimeSeconds() + 3600, player.ServerTime);
    }

    [Fact]
    public void Accounts_survive_a_server_restart_and_need_a_login()
    {
        using var first = new TestPlayer(server).Begin();
        using var second = new TestPlayer(server).Begin();
        Assert.NotEqual(first.UserId, second.UserId);
        var id = first.UserId;
        server.Restart();
        Assert.Equal(id, first.LogIn().UserId);
        // This player never called Begin, so it has neither a session for the call nor an account
        // to log in to.
        using var stranger = new TestPlayer(server);
        Assert.Equal("1004", stranger.Refused<UserStruct>("user/user").ErrorCode);
        Assert.Throws<InvalidOperationException>(stranger.LogIn);
    }

    /// <param name="place">Where the file is overwritten; -1 cuts it in half, and -2 puts a folder in its place.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(-2)]
    public void A_damaged_database_is_set_aside_and_its_players_begin_anew(int place)
    {
        using var player = new TestPlayer(server).Begin();
        var file = "";
        server.Restart(state =>
        {
            file = state;
            if (place == -2)
            {
                File.Delete(state);
                Directory.CreateDirectory(state);
                return;
            }
            // Place 0 overwrites the first 3000 bytes, and with them the SQLite header. Place -1
            // leaves the header intact but drops the second half of the file, so the damage lies
            // further in.
            var bytes = File.ReadAllBytes(state);
            if (place < 0) bytes = bytes[..(bytes.Length / 2)];
            else bytes.AsSpan(place, 3000).Fill(0x55);
            File.WriteAllBytes(state, bytes);
        });
        // The first login reports the loss with code 410 and fails; the second one succeeds with a
        // new account.
        Assert.Contains("410", Assert.Throws<InvalidOperationException>(player.LogIn).Message);
        Assert.Equal(player.LogIn().UserId, player.Call<UserStruct>("user/user").UserId);
        ExpectNewcomer(player);
        server.Restart();
        player.LogIn();
        // Exactly one entry after another restart shows that the new database was readable and not
        // set aside too. Folders have to be counted as well, because place -2 leaves one.
        Assert.Single(Directory.GetFileSystemEntries(Path.GetDirectoryName(file)!, "state.db.unreadable-*"));
    }

    /// <summary>
    /// "damaged" holds one or more LIKE patterns for document keys, separated by spaces. "code" is
    /// the error the victim meets first, or empty if it notices nothing. "lost" is 1 if the player
    /// has to begin anew: a damaged CardBox or account costs the progress, a damaged session only
    /// needs a new login, and the other documents cost neither.
    /// </summary>
    [Theory]
    [InlineData("player/10001/CardBox", "410", 1)]
    [InlineData("player/10001/PresentBox", "", 0)]
    [InlineData("player/10001/LikedPosts", "", 0)]
    [InlineData("player/10001/Profile", "", 0)]
    [InlineData("account/%", "410", 1)]
    [InlineData("session/%", "1004", 0)]
    [InlineData("accounts", "", 0)]
    [InlineData("accounts newest/%", "", 0)]
    public void A_damaged_document_affects_only_its_own_player_and_is_kept_in_the_database(string damaged, string code, int lost)
    {
        using var victim = new TestPlayer(server).Begin();
        victim.Call<UserCardList>("card/collect");
        victim.Call<SnsTopStruct>("sns/collect");
        // The speed 5 differs from the 3 of a new player, so the check at the end can tell kept
        // settings from lost ones.
        victim.Call("setting/update", new UpdateUserOptionSettingsStruct(PlatformType.Android) { NotesSpeed = 5 });
        var kept = 0L;
        server.Restart(file =>
        {
            // The appended x makes the text unreadable in both tables, so the server can't restore
            // a document from its copy.
            foreach (var key in damaged.Split(' '))
                foreach (var table in (string[])["originals", "copies"]) Sql(file, $"UPDATE {table} SET text = text || 'x' WHERE key LIKE '{key}'");
            kept = Sql(file, "SELECT COUNT(*) FROM copies WHERE text LIKE '%x'");
        });
        // Guards against a pattern that matches no key, such as after a change of the first
        // player's id 10001. The test would then pass without any damage.
        Assert.NotEqual(0, kept);
        // A player who joins after the damage must not receive the victim's id, even if the
        // documents with the list of accounts are unreadable.
        using var other = new TestPlayer(server).Begin();
        Assert.NotEqual(victim.UserId, other.UserId);
        other.Call("setting/update", new UpdateUserOptionSettingsStruct(PlatformType.Android) { NotesSpeed = 4 });
        // A damaged account already stops the login. In the other cases with a code, it is the
        // next call that fails.
        if (damaged.StartsWith("account/")) Assert.Throws<InvalidOperationException>(victim.LogIn);
        else if (code.Length > 0) Assert.Equal(code, victim.Refused<UserCardList>("card/collect").ErrorCode);
        victim.LogIn().Call<UserCardList>("card/collect");
        if (lost > 0) ExpectNewcomer(victim);
        Assert.NotEmpty(victim.Call<PresentBoxStruct>("present/collect").PresentList.ListData);
        Assert.NotEmpty(victim.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData);
        Assert.Equal(lost > 0 ? 3 : 5, victim.Call("setting/get", new UserOptionSettingsStruct(PlatformType.Android)).NotesSpeed);
        Assert.Equal(4, other.Call("setting/get", new UserOptionSettingsStruct(PlatformType.Android)).NotesSpeed);
        // The same number of damaged copies after all these calls shows that the server neither
        // overwrote nor deleted them.
        server.Restart(file => Assert.Equal(kept, Sql(file, "SELECT COUNT(*) FROM copies WHERE text LIKE '%x'")));
    }

    /// <summary>
    /// These are SQLite result codes: 13 is a full disk or database, 8 a read-only database, 5 a
    /// busy one and 11 a corrupt one.
    /// </summary>
    [Theory]
    [InlineData(13, true)]
    [InlineData(8, true)]
    [InlineData(5, false)]
    [InlineData(11, false)]
    public void Only_database_errors_of_a_full_or_read_only_disk_count_as_a_full_disk(int code, bool isFull) =>
        Assert.Equal(isFull, Database.IsOfStorage(new SqliteException("", code)));

    [Fact]
    public async Task A_server_that_could_not_open_its_database_tries_again_at_the_next_request()
    {
        server.Restart(file =>
        {
            // A file with the name of the state folder keeps the server from creating that folder,
            // and so from opening its database.
            Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
            File.WriteAllText(Path.GetDirectoryName(file)!, "in the way");
        });
        Assert.False(await server.Running.Start());
        Assert.Equal(HttpStatusCode.InsufficientStorage, await Ask());
        // The report file lies in the state folder, so its parent path is that of the blocking
        // file. Nothing restarts the server afterwards: the next request itself has to open the
        // database.
        File.Delete(Path.GetDirectoryName(server.Running.ReportFile)!);
        Assert.Equal(HttpStatusCode.OK, await Ask());
        using var player = new TestPlayer(server).Begin();

        async Task<HttpStatusCode> Ask()
        {
            using var reply = await http.PostAsync(server.Running.EnvironmentUrl, new FormUrlEncodedContent([]));
            return reply.StatusCode;
        }
    }

    [Fact]
    public async Task Only_a_developers_server_accepts_a_user_id_without_a_login()
    {
        var user = new APIStruct();
        user.SetStruct(new UserStruct());
        // The form names a user but contains no session. Its content is buffered, so Ask can send
        // it several times.
        using var form = new FormUrlEncodedContent([new("data", user.GetSerialize()), new("user_id", "42")]);
        Assert.Contains("ErrorStruct", await Ask());

        // The setting takes effect with the restart, not on the running server.
        server.AllowsAdmin = true;
        server.Restart();
        // The struct is JSON inside a JSON string, so its quotation marks arrive with a backslash
        // before them.
        Assert.Contains("\\\"UserId\\\":\\\"42\\\"", await Ask());
        // The body holds one command per line; both kinds of line break and empty lines are
        // accepted. "error 100" names no path, so it also hits user/user.
        using var set = await http.PostAsync(server.Running.Url + "admin", new StringContent("slow 0\r\n\r\nerror 100\n"));
        Assert.Equal(HttpStatusCode.OK, set.StatusCode);
        Assert.Contains("ErrorStruct", await Ask());
        using var wrong = await http.PostAsync(server.Running.Url + "admin", new StringContent("normal\nslow down"));
        Assert.Equal(HttpStatusCode.BadRequest, wrong.StatusCode);
        Assert.Equal("Line 2: 'down' is no number.", await wrong.Content.ReadAsStringAsync());

        async Task<string> Ask()
        {
            using var reply = await http.PostAsync(server.Running.Url + "api/user/user", form);
            return await reply.Content.ReadAsStringAsync();
        }
    }

    /// <summary>Expects a player without any progress, who is asked for a name next.</summary>
    private static void ExpectNewcomer(TestPlayer player)
    {
        // This call comes first because Last reads a struct that the player has already received.
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.InputUser, player.Last<TutorialProgressStruct>().TutorialProgress);
        Assert.Equal("", player.Call<UserStruct>("user/user").Nickname);
    }

    private static long Sql(string file, string sql)
    {
        // A pooled connection would keep the file open after Dispose and get in the way of the
        // server or of a later test step that replaces the file.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        // An UPDATE returns no value and gives 0 here; only the result of a COUNT is meaningful.
        return command.ExecuteScalar() as long? ?? 0;
    }
}
