using System.Net;
using System.Net.Sockets;

namespace Tivane.SampleServer;

/// <summary>
/// The sample game and content server, which only clients on this machine can reach. <see cref="Url"/> is valid at once: requests sent before the
/// server has started are answered as soon as it has.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>Name of the platform folder that contains the downloads. Clients of all platforms get the same files from it.</summary>
    public const string ContentPlatform = nameof(PlatformType.Android);

    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly GameServerOptions options;
    private readonly ServerClock clock;

    /// <summary>
    /// The start, once it has begun. A host can run although its site couldn't be opened: until that succeeds, it replies to requests with the error.
    /// </summary>
    private Task<(Host? Host, bool IsOpen)>? start;

    /// <exception cref="SocketException">The port is already in use.</exception>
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

    /// <summary>The URL to enter in a client's configuration, so that it uses this server.</summary>
    public string EnvironmentUrl => Url + Site.EnvironmentPath;

    /// <summary>Path of a file with one line for each error report that a client has sent.</summary>
    public string ReportFile => Path.Combine(options.StateFolder, "reports.txt");

    public RequestLog Requests { get; } = new();

    public FailureLog Failures { get; } = new();

    public Switches Switches { get; }

    internal Master Master { get; }

    /// <summary>Starts serving requests on other threads. The task returns false if the server could not start.</summary>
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
            // Opens the database now, so that an error is reported at the start and not with the first request.
            host.GetSite();
            return (host, true);
        }
        catch (Exception exception)
        {
            // Without a host, clients that are already connected would wait forever, so their connections are closed. A host that has started replies
            // to them with the error.
            if (host is null) socket.Dispose();
            Console.Error.WriteLine($"The sample server could not start: {exception.Message}");
            return (host, false);
        }
    }
}
