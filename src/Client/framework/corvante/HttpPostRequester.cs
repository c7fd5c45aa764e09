/*
 * Each public constructor wraps its data in a function that builds the body. The private one
 * stores that function before Setup calls CreateRequest, which hands it to the WebRequest.
 */
using System.Text;

namespace QIR.CORVANTE;

/// <summary>Posts a form: URL-encoded fields, multipart sections (which can hold files), or a text that is URL-encoded already.</summary>
public class HttpPostRequester : HttpRequester
{
    private readonly string url;
    /// <summary>
    /// A function instead of a finished body, because each retry disposes of the old WebRequest and
    /// creates a new one.
    /// </summary>
    private readonly Func<HttpContent> createBody;

    public HttpPostRequester(string url, IReadOnlyDictionary<string, string> formFields, Action<byte[]>? callback)
        : this(url, () => new FormUrlEncodedContent(formFields), callback) { }

    public HttpPostRequester(string url, IReadOnlyList<MultipartFormSection> multipartFormSection, Action<byte[]>? callback)
        : this(url, () => MultipartFormSection.Join(multipartFormSection), callback) { }

    /// <summary>
    /// Nothing is escaped here: the value "1&amp;2" has to be passed as "1%262".
    /// </summary>
    public HttpPostRequester(string url, string postData, Action<byte[]>? callback)
        : this(url, () => new StringContent(postData, Encoding.UTF8, "application/x-www-form-urlencoded"), callback) { }

    private HttpPostRequester(string url, Func<HttpContent> createBody, Action<byte[]>? callback)
    {
        (this.url, this.createBody) = (url, createBody);
        Setup(callback);
    }

    protected override WebRequest CreateRequest() => new(HttpMethod.Post, url, createBody);
}
