using System.Net;
using System.Net.Sockets;
using WebRequest = Tivane.Engine.WebRequest;

namespace Tivane.Tests.Runtime;

/// <summary>
/// The server keeps its connection open. The game's clock runs 300 times as fast, so the timeout of 100 seconds ends after a third of a second.
/// </summary>
public sealed class SilenceTests() : GameTest(new HurriedClock())
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_request_fails_when_the_server_is_silent_but_not_when_it_is_slow(bool isAlive)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var answering = Answer(listener, isAlive);
        using var request = new WebRequest(HttpMethod.Get, $"http://{listener.LocalEndpoint}/");
        var start = Loop.Time.RealNow;
        request.Send();
        FramesUntil(() => request.IsDone);
        Assert.True(Loop.Time.RealNow - start >= request.LongestSilence);
        Assert.Equal(!isAlive, request.IsError);
        Assert.Equal(isAlive, request.LastArrival > start);
        Assert.Equal(isAlive ? 12 : 0, request.Bytes.Length);
        Assert.Equal(isAlive ? ErrorKind.Other : ErrorKind.ConnectionLost, request.ErrorKind);
        await answering;
    }

    private static async Task Answer(TcpListener listener, bool isAlive)
    {
        using var connection = await listener.AcceptTcpClientAsync();
        await using var stream = connection.GetStream();
        var request = new byte[1000];
        _ = await stream.ReadAsync(request);
        if (isAlive)
        {
            await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 12\r\n\r\n"u8.ToArray());
            for (var i = 0; i < 12; i++)
            {
                await Task.Delay(50);
                await stream.WriteAsync(new byte[1]);
            }
        }
        // The client gives up and closes the connection, so there is nothing more to read.
        else Assert.Equal(0, await stream.ReadAsync(request));
    }

    private sealed class HurriedClock : TimeProvider
    {
        private readonly long start = System.GetTimestamp();

        public override long GetTimestamp() => start + (System.GetTimestamp() - start) * 300;
    }
}
