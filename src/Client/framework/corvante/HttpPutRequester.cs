/*
 * Sends a PUT request with a text or bytes as its body, which a stored function can build anew for
 * each retry.
 */
namespace QIR.CORVANTE;

public sealed class HttpPutRequester : HttpRequester
{
    private readonly string url;
    private readonly Func<HttpContent> createBody;

    /// <summary>
    /// StringContent encodes the text as UTF-8 and labels it text/plain.
    /// </summary>
    public HttpPutRequester(string url, string body, Action<byte[]>? callback) : this(url, () => new StringContent(body), callback) { }

    /// <summary>
    /// ByteArrayContent sets no content type and doesn't copy the array, so leave it unchanged
    /// until the request ends.
    /// </summary>
    public HttpPutRequester(string url, byte[] body, Action<byte[]>? callback) : this(url, () => new ByteArrayContent(body), callback) { }

    private HttpPutRequester(string url, Func<HttpContent> createBody, Action<byte[]>? callback)
    {
        (this.url, this.createBody) = (url, createBody);
        Setup(callback);
    }

    protected override WebRequest CreateRequest() => new(HttpMethod.Put, url, createBody);
}
