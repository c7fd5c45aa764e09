/*
 * Checks WebRequest against servers that misbehave. The download test runs WebRequest against a
 * WebServer that answers by path, and compares reply and file after each request. The
 * endless-reply test uses a raw TcpListener instead, because its headers contradict the data that
 * follows. In both, Send starts the request and FramesUntil runs frames until IsDone, so results
 * are read after that.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using WebRequest = Tivane.Engine.WebRequest;

namespace Tivane.Tests.Runtime;

public sealed class WebRequestTests : GameTest
{
    [Fact]
    public void A_download_replaces_the_file_completely_or_leaves_it_unchanged()
    {
        using var server = new WebServer(Clock);
        // Any other path, such as "/torn", gets the reply that breaks off.
        server.Answer = static call => call.Path switch
        {
            "/good" => new("new"),
            "/missing" => new("Nothing here", 404),
            _ => new("", IsCutOff: true),
        };
        var path = Path.Combine(Loop.Storage.CacheFolder, "package");
        File.WriteAllText(path, "old");
        // The order matters: both failures must find "old" in the file, so the successful download
        // comes last. An error page lands in Bytes, a successful body in the file.
        Assert.Equal(new(404, "Nothing here", "old"), Fetch("missing"));
        Assert.Equal(new(0, "", "old"), Fetch("torn"));
        Assert.Equal(new(200, "", "new"), Fetch("good"));
        // A leftover partial file beside the package would fail here.
        Assert.Single(Directory.GetFiles(Loop.Storage.CacheFolder));

        Download Fetch(string name)
        {
            using var request = new WebRequest(HttpMethod.Get, server.Url + name) { SaveTo = path };
            request.Send();
            FramesUntil(() => request.IsDone);
            return new(request.ResponseCode, Encoding.UTF8.GetString(request.Bytes), File.ReadAllText(path));
        }
    }

    /// <summary>The reply never ends: it declares no length, a huge one, or one that is too short.</summary>
    [Theory]
    [InlineData("Connection: close", 0)]
    [InlineData("Content-Length: 99999999999999", 0)]
    [InlineData("Content-Length: 5", 5)]
    public async Task An_endless_reply_does_not_fill_the_memory(string header, int length)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var answering = AnswerWithoutEnd(listener, header);
        using var request = new WebRequest(HttpMethod.Get, $"http://{listener.LocalEndpoint}/");
        request.Send();
        FramesUntil(() => request.IsDone);
        // With 5 declared bytes the request succeeds and ignores the surplus; the other two
        // headers must end in an error with no bytes kept.
        Assert.Equal(new { IsError = length == 0, Length = length }, new { request.IsError, request.Bytes.Length });
        Assert.InRange(await answering, 0, 2 * request.LongestInMemory);
    }

    /// <summary>Sends data until the client closes the connection, and returns the number of bytes sent.</summary>
    private static async Task<long> AnswerWithoutEnd(TcpListener listener, string header)
    {
        using var connection = await listener.AcceptTcpClientAsync();
        await using var stream = connection.GetStream();
        var piece = new byte[1 << 16];
        _ = await stream.ReadAsync(piece);
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\n{header}\r\n\r\n"));
        // Counts completed writes, so the piece during which the connection broke is left out.
        for (var sent = 0L; ; sent += piece.Length)
        {
            try
            {
                await stream.WriteAsync(piece);
            }
            catch (IOException)
            {
                return sent;
            }
        }
    }

    private sealed record Download(long Code, string Body, string File);
}
