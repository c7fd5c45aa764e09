using System.Net;
using System.Net.Sockets;
using WebRequest = Tivane.Engine.WebRequest;

namespace Tivane.Tests.Runtime;

public sealed class DeadConnectionTests() : GameTest(TimeProvider.System)
{
    /// <summary>After a change of network, the old connections transfer nothing any more, but neither side has closed them.</summary>
    [Fact]
    public void A_request_after_a_change_of_network_uses_a_new_connection()
    {
        using var server = new WebServer(Clock);
        using var network = new Network(new Uri(server.Url).Port);
        Fetch();
        Fetch();
        Assert.Equal(1, network.Connections);
        network.Change();
        Thread.Sleep(3500);
        Fetch();
        Assert.Equal(2, network.Connections);

        void Fetch()
        {
            using var request = new WebRequest(HttpMethod.Post, network.Url, static () => new StringContent("")) { LongestSilence = 5 };
            request.Send();
            FramesUntil(() => request.IsDone);
            Assert.Equal(200, request.ResponseCode);
        }
    }

    /// <summary>Passes data on to a server, over connections that can fall silent without being closed.</summary>
    private sealed class Network : IDisposable
    {
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);
        private readonly List<TcpClient> sockets = [];
        private volatile CancellationTokenSource change = new();

        public Network(int port)
        {
            listener.Start();
            _ = Connect(port);
        }

        public string Url => $"http://{listener.LocalEndpoint}/";

        /// <summary>The number of connections that the client has opened.</summary>
        public int Connections => sockets.Count / 2;

        /// <summary>Silences all connections that exist now.</summary>
        public void Change() => Interlocked.Exchange(ref change, new()).Cancel();

        public void Dispose()
        {
            listener.Dispose();
            foreach (var socket in sockets) socket.Dispose();
        }

        private async Task Connect(int port)
        {
            while (true)
            {
                var (client, server) = (await listener.AcceptTcpClientAsync(), new TcpClient());
                await server.ConnectAsync(IPAddress.Loopback, port);
                sockets.AddRange([client, server]);
                _ = client.GetStream().CopyToAsync(server.GetStream(), change.Token);
                _ = server.GetStream().CopyToAsync(client.GetStream(), change.Token);
            }
        }
    }
}
