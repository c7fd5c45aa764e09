using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tivane.SampleServer;

/// <summary>Answers what comes in at a socket.</summary>
internal sealed class Host : IDisposable
{
    private readonly WebApplication application;

    private Host(WebApplication application) => this.application = application;

    public static async Task<Host> Start(Socket socket, Func<Site> createSite)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        // Its usual one swallows Ctrl+C, and the game beside it would run on.
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.Services.AddSingleton(_ => createSite());
        builder.Services.Configure<SocketTransportOptions>(transport => transport.CreateBoundListenSocket = _ => socket);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen((IPEndPoint)socket.LocalEndPoint!));
        var application = builder.Build();
        application.Run(application.Services.GetRequiredService<Site>().Serve);
        await application.StartAsync();
        return new(application);
    }

    public void Dispose()
    {
        // Who is still being answered has gone away himself.
        using var noPatience = new CancellationTokenSource(0);
        application.StopAsync(noPatience.Token).GetAwaiter().GetResult();
        application.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }

    private sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
