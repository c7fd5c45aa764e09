using QIR.CORVANTE;

namespace Tivane.Tests.Server;

/// <summary>Calls the sample server over HTTP, as any client would.</summary>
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

    /// <summary>From now on with another login.</summary>
    public TestPlayer LogIn(string guestId, string authToken)
    {
        guest = new() { GuestId = guestId, AuthToken = authToken };
        return LogIn();
    }

    /// <summary>A new start, with all that a client asks for on its way home.</summary>
    public void ComeHome()
    {
        LogIn();
        Call<EmptyStruct>("data/update");
        Call<SelectMusicList>("music/selectmusiclistnew");
        Call<MenuNoticeList>("user/notice");
        Call<HomeStruct>("home/collect");
        Call<OfferList>("offer/collect");
    }

    /// <summary>Gives the reply's record of the same class; it must be there.</summary>
    public T Call<T>(string path, T? request = null) where T : BaseStruct, new()
    {
        Send(path, request ?? new T());
        return Last<T>();
    }

    /// <summary>The error that the call is answered with.</summary>
    public ErrorStruct Refused<T>(string path, T? request = null) where T : BaseStruct, new()
    {
        Send(path, request ?? new T());
        return Assert.IsType<ErrorStruct>(Assert.Single(Records));
    }

    /// <summary>The same for a record whose class is known only when the test runs.</summary>
    public BaseStruct Ask(string path, BaseStruct request)
    {
        Send(path, request);
        return Records[^1];
    }

    /// <summary>The number on the badge of a part of the game.</summary>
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
        using var content = new FormUrlEncodedContent(fields);
        using var reply = http.PostAsync($"{url()}api/{path}?bin=googleplay&sess={session}&user_id={UserId}", content).Result;
        var envelope = APIStruct.GetDeserializeAPIStruct(reply.Content.ReadAsByteArrayAsync().Result)!;
        ServerTime = envelope.CurrentTime;
        Records.Clear();
        // A client passes over what it can't read; no reply should have such a thing in it.
        foreach (var record in envelope) Records.Add(record!);
        Assert.DoesNotContain(null, Records);
    }
}
