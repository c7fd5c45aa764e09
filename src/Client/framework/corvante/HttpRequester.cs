using System.Collections;
using static QIR.CORVANTE.HttpService;

namespace QIR.CORVANTE;

/// <summary>
/// One request, which serves once: fill it, listen to it, and run the step that <see cref="HttpService.Request"/> gives. A step can also
/// yield the requester itself to wait for its end. Any reply is "done", whatever its HTTP status; an error is when there was none.
/// </summary>
public abstract class HttpRequester : IHttpRequester, IWaitable
{
    private WebRequest? webRequest;
    private RequestState state = RequestState.Wait;

    /// <summary>There was an answer.</summary>
    public event Action<HttpRequester>? OnDone;

    /// <summary>There was none, and <see cref="Error"/> says why.</summary>
    public event Action<HttpRequester>? OnError;

    /// <summary>Once a frame while the transfer runs.</summary>
    public event Action<HttpRequester, float>? OnProgress;

    public event Action<HttpRequester>? OnDispose;

    public RequestState State => state;

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public string Error => webRequest?.Error ?? "";

    /// <summary>The HTTP status.</summary>
    public long ResponseCode => webRequest?.ResponseCode ?? 0;

    public bool IsError => webRequest is { IsError: true };

    public bool IsTimeout => IsError && Error.Contains("timeout", StringComparison.OrdinalIgnoreCase);

    /// <summary>Sent along; fill it before the request starts.</summary>
    public Dictionary<string, string> RequestHeader { get; } = [];

    public IReadOnlyDictionary<string, string>? ResponseHeader => webRequest?.ResponseHeaders;

    /// <summary>For one attempt; 0 for no limit.</summary>
    public int TimeoutSecond { get; set; }

    /// <summary>How many more attempts follow a time-out. No other error is tried again.</summary>
    public int Retry { get; set; }

    /// <summary>Choose it before the request starts.</summary>
    public int Group { get; set; } = (int)ConnectionGroup.Default;

    /// <summary>Makes something of the reply's body, beside the main thread.</summary>
    public Func<byte[], object>? Decode { get; set; }

    /// <summary>What <see cref="Decode"/> made of it; readable while the listeners are told.</summary>
    public object? Decoded => webRequest?.Decoded;

    public bool IsDone => state == RequestState.Dispose;

    RequestState IHttpRequester.StateInternal
    {
        get => state;
        set => state = value;
    }

    /// <summary>The reply's body; readable while the listeners are told.</summary>
    protected byte[] ResponseBytes => webRequest?.Bytes ?? [];

    IEnumerator IHttpRequester.RequestInternal()
    {
        if (state == RequestState.Dispose) throw new InvalidOperationException("[HttpRequester::RequestInternal] state is disposed.");
        yield return RequestProcess();
        for (var i = 0; i < Retry && IsTimeout; i++)
        {
            webRequest?.Dispose();
            webRequest = CreateRequest();
            yield return RequestProcess();
        }
        if (state == RequestState.Dispose) yield break;
        if (IsError) OnError?.Invoke(this);
        else
        {
            HttpService.Instance.NewestAnswer = Game.Time.RealNow;
            OnDone?.Invoke(this);
        }
    }

    void IHttpRequester.DisposeInternal()
    {
        webRequest?.Dispose();
        OnDispose?.Invoke(this);
    }

    /// <summary>Seconds without a byte after which the request fails. It may change while the request runs.</summary>
    protected virtual int LongestSilence => Patience.Call;

    /// <summary>The web request of this kind; asked for at once, and again for each retry.</summary>
    protected abstract WebRequest CreateRequest();

    /// <summary>Every kind's constructor ends with this, when its inputs are stored.</summary>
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
        // A request can be disposed in the middle, by a listener too.
        while (state != RequestState.Dispose && !request.IsDone)
        {
            request.LongestSilence = LongestSilence;
            Progress = request.Progress;
            OnProgress?.Invoke(this, Progress);
            yield return null;
        }
        Progress = 1;
    }
}
