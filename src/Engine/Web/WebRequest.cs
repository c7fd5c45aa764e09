using System.Globalization;
using System.Net.Http.Headers;

namespace Tivane.Engine;

/// <summary>
/// An HTTP request, or the reading of a local file. It runs on a background thread, and its result becomes available between two frames. A reply with
/// any HTTP status counts as a success here; <see cref="IsError"/> means that there was no complete reply.
/// </summary>
public sealed class WebRequest : IWaitable, IDisposable
{
    /// <summary>
    /// Header by which the sample server simulates a slow reply when the game's clock is a manual one: the number of seconds after which the client
    /// is to accept the reply. The server itself can't wait, because a manual clock stands still until the reply has arrived.
    /// </summary>
    public const string DelayHeader = "Reply-Delay";

    /// <summary>Callers recognise a timeout by the word "timeout" in this text.</summary>
    private const string TimeoutError = "Request timeout";

    private readonly HttpMethod method;
    private readonly string url;
    private readonly Func<HttpContent>? createBody;
    private readonly CancellationTokenSource cancellation = new();
    private Job<WebReply>? job;
    private WebReply? reply;
    private double sentAt;

    /// <summary>Simulated duration of the request in seconds, from the reply's <see cref="DelayHeader"/>.</summary>
    private double delay;
    private long bodyLength;
    private long received;

    /// <summary>
    /// Increases with each part of the reply that arrives. The next two fields are its value and the time when <see cref="LastArrival"/> last found
    /// it changed.
    /// </summary>
    private int arrivals;
    private int seenArrivals;
    private double lastArrival;

    /// <param name="method">HEAD only checks whether something exists: the reply has no body.</param>
    /// <param name="url">An http, https or file URL, or the full path of a file.</param>
    /// <param name="createBody">Creates the request's body. Called on a background thread, because encoding takes time.</param>
    public WebRequest(HttpMethod method, string url, Func<HttpContent>? createBody = null) =>
        (this.method, this.url, this.createBody) = (method, url, createBody);

    /// <summary>Headers of the request. They have to be added before <see cref="Send"/>.</summary>
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>Maximum duration of the whole request in seconds; 0 for no limit.</summary>
    public int Timeout { get; set; }

    /// <summary>Number of seconds without any received data after which the request fails. A slow reply that keeps arriving doesn't fail.</summary>
    public int LongestSilence { get; set; } = 100;

    /// <summary>
    /// Path of the file in which the body of a successful reply is saved; null keeps it in memory. The file is written completely or not at all.
    /// </summary>
    public string? SaveTo { get; set; }

    /// <summary>Expected size of the saved file in bytes. The request fails if the reply has another size. 0: any size is accepted.</summary>
    public long SaveLength { get; set; }

    /// <summary>
    /// Maximum size of a body kept in memory, in bytes after decompression. The request fails if the body is larger, even if the server declared a
    /// smaller size.
    /// </summary>
    public long LongestInMemory { get; set; } = 32 << 20;

    /// <summary>Converts the reply's body into an object for <see cref="Decoded"/>. Called on a background thread.</summary>
    public Func<byte[], object>? Decode { get; set; }

    public bool IsDone => Reply is not null;

    /// <summary>Received part of the reply, from 0 to 1.</summary>
    public float Progress
    {
        get
        {
            if (IsDone) return 1;
            if (Game.Time.Source is ManualClock) return delay > 0 ? (float)Math.Min(1, (Game.Time.RealNow - sentAt) / delay) : 0;
            return Volatile.Read(ref bodyLength) is var whole and > 0 ? Math.Min(1, (float)Volatile.Read(ref received) / whole) : 0;
        }
    }

    /// <summary>
    /// When data last arrived, even if it is only a small part of the reply, on the clock of <see cref="Time.RealNow"/>. 0 while none has.
    /// </summary>
    public double LastArrival
    {
        get
        {
            if (Game.Time.Source is ManualClock) return LastSimulatedArrival();
            if (Volatile.Read(ref arrivals) is var now && now != seenArrivals) (seenArrivals, lastArrival) = (now, Game.Time.RealNow);
            return lastArrival;
        }
    }

    /// <summary>For how many seconds no data has arrived. 0 before the request is sent.</summary>
    public double Silence => job is null ? 0 : Game.Time.RealNow - Math.Max(sentAt, LastArrival);

    public long ResponseCode => Reply?.Code ?? 0;

    public bool IsError => Error.Length > 0;

    public string Error => Reply?.Error ?? "";

    public ErrorKind ErrorKind => Reply?.ErrorKind ?? ErrorKind.Other;

    public IReadOnlyDictionary<string, string>? ResponseHeaders => Reply?.Headers;

    /// <summary>The reply's body. Empty if it was saved to a file.</summary>
    public byte[] Bytes => Reply?.Bytes ?? [];

    /// <summary>Result of <see cref="Decode"/>.</summary>
    public object? Decoded => Reply?.Decoded;

    /// <summary>The address that sent the reply. Differs from the requested one if the server redirected the request.</summary>
    public string FinalUrl => Reply?.FinalUrl ?? "";

    private WebReply? Reply => reply ??= Take();

    private string SilenceError => $"Nothing came for {LongestSilence} seconds.";

    public void Send()
    {
        if (job is not null || reply is not null) throw new InvalidOperationException("This request was sent already; make a new one.");
        sentAt = Game.Time.RealNow;
        job = Game.Jobs.Follow(Task.Run(Exchange));
    }

    /// <summary>Cancels the request if it is still running, and releases the body's memory. Status, headers and error stay available.</summary>
    public void Dispose()
    {
        cancellation.Cancel();
        reply = Reply is { } ended ? ended with { Bytes = [], Decoded = null } : WebReply.Failed("Request aborted", ErrorKind.Other);
        job = null;
    }

    /// <summary>Returns the reply once it has arrived and any simulated delay is over, or a failure after a timeout. Null before that.</summary>
    private WebReply? Take()
    {
        if (job is null) return null;
        if (!job.IsDone) return IsSilent() ? GiveUp() : null;
        if (Game.Time.Source is ManualClock && job.Result.Headers.TryGetValue(DelayHeader, out var text))
            double.TryParse(text, CultureInfo.InvariantCulture, out delay);
        var (end, error) = Timeout > 0 && delay > Timeout ? (Timeout, TimeoutError)
            : double.IsPositiveInfinity(delay) ? (LongestSilence, SilenceError)
            : (delay, "");
        if (Game.Time.RealNow - sentAt < end) return null;
        return error.Length > 0 ? WebReply.Failed(error, ErrorKind.ConnectionLost) : job.Result;
    }

    /// <summary>
    /// Whether the request has to be given up. Not with a manual clock, which stands still until the reply has arrived: there, the server simulates
    /// silence by an infinite value in the Reply-Delay header.
    /// </summary>
    private bool IsSilent() => Game.Time.Source is not ManualClock && Silence >= LongestSilence;

    /// <summary>
    /// With a manual clock, a reply arrives as a whole after its simulated delay. Only for saved files, the delay stands for a slow transfer.
    /// </summary>
    private double LastSimulatedArrival()
    {
        if (job is not { IsDone: true } || arrivals == 0) return 0;
        if (Game.Time.RealNow >= sentAt + delay) return sentAt + delay;
        return SaveTo is null || double.IsPositiveInfinity(delay) ? 0 : Game.Time.RealNow;
    }

    private WebReply GiveUp()
    {
        cancellation.Cancel();
        return WebReply.Failed(SilenceError, ErrorKind.ConnectionLost);
    }

    private async Task<WebReply> Exchange()
    {
        if (Timeout > 0) cancellation.CancelAfter(TimeSpan.FromSeconds(Timeout));
        try
        {
            // A path isn't converted to a Uri, because a percent sign in it would be decoded as an escape.
            if (Path.IsPathFullyQualified(url)) return await ReadFile(url);
            var address = new Uri(url);
            return address.IsFile ? await ReadFile(address.LocalPath) : await Ask(address);
        }
        catch (Exception exception)
        {
            // Any exception, even one of the caller's Decode function, means that there is no usable reply.
            return WebReply.Failed(exception is OperationCanceledException ? TimeoutError : exception.Message, ErrorKinds.Of(exception));
        }
    }

    private async Task<WebReply> ReadFile(string path)
    {
        await using var file = File.OpenRead(path);
        var bytes = method == HttpMethod.Head ? [] : await Receive(file, file.Length, isGood: true);
        return new(200, WebReply.NoHeaders, bytes, Decode?.Invoke(bytes), url);
    }

    private async Task<WebReply> Ask(Uri address)
    {
        using var message = new HttpRequestMessage(method, address) { Content = createBody?.Invoke() };
        foreach (var (name, value) in Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value)) SetContentHeader(message, name, value);
        using var response = await WebClient.Instance.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
        Interlocked.Increment(ref arrivals);
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        AddTo(headers, response.Headers);
        AddTo(headers, response.Content.Headers);
        await using var content = await response.Content.ReadAsStreamAsync(cancellation.Token);
        var bytes = await Receive(content, response.Content.Headers.ContentLength ?? 0, response.IsSuccessStatusCode);
        return new((int)response.StatusCode, headers, bytes, Decode?.Invoke(bytes),
            response.RequestMessage!.RequestUri is { } last && last != address ? last.AbsoluteUri : url);
    }

    /// <summary>Reads the body. Returns it, or an empty array if it was saved to a file.</summary>
    /// <param name="isGood">Whether the status is a success. Otherwise the body is not saved to the file.</param>
    private async Task<byte[]> Receive(Stream content, long wholeLength, bool isGood)
    {
        Volatile.Write(ref bodyLength, wholeLength);
        if (SaveTo is null || !isGood)
        {
            if (wholeLength > LongestInMemory) throw TooLong(LongestInMemory);
            using var memory = new MemoryStream((int)Math.Min(wholeLength, 1 << 20));
            await Copy(content, memory, LongestInMemory);
            return memory.ToArray();
        }
        var next = SaveTo + ".new";
        try
        {
            await using (var file = File.Create(next)) await Copy(content, file, SaveLength > 0 ? SaveLength : long.MaxValue);
            if (SaveLength > 0 && received != SaveLength) throw new IOException($"The server sent {received} bytes in place of {SaveLength}.");
            File.Move(next, SaveTo, overwrite: true);
        }
        finally
        {
            File.Delete(next);
        }
        return [];
    }

    private async Task Copy(Stream content, Stream target, long longest)
    {
        var piece = new byte[1 << 16];
        while (await content.ReadAsync(piece, cancellation.Token) is var count and > 0)
        {
            Interlocked.Increment(ref arrivals);
            if (received + count > longest) throw TooLong(longest);
            await target.WriteAsync(piece.AsMemory(0, count), cancellation.Token);
            Volatile.Write(ref received, received + count);
        }
    }

    private static IOException TooLong(long longest) => new($"The server sends more than {longest} bytes.");

    /// <summary>
    /// Sets a header that belongs to the body, such as Content-Type. HttpClient doesn't accept these among the request's own headers.
    /// </summary>
    private static void SetContentHeader(HttpRequestMessage message, string name, string value)
    {
        if (message.Content is not { Headers: var headers }) return;
        headers.Remove(name);
        headers.TryAddWithoutValidation(name, value);
    }

    private static void AddTo(Dictionary<string, string> texts, HttpHeaders headers)
    {
        foreach (var (name, values) in headers) texts[name] = string.Join(",", values);
    }
}
