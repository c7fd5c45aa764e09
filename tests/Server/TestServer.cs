using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>A sample server with a manual clock and a temporary folder of its own.</summary>
internal sealed class TestServer : IDisposable
{
    /// <summary>
    /// Id of a song that every player can play, in its lowest difficulty. On this server it belongs to no event, whatever songs the game's events
    /// have.
    /// </summary>
    public const string OrdinarySong = "6100000031";

    private readonly bool hasGamesContent;
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-server-").FullName;

    /// <param name="hasGamesContent">Whether prices, rewards and texts are those of the game, not those of <see cref="KnownContent"/>.</param>
    public TestServer(ManualClock? clock = null, bool hasGamesContent = false)
    {
        this.hasGamesContent = hasGamesContent;
        Clock = clock ?? new();
        Directory.CreateDirectory(Downloads);
        Running = Start();
    }

    public ManualClock Clock { get; }

    public GameServer Running { get; private set; }

    /// <summary>The folder whose files clients can download.</summary>
    public string Downloads => Path.Combine(folder, "downloads");

    /// <summary>Whether the server accepts the commands of developers. Takes effect at the next restart.</summary>
    public bool AllowsAdmin { get; set; }

    public void Restart(Action<string>? meanwhile = null)
    {
        Running.Dispose();
        meanwhile?.Invoke(Path.Combine(folder, "state", "state.db"));
        Running = Start();
    }

    public void Dispose()
    {
        var failures = Running.Failures.All;
        Running.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(failures);
    }

    private GameServer Start()
    {
        var server = new GameServer(new()
        {
            Clock = Clock,
            IsClockManual = true,
            Random = new(0),
            StateFolder = Path.Combine(folder, "state"),
            ContentFolder = Desktop.ProgramFolders.Content,
            DownloadFolder = Downloads,
            AllowsAdmin = AllowsAdmin,
        });
        if (!hasGamesContent)
        {
            KnownContent.Use(server.Master);
            var eventSongs = Path.Combine(folder, "EventMusic.txt");
            File.WriteAllLines(eventSongs,
                File.ReadLines(Path.Combine(server.Master.Folder, "EventMusic.txt")).Where(static row => !row.StartsWith(OrdinarySong)));
            server.Master.Read<EventMusic>(eventSongs);
        }
        _ = server.Start();
        return server;
    }
}
