namespace Tivane.Tests.Runtime;

public sealed class WebRequestTests : GameTest
{
    [Fact]
    public void A_file_is_there_as_a_whole_or_as_it_was()
    {
        using var server = new WebServer(Clock);
        server.Answer = static call => call.Path switch
        {
            "/good" => new("new"),
            "/missing" => new("Nothing here", 404),
            _ => new("", IsTorn: true),
        };
        var path = Path.Combine(Loop.Storage.CacheFolder, "package");
        File.WriteAllText(path, "old");
        Assert.Equal((404, "Nothing here", "old"), Fetch("missing"));
        Assert.Equal((0, "", "old"), Fetch("torn"));
        Assert.Equal((200, "", "new"), Fetch("good"));
        Assert.Single(Directory.GetFiles(Loop.Storage.CacheFolder));

        (long Code, string Body, string File) Fetch(string name)
        {
            using var request = new WebRequest(HttpMethod.Get, server.Url + name) { SaveTo = path };
            request.Send();
            FramesUntil(() => request.IsDone);
            return (request.ResponseCode, System.Text.Encoding.UTF8.GetString(request.Bytes), File.ReadAllText(path));
        }
    }
}
