using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>A sample server with a folder of its own, on a clock that the test moves.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-server-").FullName;

    public TestServer()
    {
        Directory.CreateDirectory(Downloads);
        Running = Start();
    }

    public ManualClock Clock { get; } = new();

    public GameServer Running { get; private set; }

    /// <summary>What it hands out.</summary>
    public string Downloads => Path.Combine(folder, "downloads");

    public void Restart()
    {
        Running.Dispose();
        Running = Start();
    }

    public void Dispose()
    {
        Running.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private GameServer Start() => new(new()
    {
        Clock = Clock,
        StateFolder = Path.Combine(folder, "state"),
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "../../../content"),
        DownloadFolder = Downloads,
    });
}
