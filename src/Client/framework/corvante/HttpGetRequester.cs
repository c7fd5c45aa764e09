/*
 * Sends a GET request. The constructor stores the URL before Setup, which calls CreateRequest at
 * once.
 */
namespace QIR.CORVANTE;

public sealed class HttpGetRequester : HttpRequester
{
    private readonly string url;

    public HttpGetRequester(string url, Action<byte[]>? callback)
    {
        this.url = url;
        Setup(callback);
    }

    protected override WebRequest CreateRequest() => new(HttpMethod.Get, url);
}
