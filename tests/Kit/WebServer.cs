using System.Collections.Concurrent;
using System.Collections.Specialized;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tivane.Tests;

public sealed record WebCall(string Method, string Path, string Query, NameValueCollection Headers, string Body);

/// <param name="Seconds">The delay of the response, in seconds of the game's clock.</param>
/// <param name="IsCutOff">Whether the connection breaks in the middle of the response.</param>
public sealed record WebAnswer(byte[] Body, int Status = 200, double Seconds = 0, bool IsCutOff = false)
{
    public WebAnswer(string body, int Status = 200, double Seconds = 0, bool IsCutOff = false)
        : this(Encoding.UTF8.GetBytes(body), Status, Seconds, IsCutOff) { }

    /// <summary>Where a redirect leads, if the status is one.</summary>
    public string? Location { get; init; }
}

/// <summary>
/// A small HTTP server inside the test process. With the manual clock it responds at once, and sends the delay as a header: the client then waits in
/// game time.
/// </summary>
public sealed class WebServer : IDisposable
{
    private readonly HttpListener listener;
    private readonly TimeProvider clock;

    public WebServer(TimeProvider clock)
    {
        this.clock = clock;
        (listener, Url) = Listen();
        _ = Serve();
    }

    public string Url { get; }

    public Func<WebCall, WebAnswer> Answer { get; set; } = static _ => new("");

    /// <summary>All requests received so far, in their order.</summary>
    public ConcurrentQueue<WebCall> Calls { get; } = [];

    public static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    public void Dispose() => listener.Close();

    /// <summary>Starts listening on a free port. Tries other ports if one has been taken by another test process in the meantime.</summary>
    private static (HttpListener Listener, string Url) Listen()
    {
        for (var attempt = 1; ; attempt++)
        {
            var (listener, url) = (new HttpListener(), $"http://127.0.0.1:{FreePort()}/");
            listener.Prefixes.Add(url);
            try
            {
                listener.Start();
                return (listener, url);
            }
            catch (HttpListenerException) when (attempt < 10)
            {
                listener.Close();
            }
        }
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                _ = Task.Run(() => Serve(context));
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    private async Task Serve(HttpListenerContext context)
    {
        try
        {
            using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
            var call = new WebCall(context.Request.HttpMethod, context.Request.Url!.AbsolutePath, context.Request.Url.Query, context.Request.Headers,
                await reader.ReadToEndAsync());
            Calls.Enqueue(call);
            var answer = Answer(call);
            if (clock is ManualClock) context.Response.Headers[Engine.WebRequest.DelayHeader] = answer.Seconds.ToString(CultureInfo.InvariantCulture);
            else await Task.Delay(TimeSpan.FromSeconds(answer.Seconds));
            if (answer.IsCutOff)
            {
                context.Response.ContentLength64 = answer.Body.Length + 100;
                await context.Response.OutputStream.WriteAsync(answer.Body.Length > 0 ? answer.Body.AsMemory(0, answer.Body.Length / 2) : "half"u8.ToArray());
                context.Response.Abort();
                return;
            }
            context.Response.StatusCode = answer.Status;
            context.Response.RedirectLocation = answer.Location;
            context.Response.Close(answer.Body, willBlock: true);
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or IOException)
        {
            // The client has disconnected, or the test has ended.
        }
    }
}
