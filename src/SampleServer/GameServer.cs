using System.Net;
using System.Net.Sockets;

namespace Tivane.SampleServer;

/// <summary>
/// A small game and content server for this machine alone. Its address is good at once: who asks before it has started gets his answer
/// when it has.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>Names the folders in which content lies for all platforms.</summary>
    public const string ContentPlatform = nameof(PlatformType.Android);

    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly GameServerOptions options;
    private readonly ServerClock clock;
    private Task<(Host? Host, bool IsOpen)>? start;

    /// <exception cref="SocketException">The port is taken.</exception>
    public GameServer(GameServerOptions options)
    {
        this.options = options;
        clock = new(options.Clock);
        Master = new(Path.Combine(options.ContentFolder, "Server"));
        Switches = new(clock, Master);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, options.Port));
        socket.Listen();
        Url = $"http://{socket.LocalEndPoint}/";
    }

    public string Url { get; }

    /// <summary>The address that a client is configured with.</summary>
    public string EnvironmentUrl => Url + Site.EnvironmentPath;

    /// <summary>Each failure that a client has reported, a line each.</summary>
    public string ReportFile => Path.Combine(options.StateFolder, "reports.txt");

    public RequestLog Requests { get; } = new();

    public FailureLog Failures { get; } = new();

    public Switches Switches { get; }

    internal Master Master { get; }

    /// <summary>Begins to answer, on other threads. The task tells whether it can.</summary>
    public async Task<bool> Start() => (await (start ??= Task.Run(StartHost))).IsOpen;

    public void Dispose()
    {
        start?.Result.Host?.Dispose();
        socket.Dispose();
    }

    private async Task<(Host? Host, bool IsOpen)> StartHost()
    {
        Host? host = null;
        try
        {
            host = await Host.Start(socket, () => new(options, this, clock));
            host.GetSite();
            return (host, true);
        }
        catch (Exception exception)
        {
            // Without a host, whoever has asked already would wait for ever.
            if (host is null) socket.Dispose();
            Console.Error.WriteLine($"The sample server could not start: {exception.Message}");
            return (host, false);
        }
    }
}
