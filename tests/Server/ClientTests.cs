using QIR.CORVANTE;
using Tivane.Tests.Api;

namespace Tivane.Tests.Server;

/// <summary>The client's services, connected to a real sample server.</summary>
public sealed class ClientTests : ApiTest
{
    private readonly TestServer sample;

    public ClientTests()
    {
        sample = new(Clock);
        AtEnd(sample.Dispose);
    }

    private static StructCache Cache => UserService.Instance.StructCache;

    [Fact]
    public void The_first_start_creates_an_account_and_the_second_one_only_logs_in()
    {
        Enter();
        Assert.Equal(["/environment", "/api/account/create", "/api/account/login", "/api/data/update"], TakeRequestedPaths());
        Assert.Equal(TutorialProgress.InputUser, Cache.Get<TutorialProgressStruct>()!.TutorialProgress);
        var user = UserService.Instance.UserId;

        Restart();
        Enter();
        Assert.Equal(["/environment", "/api/account/login", "/api/data/update"], TakeRequestedPaths());
        Assert.Equal(user, UserService.Instance.UserId);
    }

    [Fact]
    public void The_client_updates_its_cached_records_before_it_calls_the_requests_callback()
    {
        Enter();
        Run(APIHelper.SendOrFindCache("card/collect", new UserCardList(), static _ => { })!);
        Assert.NotEmpty(Cache.Get<UserCardList>()!.ListData);
        Assert.Null(APIHelper.SendOrFindCache("card/collect", new UserCardList(), static _ => { }));

        var told = 0;
        Run(APIService.Instance.Send("setting/update", new UpdateUserOptionSettingsStruct(PlatformType.Android) { NotesSpeed = 5 },
            _ => told = Cache.Get<UserOptionSettingsStruct>()!.NotesSpeed));
        Assert.Equal(5, told);
    }

    [Fact]
    public void A_slow_reply_takes_game_time_and_a_lost_connection_shows_an_error()
    {
        Enter();
        sample.Running.Switches.Set("slow 3 user/");
        var start = Loop.Time.RealNow;
        Run(APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), static _ => { }));
        Assert.InRange(Loop.Time.RealNow - start, 3, 3.2);

        sample.Running.Switches.Set("drop user/");
        Run(APIService.Instance.Send("user/usermoney", new UserMoneyStruct(), static _ => { }));
        Assert.Contains("API Request Error", ErrorText);
    }

    private string[] TakeRequestedPaths()
    {
        var paths = sample.Running.Requests.All.Select(request => request.Path).ToArray();
        sample.Running.Requests.Clear();
        return paths;
    }

    private void Enter()
    {
        ConfigService.Instance.Config.EnvironmentUrl = sample.Running.EnvironmentUrl;
        Run(Host.StartStep(EnvironmentSelection.Run()));
        Run(Host.StartStep(LoginService.Instance.Login(null)));
        Assert.True(LoginService.Instance.IsLogined, ErrorText);
        Run(APIService.Instance.Send("data/update", new EmptyStruct(), static _ => { }));
    }

    private void Run(Step step) => FramesUntil(() => step.HasEnded);
}
