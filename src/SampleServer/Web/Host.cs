using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tivane.SampleServer;

/// <summary>Runs the HTTP server at a socket. The <see cref="Site"/> replies to the requests.</summary>
internal sealed class Host : IDisposable
{
    private readonly WebApplication application;

    private Host(WebApplication application) => this.application = application;

    public static async Task<Host> Start(Socket socket, Func<Site> createSite)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        // The standard lifetime would handle Ctrl+C itself, and the game in the same process would go on running.
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.Services.AddSingleton(_ => createSite());
        builder.Services.Configure<SocketTransportOptions>(transport => transport.CreateBoundListenSocket = _ => socket);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen((IPEndPoint)socket.LocalEndPoint!));
        var application = builder.Build();
        var host = new Host(application);
        application.Run(host.Serve);
        await application.StartAsync();
        return host;
    }

    /// <summary>
    /// Returns the site, which the first call creates. If that fails, for example because the disk is full, the next call tries it again.
    /// </summary>
    public Site GetSite() => application.Services.GetRequiredService<Site>();

    public void Dispose()
    {
        // The server stops at once instead of waiting until all replies have been sent, because the clients are gone by now.
        using var noDelay = new CancellationTokenSource(0);
        application.StopAsync(noDelay.Token).GetAwaiter().GetResult();
        application.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }

    private async Task Serve(HttpContext http)
    {
        Site site;
        try
        {
            site = GetSite();
        }
        catch (Exception exception)
        {
            var status = Database.IsOfStorage(exception)
                ? StatusCodes.Status507InsufficientStorage
                : StatusCodes.Status503ServiceUnavailable;
            await (Answer.Of(exception.Message) with { Status = status }).Send(http, Break.None);
            return;
        }
        await site.Serve(http);
    }

    private sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
