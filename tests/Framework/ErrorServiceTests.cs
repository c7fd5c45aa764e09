/*
 * Triggers errors in a game whose configuration lacks the development flag and checks the shown
 * text, the report file and the calls to the server. Errors and pushed reports end up in
 * reports.log in the storage folder, and LogReport later sends them one by one, after which the
 * file is gone. The Reports property reads the file anew at each use, so it reflects the state at
 * that moment.
 */
using System.Net;
using QIR.CORVANTE;
using Tivane.Tests.Api;

namespace Tivane.Tests.Framework;

/// <summary>Checks what a released game, not a developer's one, shows and stores after an error.</summary>
public sealed class ErrorServiceTests : ApiTest
{
    /// <summary>
    /// This is the message for a text id without a text, which is enough to recognise the pop-up.
    /// </summary>
    private const string Body = "[Embed.ErrorBody001] is not exist";

    protected override string Config => base.Config.Replace("IsDevelopment=\"true\"", "");

    private string ReportFile => Path.Combine(Loop.Storage.Folder, "reports.log");

    private CrashReport[] Reports =>
        File.Exists(ReportFile) ? [.. FieldJson.Read<LogReport<CrashReport>.ReportList>(File.ReadAllText(ReportFile))!.ListData] : [];

    [Fact]
    public void The_player_sees_the_first_error_and_all_errors_are_stored()
    {
        Loop.Log.Warning("A card has no picture.");
        Loop.Log.Line("Hello.");
        Assert.Null(ErrorText);
        UserService.Instance.UserId = "7";
        Tivane.ErrorService.Instance.Error(ErrorId.ServerError, "x");
        Assert.Equal(Body, ErrorText);
        Loop.Log.Error("y");
        TakeFailure();
        Assert.StartsWith("{\"ListData\":[{\"userId\":\"7\",\"timestamp\":\"", File.ReadAllText(ReportFile));
        Assert.Equal($"ServerError:x : {Body} : views[]", Reports[0].data);
        Assert.StartsWith("ClientError:y", Reports[1].data);
        Assert.Equal(2, Reports.Length);
    }

    [Fact]
    public void Error_reports_are_stored_in_a_limited_file_even_if_the_old_file_is_damaged()
    {
        File.WriteAllText(ReportFile, "{\"ListData\":[{");
        for (var i = 0; i < 110; i++) Tivane.ErrorService.Instance.PushLogReport($"{i}");
        Tivane.ErrorService.Instance.PushLogReport("");
        // The first 100 of the 110 reports remain, 0 to 99. The later ones and the empty one are
        // dropped, and the damaged content no longer hinders reading.
        Assert.Equal(Enumerable.Range(0, 100).Select(i => $"{i}"), Reports.Select(report => report.data));

        File.Delete(ReportFile);
        // A folder in place of the file makes writing fail, yet the player must still see the
        // error.
        Directory.CreateDirectory(ReportFile);
        Tivane.ErrorService.Instance.Error(ErrorId.ClientError, "with a disk that takes nothing");
        Frames(3);
        Assert.Equal(Body, ErrorText);
    }

    [Fact]
    public void Stored_error_reports_are_sent_when_a_server_is_reachable_and_kept_until_then()
    {
        foreach (var name in new[] { "one", "two" }) Tivane.ErrorService.Instance.PushLogReport(name);
        var environment = ConfigService.Instance.Environment!;
        // Without an environment there is no address to send to, so no call may reach the server.
        ConfigService.Instance.Environment = null;
        var report = Loop.Scenes.Get<LogReport>()!;
        report.SendLogReport();
        Frames(5);
        Assert.Empty(Server.Calls);

        // Nothing listens on this free port, so the connection fails and both reports must stay in
        // the file.
        ConfigService.Instance.Environment = new() { BaseUrl = $"http://127.0.0.1:{WebServer.FreePort()}/" };
        Frames(30);
        Assert.Equal(2, Reports.Length);

        ConfigService.Instance.Environment = environment;
        // Even a reply with status 500 proves that the report has arrived, so the file is deleted.
        Server.Answer = _ => new("", 500);
        report.SendLogReport();
        Frames(30);
        // The body is a form with one field; the range cuts off its name, and the rest is
        // URL-encoded JSON.
        Assert.Equal(["one", "two"], Server.Calls.Select(call => FieldJson.Read<CrashReport>(WebUtility.UrlDecode(call.Body["report=".Length..]))!.data));
        Assert.All(Server.Calls, call => Assert.Equal(("POST", "/report"), (call.Method, call.Path)));
        Assert.False(File.Exists(ReportFile));
    }
}
