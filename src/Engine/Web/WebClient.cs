using System.Net;

namespace Tivane.Engine;

/// <summary>
/// The HTTP client that all requests share. It is created on the thread of the first request, because that takes too long for the main thread.
/// </summary>
internal static class WebClient
{
    /// <summary>
    /// How long an unused connection is kept for the next request. After a change of network, old connections are dead, but nothing reports that: a
    /// request sent on one would wait in vain. A new connection costs one round trip, and two more with TLS, so requests shortly after one another
    /// still share one.
    /// </summary>
    private static readonly TimeSpan longestIdle = TimeSpan.FromSeconds(2);

    public static readonly HttpClient Instance = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        UseCookies = false,
        PooledConnectionIdleTimeout = longestIdle,
        Proxy = new OutsideProxy(HttpClient.DefaultProxy),
    })
    {
        // No time limit here: each WebRequest applies its own.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>Uses the player's proxy settings except for servers on this machine, which a proxy can't reach.</summary>
    private sealed class OutsideProxy(IWebProxy usual) : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => usual.Credentials;
            set => usual.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : usual.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || usual.IsBypassed(host);
    }
}
