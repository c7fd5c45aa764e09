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
        var host = new Host(application);
        application.Run(host.Serve);
        await application.StartAsync();
        return host;
    }

    /// <summary>Makes the site when it is first asked for. After a failure the next call tries again, because the disk may have room by then.</summary>
    public Site GetSite() => application.Services.GetRequiredService<Site>();

    public void Dispose()
    {
        // Who is still being answered has gone away himself.
        using var noPatience = new CancellationTokenSource(0);
        application.StopAsync(noPatience.Token).GetAwaiter().GetResult();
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
