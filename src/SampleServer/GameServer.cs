using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tivane.SampleServer;

/// <summary>
/// A small game and content server for this machine alone. It is there at once: who asks before it has started gets his answer when it has.
/// </summary>
public sealed class GameServer : IDisposable
{
    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly GameServerOptions options;
    private readonly ServerClock clock;
    private readonly Task<WebApplication?> start;

    /// <exception cref="SocketException">The port is taken.</exception>
    public GameServer(GameServerOptions options)
    {
        this.options = options;
        clock = new(options.Clock);
        Switches = new(clock);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, options.Port));
        socket.Listen();
        Url = $"http://{socket.LocalEndPoint}/";
        start = Task.Run(Start);
    }

    public string Url { get; }

    /// <summary>The address that a client is configured with.</summary>
    public string EnvironmentUrl => Url + Site.EnvironmentPath;

    public RequestLog Requests { get; } = new();

    public Switches Switches { get; }

    /// <summary>Each failure that a client has reported, a line each.</summary>
    public string ReportFile => Path.Combine(options.StateFolder, "reports.txt");

    /// <summary>Whether it could start, once that is known.</summary>
    public async Task<bool> IsRunning() => await start is not null;

    public void Dispose()
    {
        if (start.Result is { } application)
        {
            // Who is still being answered has gone away himself.
            using var noPatience = new CancellationTokenSource(0);
            application.StopAsync(noPatience.Token).GetAwaiter().GetResult();
            application.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
        socket.Dispose();
    }

    private async Task<WebApplication?> Start()
    {
        try
        {
            var builder = WebApplication.CreateEmptyBuilder(new());
            // Its usual one swallows Ctrl+C, and the game beside it would run on.
            builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
            builder.Services.AddSingleton(_ => new Site(options, this, clock));
            builder.Services.Configure<SocketTransportOptions>(transport => transport.CreateBoundListenSocket = _ => socket);
            builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen((IPEndPoint)socket.LocalEndPoint!));
            var application = builder.Build();
            application.Run(application.Services.GetRequiredService<Site>().Serve);
            await application.StartAsync();
            return application;
        }
        catch (Exception exception)
        {
            // Or whoever has asked already would wait for ever.
            socket.Dispose();
            Console.Error.WriteLine($"The sample server could not start: {exception.Message}");
            return null;
        }
    }

    private sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
