using System.Collections;
using static QIR.CORVANTE.HttpService;

namespace QIR.CORVANTE;

/// <summary>
/// One HTTP request, which can be run only once: set its properties, add event handlers, then run the step that <see cref="HttpService.Request"/>
/// returns. Other steps can yield the requester to wait for its end. Any HTTP reply counts as done, whatever its status code; an error means that
/// there was no usable reply.
/// </summary>
public abstract class HttpRequester : IHttpRequester, IWaitable
{
    private readonly double createdAt = Game.Time.RealNow;
    private WebRequest? webRequest;
    private RequestState state = RequestState.Wait;

    /// <summary>
    /// How often a repeated request has been sent again. The next attempt waits longer for its reply, up to the limit of other calls, so that a busy
    /// server can answer in the end.
    /// </summary>
    private int repetitions;

    /// <summary>Raised when a reply has arrived, whatever its HTTP status code.</summary>
    public event Action<HttpRequester>? OnDone;

    /// <summary>Raised when the request has ended without a usable reply. <see cref="Error"/> contains the reason.</summary>
    public event Action<HttpRequester>? OnError;

    /// <summary>Raised once per frame during the transfer, with the progress from 0 to 1.</summary>
    public event Action<HttpRequester, float>? OnProgress;

    /// <summary>Raised when the request has ended or was cancelled, after the other events.</summary>
    public event Action<HttpRequester>? OnDispose;

    public RequestState State => state;

    /// <summary>How much of the reply has arrived, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>
    /// For how many seconds no data of the reply has arrived, while the request is running. The attempts of a repeated request count as one.
    /// </summary>
    public double Silence => IsRepeated ? Game.Time.RealNow - createdAt : webRequest?.Silence ?? 0;

    public string Error => webRequest?.Error ?? "";

    public ErrorKind ErrorKind => webRequest?.ErrorKind ?? ErrorKind.Other;

    /// <summary>The HTTP status code of the reply; 0 while there is none.</summary>
    public long ResponseCode => webRequest?.ResponseCode ?? 0;

    public bool IsError => webRequest is { IsError: true };

    public bool IsTimeout => IsError && Error.Contains("timeout", StringComparison.OrdinalIgnoreCase);

    /// <summary>HTTP headers of the request. They must be set before it starts.</summary>
    public Dictionary<string, string> RequestHeader { get; } = [];

    public IReadOnlyDictionary<string, string>? ResponseHeader => webRequest?.ResponseHeaders;

    /// <summary>Time limit for each attempt, in seconds; 0 means no limit.</summary>
    public int TimeoutSecond { get; set; }

    /// <summary>How many times the request is repeated after a timeout. Other errors are not retried.</summary>
    public int Retry { get; set; }

    /// <summary>Whether the request is repeated for as long as the server can't be reached. Only for calls that may arrive twice.</summary>
    public bool IsRepeated { get; init; }

    /// <summary>
    /// The queue group (see <see cref="ConnectionGroup"/>), which limits how many requests run at once. To change it after the start, call <see
    /// cref="HttpService.Move"/>.
    /// </summary>
    public int Group { get; set; } = (int)ConnectionGroup.Default;

    /// <summary>Converts the body of the reply on a background thread. The result is stored in <see cref="Decoded"/>.</summary>
    public Func<byte[], object>? Decode { get; set; }

    /// <summary>The result of <see cref="Decode"/>. Only available while the event handlers run.</summary>
    public object? Decoded => webRequest?.Decoded;

    /// <summary>Whether the request has ended or was cancelled. Still false while the handlers of OnDone and OnError run.</summary>
    public bool IsDone => state == RequestState.Dispose;

    RequestState IHttpRequester.StateInternal
    {
        get => state;
        set => state = value;
    }

    /// <summary>The body of the reply. Only available while the event handlers run.</summary>
    protected byte[] ResponseBytes => webRequest?.Bytes ?? [];

    IEnumerator IHttpRequester.RequestInternal()
    {
        if (state == RequestState.Dispose) throw new InvalidOperationException("[HttpRequester::RequestInternal] state is disposed.");
        yield return RequestProcess();
        for (var i = 0; i < Retry && IsTimeout || IsRepeated && ErrorKind == ErrorKind.ConnectionLost; i++)
        {
            if (IsRepeated) yield return Wait.Seconds(Math.Min(++repetitions, 10));
            if (state == RequestState.Dispose) yield break;
            webRequest?.Dispose();
            webRequest = CreateRequest();
            yield return RequestProcess();
        }
        if (state == RequestState.Dispose) yield break;
        if (IsError) OnError?.Invoke(this);
        else OnDone?.Invoke(this);
    }

    void IHttpRequester.DisposeInternal()
    {
        webRequest?.Dispose();
        OnDispose?.Invoke(this);
    }

    /// <summary>
    /// Seconds without received data after which the request fails. Read in every frame, so a subclass can change it during the transfer.
    /// </summary>
    protected virtual int LongestSilence => IsRepeated ? Math.Min(Timeouts.RepeatedCall * (repetitions + 1), Timeouts.Call) : Timeouts.Call;

    /// <summary>Creates the underlying web request. Called by <see cref="Setup"/>, and again for each retry.</summary>
    protected abstract WebRequest CreateRequest();

    /// <summary>
    /// Creates the web request. Every subclass must call this at the end of its constructor, when the fields that <see cref="CreateRequest"/> reads
    /// are set.
    /// </summary>
    protected void Setup(Action<byte[]>? callback = null)
    {
        webRequest = CreateRequest();
        if (callback is not null) OnDone += _ => callback(ResponseBytes);
    }

    private IEnumerator RequestProcess()
    {
        var request = webRequest
            ?? throw new NullReferenceException("[HttpRequester::RequestInternal] there is no web request; a constructor has to end with Setup.");
        request.Timeout = TimeoutSecond;
        request.Decode = Decode;
        foreach (var (name, value) in RequestHeader) request.Headers[name] = value;
        request.Send();
        Progress = 0;
        // The requester may be disposed during the transfer, for example by a handler of OnProgress.
        while (state != RequestState.Dispose && !HttpService.Instance.Poll(request))
        {
            request.LongestSilence = LongestSilence;
            Progress = request.Progress;
            OnProgress?.Invoke(this, Progress);
            yield return null;
        }
        Progress = 1;
    }
}
