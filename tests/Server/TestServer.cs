using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>A sample server with a manual clock and a temporary folder of its own.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-server-").FullName;

    public TestServer(ManualClock? clock = null)
    {
        Clock = clock ?? new();
        Directory.CreateDirectory(Downloads);
        Running = Start();
    }

    public ManualClock Clock { get; }

    public GameServer Running { get; private set; }

    /// <summary>Id of the first song that doesn't belong to the current event, in its lowest difficulty.</summary>
    public string OrdinarySong => Running.Master.Of<Playmusic>().First(song => Running.Master.Of<EventMusic>().Find(song.PlaymusicId) is null).PlaymusicId;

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
        _ = server.Start();
        return server;
    }
}
