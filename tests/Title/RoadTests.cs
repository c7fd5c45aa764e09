using QIR.CORVANTE;
using Tivane.ContentBuilder;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests.Title;

/// <summary>From the start-up scene to the home screen, as a player goes, on the built content and the sample server.</summary>
public sealed class RoadTests : GameTest
{
    private readonly GameServer server;
    private readonly Engine.Driver driver;

    public RoadTests() : base(change: static options => options with
    {
        IsPackaged = true,
        BuiltInFolder = ProgramFolders.BuiltIn,
        Version = new DeliverySettings().ApplicationVersion,
    })
    {
        SceneTypes.Register(typeof(BootstrapKernel).Assembly);
        Loop.Assets.Mount(AssetPackage.Open(ProgramFolders.ProgramAssets));
        server = new(new()
        {
            Clock = Clock,
            IsClockManual = true,
            StateFolder = Path.Combine(Loop.Storage.Folder, "server"),
            ContentFolder = ProgramFolders.Content,
            DownloadFolder = ProgramFolders.Delivery,
        });
        _ = server.Start();
        BootstrapKernel.ChooseEnvironmentUrl = _ => server.EnvironmentUrl;
        driver = new(() => Frames());
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
    }

    [Fact]
    public void The_title_needs_no_download_and_the_terms_are_asked_once()
    {
        GoToTitle();
        Assert.Equal(["/environment", "/content/AssetBundle/Android/index", "/content/Pack/Android/index"], TakeRequests());
        GoHome();
        Assert.Equal(["/api/account/create", "/api/account/login", "/api/data/update"], TakeRequests()[..3]);
        Restart();
        GoToTitle();
        TakeRequests();
        GoHome();
        Assert.Equal(["/api/account/login", "/api/data/update"], TakeRequests()[..2]);
    }

    [Fact]
    public void The_terms_can_be_read_before_they_are_accepted()
    {
        GoToTitle();
        Tap();
        driver.View(nameof(TitleTosView));
        driver.Tap("Read");
        driver.View(nameof(WebView));
        driver.Wait(1);
        driver.Expect("\"Terms of Service\"");
        driver.Tap("\"Close\"");
        driver.View(nameof(TitleTosView));
    }

    [Fact]
    public void A_refusal_leaves_a_title_that_can_be_tapped_again()
    {
        GoToTitle();
        Tap();
        driver.View(nameof(TitleTosView));
        Assert.False(ViewService.Instance.GetView<TitleTosView>()!.Object.GetAllBelow<StandardButton>().First(static button => button.Name == "Agree").Interactable);
        driver.Tap("Disagree");
        driver.View(nameof(TitleView));
        Assert.DoesNotContain(server.Requests.All, static request => request.Path.StartsWith("/api"));
        Tap();
        Agree();
        driver.View(nameof(CommonConfirmView));
        driver.Tap("\"No\"");
        driver.View(nameof(TitleView));
        GoHome();
    }

    [Fact]
    public void A_slow_server_lights_the_indicator_and_the_road_goes_on()
    {
        GoToTitle();
        server.Switches.Set("slow 5 data/update");
        Tap();
        Agree();
        var indicator = LoadingService.Instance.Object.GetAllBelow<Animator>(includeInactive: true).First(static animator => animator.Name == "ShortLoading").Object;
        driver.Wait(4);
        Assert.True(indicator.IsActive);
        driver.View(nameof(CommonConfirmView));
        driver.Wait(1);
        Assert.False(indicator.IsActive);
    }

    [Theory]
    [InlineData("drop")]
    [InlineData("status 500")]
    [InlineData("short")]
    public void Whichever_request_fails_the_player_is_told_and_finds_his_way_after_a_new_start(string fault)
    {
        GoToTitle();
        GoHome();
        // Of the many packages and packs, one each stands for all.
        string[] paths = [.. TakeRequests().DistinctBy(static path => path.StartsWith("/content") && !path.EndsWith("/index") ? Path.GetDirectoryName(path) : path)];
        Assert.True(paths.Length >= 6, string.Join(' ', paths));
        foreach (var path in paths)
        {
            // The road of a new player, on a device that has nothing yet.
            foreach (var file in Directory.GetFiles(Loop.Storage.Folder, LoginHelper.SpAuthenticationDataPrefix + "*")) File.Delete(file);
            Assert.Empty(CacheClearHelper.CacheClear());
            server.Switches.Set($"{fault} {path}");
            Restart();
            Assert.True(MeetsError(), $"Nobody was told that {path} failed.\n{string.Join('\n', Entries)}\n{Engine.Driver.Dump()}");
            Entries.Clear();
            server.Switches.Set("normal");
            Restart(() => driver.Tap("\"Start Again\""));
            GoToTitle();
            GoHome();
            Assert.DoesNotContain(Entries, static entry => entry.Kind is LogKind.Error or LogKind.Assert or LogKind.Exception);
        }
    }

    [Theory]
    [InlineData("100", nameof(MaintenanceView))]
    [InlineData("1001", nameof(UpdateRequiredPopupView))]
    [InlineData("1002", nameof(UpdateRequiredPopupView))]
    public void What_the_server_says_about_itself_has_screens_of_its_own(string code, string view)
    {
        GoToTitle();
        server.Switches.Set($"error {code} data/update");
        Tap();
        Agree();
        driver.View(view);
        Assert.False(InputService.Instance.IsLocked);
        if (code != "1002") return;
        server.Switches.Set("normal");
        Restart(() => driver.Tap("Decide"));
        GoToTitle();
        GoHome();
    }

    [Fact]
    public void Reloads_leave_nothing_behind()
    {
        GoToTitle();
        Restart();
        GoToTitle();
        var (before, memory) = (Measure(), Memory());
        for (var i = 0; i < 10; i++)
        {
            Restart();
            GoToTitle();
        }
        Assert.Equal(before, Measure());
        Assert.InRange(Memory() - memory, long.MinValue, 3 << 20);
    }

    public override void Dispose()
    {
        driver.Dispose();
        BootstrapKernel.ChooseEnvironmentUrl = static configured => configured;
        server.Dispose();
        base.Dispose();
    }

    private static long Memory() => GC.GetTotalMemory(forceFullCollection: true);

    private void Restart() => Restart(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap());

    private void Restart(Action start)
    {
        var old = Bootstrap.Instance;
        start();
        FramesUntil(() => old.IsDestroyed && Bootstrap.IsValid);
    }

    private void GoToTitle()
    {
        driver.View(nameof(TitleView), 20);
        driver.Wait(3);
    }

    private void Tap() => driver.Tap("TitleView/Touch");

    private void Agree()
    {
        driver.View(nameof(TitleTosView));
        driver.Tap("Accept");
        driver.Tap("Agree");
    }

    private void GoHome()
    {
        Tap();
        driver.Until(static () => IsOpen<TitleTosView>() || IsOpen<CommonConfirmView>() || IsOpen<HomeView>(), static () => $"The road does not go on.\n{Engine.Driver.Dump()}");
        if (IsOpen<TitleTosView>()) Agree();
        driver.Until(static () => IsOpen<CommonConfirmView>() || IsOpen<HomeView>(), static () => $"The road does not go on.\n{Engine.Driver.Dump()}");
        if (IsOpen<CommonConfirmView>())
        {
            driver.Tap("\"Yes\"");
            driver.Until(static () => IsOpen<DownloadView>() && StartButton is { IsActive: true }, static () => $"The download does not end.\n{Engine.Driver.Dump()}");
            driver.Tap("Start");
        }
        driver.View(nameof(HomeView), 60);
    }

    /// <summary>Goes on until the error pop-up ends it, or the home screen does.</summary>
    private bool MeetsError()
    {
        var end = Game.Time.Now + 60;
        while (Game.Time.Now < end && !IsOpen<HomeView>())
        {
            if (ErrorService.IsValid && ErrorService.Instance.IsShow) return true;
            if (!InputService.IsValid || InputService.Instance.IsLocked) Frames();
            else if (IsOpen<TitleTosView>()) Agree();
            else if (IsOpen<CommonConfirmView>()) driver.Tap("\"Yes\"");
            else if (IsOpen<TitleView>()) Tap();
            else if (StartButton is { IsActive: true }) driver.Tap("Start");
            Frames();
        }
        return ErrorService.Instance.IsShow;
    }

    private static bool IsOpen<T>() where T : ViewService.ViewBase => ViewService.IsValid && ViewService.Instance.GetView<T>() is { IsLoaded: true };

    /// <summary>Of the download screen.</summary>
    private static StandardButton? StartButton => ViewService.Instance.GetView<DownloadView>()?.Object.GetAllBelow<StandardButton>(includeInactive: true).FirstOrDefault(static button => button.Name == "Start");

    private string[] TakeRequests()
    {
        string[] paths = [.. server.Requests.All.Select(static request => request.Path.Split('_')[0])];
        server.Requests.Clear();
        return paths;
    }

    private (int Components, int Steps, int Tweens, int Sheets, int Packs, int Sources) Measure() =>
        (Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(root => root.GetAllBelow<Component>(includeInactive: true).Count)),
            Loop.Steps.Count, Loop.Tweens.Count, Loop.Sound.Sheets.Count, BindoraService.Instance.LoadedVerdoNames().Length, Loop.Assets.SourceCount);
}
