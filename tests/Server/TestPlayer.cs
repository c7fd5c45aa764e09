using QIR.CORVANTE;

namespace Tivane.Tests.Server;

/// <summary>A player without a client: sends requests to the sample server over HTTP.</summary>
internal sealed class TestPlayer(Func<string> url) : IDisposable
{
    private readonly HttpClient http = new();
    private GuestStruct guest = new();
    private string session = "";

    public TestPlayer(TestServer server) : this(() => server.Running.Url) { }

    public string UserId { get; private set; } = "";

    /// <summary>All records of the last reply.</summary>
    public List<BaseStruct> Records { get; } = [];

    public long ServerTime { get; private set; }

    /// <summary>The last request, for <see cref="Repeat"/>.</summary>
    public (string Path, Dictionary<string, string> Fields) Request { get; private set; }

    public TestPlayer Begin()
    {
        Post("account/create", new() { ["platform_type"] = "2" });
        guest = Last<GuestStruct>();
        return LogIn();
    }

    public TestPlayer LogIn()
    {
        Post("account/login", new() { ["guest_id"] = guest.GuestId, ["auth_token"] = guest.AuthToken, ["agree"] = "1" });
        (session, UserId) = (Last<LoginStruct>().PhpSessId, Last<LoginStruct>().UserId);
        return this;
    }

    /// <summary>Logs in to another account, and uses that from now on.</summary>
    public TestPlayer LogIn(string guestId, string authToken)
    {
        guest = new() { GuestId = guestId, AuthToken = authToken };
        return LogIn();
    }

    /// <summary>Logs in, and sends the requests that a client sends from its start to the home screen.</summary>
    public void ComeHome()
    {
        LogIn();
        Call<EmptyStruct>("data/update");
        Call<SelectMusicList>("music/selectmusiclistnew");
        Call<MenuNoticeList>("user/notice");
        Call<HomeStruct>("home/collect");
        Call<OfferList>("offer/collect");
    }

    /// <summary>Sends a request, and returns the record of the same class from the reply. Fails if there is none.</summary>
    public T Call<T>(string path, T? request = null) where T : BaseStruct, new()
    {
        Send(path, request ?? new T());
        return Last<T>();
    }

    /// <summary>Sends a request that the server must refuse, and returns the error.</summary>
    public ErrorStruct Refused<T>(string path, T? request = null) where T : BaseStruct, new()
    {
        Send(path, request ?? new T());
        return Assert.IsType<ErrorStruct>(Assert.Single(Records));
    }

    /// <summary>Sends a request whose class isn't known at compile time, and returns the last record of the reply.</summary>
    public BaseStruct Ask(string path, BaseStruct request)
    {
        Send(path, request);
        return Records[^1];
    }

    /// <summary>Sends an earlier request again, as clients do that have got no reply.</summary>
    public void Repeat((string Path, Dictionary<string, string> Fields) request) => Post(request.Path, request.Fields);

    /// <summary>Returns the number on the badge of a menu entry.</summary>
    public int NoticesOf(MenuType type) => Call<MenuNoticeList>("user/notice").ListData.Find(notice => notice.Type == type)!.Count;

    public T Last<T>() where T : BaseStruct => Records.OfType<T>().LastOrDefault()
        ?? throw new InvalidOperationException($"There is no {typeof(T).Name}, but {string.Join(", ", Records.Select(Name))}.");

    public void Dispose() => http.Dispose();

    private static string Name(BaseStruct record) =>
        record is ErrorStruct error ? $"error {error.ErrorCode}, {error.Message}" : record.GetType().Name;

    private void Send(string path, BaseStruct request)
    {
        var envelope = new APIStruct();
        envelope.SetStruct(request);
        Post(path, new() { ["data"] = envelope.GetSerialize() });
    }

    private void Post(string path, Dictionary<string, string> fields)
    {
        Request = (path, fields);
        using var content = new FormUrlEncodedContent(fields);
        using var reply = http.PostAsync($"{url()}api/{path}?bin=googleplay&sess={session}&user_id={UserId}", content).Result;
        var envelope = APIStruct.GetDeserializeAPIStruct(reply.Content.ReadAsByteArrayAsync().Result)!;
        ServerTime = envelope.CurrentTime;
        Records.Clear();
        // A record that clients can't read is null here. They would skip it, but no reply should contain one.
        foreach (var record in envelope) Records.Add(record!);
        Assert.DoesNotContain(null, Records);
    }
}
