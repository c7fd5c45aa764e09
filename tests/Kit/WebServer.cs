using System.Collections.Concurrent;
using System.Collections.Specialized;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tivane.Tests;

public sealed record WebCall(string Method, string Path, string Query, NameValueCollection Headers, string Body);

/// <param name="Body">What is sent back.</param>
/// <param name="Status">The HTTP status.</param>
/// <param name="Seconds">How long it takes, by the game's clock.</param>
/// <param name="IsTorn">The connection breaks off in the middle of the answer.</param>
public sealed record WebAnswer(byte[] Body, int Status = 200, double Seconds = 0, bool IsTorn = false)
{
    public WebAnswer(string body, int Status = 200, double Seconds = 0, bool IsTorn = false) : this(Encoding.UTF8.GetBytes(body), Status, Seconds, IsTorn) { }
}

/// <summary>
/// A small HTTP server inside the test. It reads the game's clock, as every server must that a run on the manual clock asks.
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

    /// <summary>All that came, in order.</summary>
    public ConcurrentQueue<WebCall> Calls { get; } = [];

    public static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    public void Dispose() => listener.Close();

    /// <summary>A port that was free may be taken a moment later, when many tests begin at once.</summary>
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
            if (answer.IsTorn)
            {
                context.Response.ContentLength64 = answer.Body.Length + 100;
                await context.Response.OutputStream.WriteAsync(answer.Body.Length > 0 ? answer.Body.AsMemory(0, answer.Body.Length / 2) : "half"u8.ToArray());
                context.Response.Abort();
                return;
            }
            context.Response.StatusCode = answer.Status;
            context.Response.Close(answer.Body, willBlock: true);
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or IOException)
        {
            // The client has gone meanwhile, or the test is over.
        }
    }
}
