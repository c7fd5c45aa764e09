using QIR.CORVANTE;
using Tivane.Tests.Api;

namespace Tivane.Tests.Server;

/// <summary>The client's own services play on the sample server.</summary>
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
    public void The_first_start_creates_an_account_and_the_second_logs_straight_in()
    {
        Enter();
        Assert.Equal(["/environment", "/api/account/create", "/api/account/login", "/api/data/update"], Asked());
        Assert.Equal(TutorialProgress.InputUser, Cache.Get<TutorialProgressStruct>()!.TutorialProgress);
        var user = UserService.Instance.UserId;

        Restart();
        Enter();
        Assert.Equal(["/environment", "/api/account/login", "/api/data/update"], Asked());
        Assert.Equal(user, UserService.Instance.UserId);
    }

    [Fact]
    public void What_a_request_changes_is_in_the_cache_before_its_caller_goes_on()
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
    public void A_slow_server_takes_the_games_time_and_a_dead_one_is_told()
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

    private string[] Asked()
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
