/*
 * Sends a DELETE request without a body; the callback gets the reply's bytes, whatever its status
 * code.
 */
namespace QIR.CORVANTE;

public sealed class HttpDeleteRequester : HttpRequester
{
    private readonly string url;

    public HttpDeleteRequester(string url, Action<byte[]>? callback)
    {
        this.url = url;
        Setup(callback);
    }

    protected override WebRequest CreateRequest() => new(HttpMethod.Delete, url);
}
