using System.Net;

namespace Tivane.Engine;

/// <summary>The one HTTP client of the program. It is made at the first request, on that request's own thread.</summary>
internal static class WebClient
{
    public static readonly HttpClient Instance = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        UseCookies = false,
        Proxy = new OutsideProxy(HttpClient.DefaultProxy),
    })
    {
        // Whoever wants a limit asks for one.
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>The player's proxy, which can't reach a server that runs on this very machine.</summary>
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
