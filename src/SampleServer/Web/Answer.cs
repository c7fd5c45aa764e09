using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.FileProviders;

namespace Tivane.SampleServer;

/// <summary>The HTTP response to a client: a text, a file, or only a status code.</summary>
internal sealed record Answer(int Status, byte[]? Body = null, IFileInfo? File = null)
{
    public static readonly Answer NotFound = new(StatusCodes.Status404NotFound);

    public static Answer Of(string text) => new(StatusCodes.Status200OK, Encoding.UTF8.GetBytes(text));

    /// <param name="connection">Limits the speed at which a file is sent. Null for no limit.</param>
    public async Task Send(HttpContext http, Break broken, Connection? connection = null)
    {
        var length = File?.Length ?? Body?.Length ?? 0;
        var sent = broken is Break.Middle or Break.Short ? length / 2 : length;
        http.Response.StatusCode = Status;
        http.Response.ContentLength = broken == Break.Short ? sent : length;
        if (File is not null && connection is { Rate: > 0 }) await connection.Send(File, sent, http.Response.Body, http.RequestAborted);
        else if (File is not null) await http.Response.SendFileAsync(File, 0, sent, http.RequestAborted);
        else if (Body is not null) await http.Response.Body.WriteAsync(Body.AsMemory(0, (int)sent), http.RequestAborted);
        if (broken != Break.Middle) return;
        await http.Response.Body.FlushAsync(http.RequestAborted);
        http.Abort();
    }
}
