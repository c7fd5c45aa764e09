using System.Globalization;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;
using QIR.CORVANTE;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>
/// Replies to all HTTP requests, depending on their path: the list of servers, the game's calls, the test store, error reports, web pages, downloads
/// and the developers' switches.
/// </summary>
internal sealed class Site(GameServerOptions options, GameServer server, ServerClock clock) : IDisposable
{
    public const string EnvironmentPath = "environment";

    private const string CallPath = "/api/";
    private const string ContentPath = "/content/";
    private const string PagePath = "/info/";
    private const string StorePath = "/store/";
    private const string AdminPath = "/admin";

    private readonly Calls calls = new(options, clock, server.Master, server.Switches, server.Failures);
    private readonly Lock reporting = new();

    public async Task Serve(HttpContext http)
    {
        var (path, moment) = (http.Request.Path.Value ?? "", clock.Moment);
        var fault = path == AdminPath ? Fault.None : server.Switches.FaultOf(path);
        var answer = await Find(http, path, fault);
        var connection = server.Switches.Connection;
        if (options.IsClockManual)
        {
            var seconds = fault.Seconds + (answer.File is { } file ? connection.Queue(file.Length) : 0);
            http.Response.Headers["Reply-Delay"] = seconds.ToString(CultureInfo.InvariantCulture);
        }
        else if (fault.Seconds > 0 && !fault.IsQuiet) await Task.Delay(TimeSpan.FromSeconds(fault.Seconds), http.RequestAborted);
        var isLost = fault.Break is Break.Before or Break.After;
        server.Requests.Add(new(http.Request.Method, path, isLost ? 0 : answer.Status, moment));
        // Keeps the connection open until the client gives up. With a manual clock the header tells the client how long to wait, so the server
        // doesn't wait.
        if (fault.IsQuiet && !options.IsClockManual) await Task.Delay(Timeout.Infinite, http.RequestAborted);
        if (isLost && !fault.IsQuiet) http.Abort();
        else await answer.Send(http, fault.Break, options.IsClockManual ? null : connection);
    }

    public void Dispose() => calls.Dispose();

    private async Task<Answer> Find(HttpContext http, string path, Fault fault)
    {
        // The connection is broken off, so the client never gets this answer.
        if (fault.Break == Break.Before) return Answer.NotFound;
        if (fault.Status > 0) return Answer.Of("<html>Something went wrong.</html>") with { Status = fault.Status };
        if (path.StartsWith(ContentPath, StringComparison.Ordinal)) return FindContent(path[ContentPath.Length..]);
        if (path.StartsWith(PagePath, StringComparison.Ordinal))
            return Pages.Find(Path.Combine(options.ContentFolder, "Server/Pages"), path[PagePath.Length..]);
        if (!HttpMethods.IsPost(http.Request.Method)) return Answer.NotFound;
        if (path.StartsWith(CallPath, StringComparison.Ordinal))
        {
            var form = await http.Request.ReadFormAsync(http.RequestAborted);
            var reply = fault switch
            {
                { ErrorCode.Length: > 0 } => calls.Refuse(new(fault.ErrorCode, "")),
                { Outcome: { } outcome } => calls.ReplyWithStatus(form, outcome),
                _ when !HasContentFor(http.Request.Query["client"].ToString()) => calls.Refuse(Refusal.ForOldGame),
                _ => calls.Answer(path[CallPath.Length..], http.Request.Query, form),
            };
            return Answer.Of(reply.GetSerialize());
        }
        if (path.StartsWith(StorePath, StringComparison.Ordinal)) return await AnswerStore(http, path[StorePath.Length..]);
        return path switch
        {
            "/" + EnvironmentPath => Answer.Of(FieldJson.Write(Environments())),
            "/report" => KeepReport(await http.Request.ReadFormAsync(http.RequestAborted)),
            AdminPath when options.AllowsAdmin => await SetSwitches(http),
            _ => Answer.NotFound,
        };
    }

    private EnvironmentsStruct Environments() => new()
    {
        Environments = [new() { Environment = "Sample", BaseUrl = server.Url, AssetUrl = server.Url + "content" }],
    };

    private Answer FindContent(string path)
    {
        foreach (var platform in Enum.GetNames<PlatformType>()) path = path.Replace($"/{platform}/", $"/{GameServer.ContentPlatform}/");
        // If there is no content for a version, its clients get the index without a version. It only leads them to the title, where they are asked to
        // update.
        var file = FindDownload(path) ?? (path.IndexOf("/index_", StringComparison.Ordinal) is > 0 and var end ? FindDownload(path[..end] + "/index") : null);
        return file is null ? Answer.NotFound : new(StatusCodes.Status200OK, File: file);
    }

    /// <summary>Whether games of this version can play here. Calls that precede the login don't contain the version.</summary>
    private bool HasContentFor(string version) =>
        version.Length == 0 || version == GameOptions.ProgramVersion || FindDownload($"AssetBundle/{GameServer.ContentPlatform}/index_{version}") is not null;

    /// <summary>
    /// Finds a file in the folder with the present content, or in those of earlier versions beside it, such as "delivery-0.2.0" beside "delivery".
    /// </summary>
    private IFileInfo? FindDownload(string path)
    {
        var present = Path.TrimEndingDirectorySeparator(Path.GetFullPath(server.Switches.ContentFolder ?? options.DownloadFolder));
        if (!Directory.Exists(present)) return null;
        return FindIn(present, path)
            ?? Directory.EnumerateDirectories(Path.GetDirectoryName(present)!, Path.GetFileName(present) + "-*")
                .Select(folder => FindIn(folder, path)).FirstOrDefault(static file => file is not null);
    }

    private static IFileInfo? FindIn(string folder, string path)
    {
        using var files = new PhysicalFileProvider(folder);
        return files.GetFileInfo(path) is { Exists: true, IsDirectory: false } file ? file : null;
    }

    private async Task<Answer> AnswerStore(HttpContext http, string function)
    {
        using var reader = new StreamReader(http.Request.Body);
        var request = FieldJson.Read<StoreRequest>(await reader.ReadToEndAsync(http.RequestAborted));
        return request is not null && calls.AnswerStore(function, request) is { } reply ? Answer.Of(FieldJson.Write(reply)) : Answer.NotFound;
    }

    private Answer KeepReport(IFormCollection form)
    {
        lock (reporting) File.AppendAllText(server.ReportFile, form["report"].ToString().ReplaceLineEndings(" ") + "\n");
        return Answer.Of("");
    }

    /// <summary>Sets one switch for each line of the request, up to the first wrong line, which the answer names.</summary>
    private async Task<Answer> SetSwitches(HttpContext http)
    {
        using var reader = new StreamReader(http.Request.Body);
        for (var number = 1; await reader.ReadLineAsync(http.RequestAborted) is { } line; number++)
        {
            try
            {
                if (line.Length > 0) server.Switches.Set(line);
            }
            catch (FormatException exception)
            {
                return Answer.Of($"Line {number}: {exception.Message}") with { Status = StatusCodes.Status400BadRequest };
            }
        }
        return Answer.Of("");
    }
}
