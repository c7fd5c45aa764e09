using System.Globalization;
using System.Net.Http.Headers;
using System.Net.Sockets;

namespace Tivane.Engine;

/// <summary>
/// One HTTP exchange, or the reading of a file. It is carried out beside the main thread and ends there between two frames.
/// Any answer counts as one, whatever its status; an error is when there was none, or not a whole one.
/// </summary>
public sealed class WebRequest : IWaitable, IDisposable
{
    /// <summary>
    /// How many seconds the reply takes, as a server says that reads the game's manual clock: it can't make anybody wait itself, because
    /// that clock stands still until the reply is there.
    /// </summary>
    public const string DelayHeader = "Reply-Delay";

    /// <summary>What each error begins with that lies on the way to the server, for whoever tells the player.</summary>
    public const string ConnectionError = "No connection: ";

    /// <summary>The same for a reply that the disk has no room for.</summary>
    public const string StorageError = "No room: ";

    /// <summary>Callers tell a time-out from other errors by this word.</summary>
    private const string TimeoutError = ConnectionError + "Request timeout";

    private const int FullOnUnix = 28, FullOnWindows = unchecked((int)0x80070070);

    private readonly HttpMethod method;
    private readonly string url;
    private readonly Func<HttpContent>? createBody;
    private readonly CancellationTokenSource cancellation = new();
    private Job<WebReply>? job;
    private WebReply? reply;
    private double sentAt;
    private double delay;
    private long length;
    private long received;
    private int signs;
    private int heardSigns;
    private double heardAt;

    /// <param name="method">GET, POST and so on; HEAD only asks whether it is there.</param>
    /// <param name="url">An http, https or file address, or the whole path of a file.</param>
    /// <param name="createBody">Makes what is sent. It is called beside the main thread, because encoding takes time.</param>
    public WebRequest(HttpMethod method, string url, Func<HttpContent>? createBody = null) =>
        (this.method, this.url, this.createBody) = (method, url, createBody);

    /// <summary>Sent along; fill it before <see cref="Send"/>.</summary>
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>The longest that the whole exchange may take, in seconds; 0 for as long as it likes.</summary>
    public int Timeout { get; set; }

    /// <summary>So many seconds without a byte, and nobody is there any more. However long it takes, what still arrives goes on.</summary>
    public int LongestSilence { get; set; } = 100;

    /// <summary>Where the body of a good reply goes instead of into memory. The file is there as a whole or not at all.</summary>
    public string? SaveTo { get; set; }

    /// <summary>
    /// How many bytes that file has to have, because one of another length is not the one that was asked for; 0 for any number.
    /// </summary>
    public long SaveLength { get; set; }

    /// <summary>How many bytes of a reply go into memory at most, unpacked. One that is longer counts as none, whatever length the server has told.</summary>
    public long LongestInMemory { get; set; } = 32 << 20;

    /// <summary>Makes something of the reply's body, beside the main thread.</summary>
    public Func<byte[], object>? Decode { get; set; }

    public bool IsDone => Reply is not null;

    /// <summary>How much of the reply is there, from 0 to 1.</summary>
    public float Progress
    {
        get
        {
            if (IsDone) return 1;
            if (Game.Time.Source is ManualClock) return delay > 0 ? (float)Math.Min(1, (Game.Time.RealNow - sentAt) / delay) : 0;
            return Volatile.Read(ref length) is var whole and > 0 ? Math.Min(1, (float)Volatile.Read(ref received) / whole) : 0;
        }
    }

    public long ResponseCode => Reply?.Code ?? 0;

    public bool IsError => Error.Length > 0;

    public string Error => Reply?.Error ?? "";

    public IReadOnlyDictionary<string, string>? ResponseHeaders => Reply?.Headers;

    /// <summary>The reply's body.</summary>
    public byte[] Bytes => Reply?.Bytes ?? [];

    /// <summary>What <see cref="Decode"/> made of it.</summary>
    public object? Decoded => Reply?.Decoded;

    /// <summary>The address that has answered: another one than was asked when the server sent the request on.</summary>
    public string FinalUrl => Reply?.FinalUrl ?? "";

    private WebReply? Reply => reply ??= Take();

    private string SilenceError => $"{ConnectionError}Nothing came for {LongestSilence} seconds.";

    /// <summary>Whether the player can mend what an error tells of. Everything else lies with the server, which has no such file or a damaged one.</summary>
    public static bool CanBeMended(string error) =>
        error.Contains(ConnectionError, StringComparison.Ordinal) || error.Contains(StorageError, StringComparison.Ordinal);

    public void Send()
    {
        if (job is not null || reply is not null) throw new InvalidOperationException("This request was sent already; make a new one.");
        sentAt = heardAt = Game.Time.RealNow;
        job = Game.Jobs.Follow(Task.Run(Exchange));
    }

    /// <summary>Breaks the exchange off if it is still under way, and lets go of its body. What became of it can still be asked.</summary>
    public void Dispose()
    {
        cancellation.Cancel();
        reply = Reply is { } ended ? ended with { Bytes = [], Decoded = null } : WebReply.Failed("Request aborted");
        job = null;
    }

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
        return error.Length > 0 ? WebReply.Failed(error) : job.Result;
    }

    private bool IsSilent()
    {
        // A manual clock stands still while the server answers, which tells of its silence in the header.
        if (Game.Time.Source is ManualClock) return false;
        if (Volatile.Read(ref signs) is var now && now != heardSigns) (heardSigns, heardAt) = (now, Game.Time.RealNow);
        return Game.Time.RealNow - heardAt >= LongestSilence;
    }

    /// <summary>The words of a failure to read or write, with the beginning that tells a full disk from others.</summary>
    public static string Describe(Exception exception) =>
        (exception is IOException { HResult: FullOnUnix or FullOnWindows } ? StorageError : "") + exception.Message;

    private WebReply GiveUp()
    {
        cancellation.Cancel();
        return WebReply.Failed(SilenceError);
    }

    private async Task<WebReply> Exchange()
    {
        if (Timeout > 0) cancellation.CancelAfter(TimeSpan.FromSeconds(Timeout));
        try
        {
            // As an address, a path would change where it has a percent sign.
            if (Path.IsPathFullyQualified(url)) return await ReadFile(url);
            var address = new Uri(url);
            return address.IsFile ? await ReadFile(address.LocalPath) : await Ask(address);
        }
        catch (Exception exception)
        {
            // Whatever it was, also in the caller's own decoder: there is no reply to work with.
            return WebReply.Failed(exception switch
            {
                OperationCanceledException => TimeoutError,
                HttpRequestException or HttpIOException or IOException { InnerException: SocketException } => ConnectionError + exception.Message,
                _ => Describe(exception),
            });
        }
    }

    private async Task<WebReply> ReadFile(string path)
    {
        await using var file = File.OpenRead(path);
        var bytes = method == HttpMethod.Head ? [] : await Receive(file, file.Length, isGood: true);
        return new(200, WebReply.NoHeaders, bytes, Decode?.Invoke(bytes), url, "");
    }

    private async Task<WebReply> Ask(Uri address)
    {
        using var message = new HttpRequestMessage(method, address) { Content = createBody?.Invoke() };
        foreach (var (name, value) in Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value)) SetContentHeader(message, name, value);
        using var response = await WebClient.Instance.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
        Interlocked.Increment(ref signs);
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        AddTo(headers, response.Headers);
        AddTo(headers, response.Content.Headers);
        await using var content = await response.Content.ReadAsStreamAsync(cancellation.Token);
        var bytes = await Receive(content, response.Content.Headers.ContentLength ?? 0, response.IsSuccessStatusCode);
        return new((int)response.StatusCode, headers, bytes, Decode?.Invoke(bytes),
            response.RequestMessage!.RequestUri is { } last && last != address ? last.AbsoluteUri : url, "");
    }

    /// <summary>Gives the body, or nothing when it went into a file.</summary>
    private async Task<byte[]> Receive(Stream content, long wholeLength, bool isGood)
    {
        Volatile.Write(ref length, wholeLength);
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
            Interlocked.Increment(ref signs);
            if (received + count > longest) throw TooLong(longest);
            await target.WriteAsync(piece.AsMemory(0, count), cancellation.Token);
            Volatile.Write(ref received, received + count);
        }
    }

    private static IOException TooLong(long longest) => new($"The server sends more than {longest} bytes.");

    /// <summary>A few headers, such as the content's type, belong to the body.</summary>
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
