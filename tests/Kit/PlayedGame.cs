using QIR.CORVANTE;
using Tivane.ContentBuilder;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests;

/// <summary>The whole game on a fresh device, on the built content and a sample server of its own, played by a driver.</summary>
public abstract class PlayedGame : GameTest
{
    /// <param name="isAtBeginning">He really is new: the tutorial lies before him, which most tests have nothing to do with.</param>
    protected PlayedGame(bool isAtBeginning = false) : base(change: static options => options with
    {
        IsPackaged = true,
        BuiltInFolder = ProgramFolders.BuiltIn,
        Version = new DeliverySettings().ApplicationVersion,
    })
    {
        SceneTypes.Register(typeof(BootstrapKernel).Assembly);
        Server = new(new()
        {
            Clock = Clock,
            IsClockManual = true,
            Chance = new(0),
            StateFolder = Path.Combine(Loop.Storage.Folder, "server"),
            ContentFolder = ProgramFolders.Content,
            DownloadFolder = ProgramFolders.Delivery,
        });
        AtEnd(Server.Dispose);
        _ = Server.Start();
        if (!isAtBeginning) Server.Switches.Set("player newcomer");
        BootstrapKernel.ChooseEnvironmentUrl = _ => Server.EnvironmentUrl;
        AtEnd(static () => BootstrapKernel.ChooseEnvironmentUrl = static configured => configured);
        Driver = Start();
        AtEnd(() => Driver.Dispose());
    }

    protected GameServer Server { get; }

    protected Engine.Driver Driver { get; private set; }

    public override void Dispose()
    {
        base.Dispose();
        Assert.Empty(Server.Failures.All);
    }

    protected override void Kill()
    {
        Driver.Dispose();
        base.Kill();
        Driver = Start();
    }

    protected void GoToTitle()
    {
        Driver.View(nameof(TitleView), 20);
        Driver.Wait(3);
    }

    /// <summary>From the title to the download screen, as a new player.</summary>
    protected void GoToDownload()
    {
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Until(static () => IsOpen<TitleTosView>() || IsOpen<CommonConfirmView>());
        if (IsOpen<TitleTosView>())
        {
            Driver.Tap("Accept");
            Driver.Tap("Agree");
            Driver.View(nameof(CommonConfirmView));
        }
        Driver.Tap("\"Yes\"");
        Driver.View(nameof(DownloadView));
    }

    protected void GoHome()
    {
        Driver.Home();
        Driver.Wait(1);
    }

    /// <summary>From the chosen song past the first helper and the deck.</summary>
    protected void GoOnStage()
    {
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        Driver.Tap("Bottom/Start");
        // Nothing can be touched there before the song.
        Until(static () => IsOpen<LiveView>());
    }

    /// <summary>Calls the game server as the client does.</summary>
    protected T Ask<T>(string path, T request) where T : BaseStruct
    {
        T? answer = null;
        APIService.Instance.Send(path, request, reply => answer = reply);
        Until(() => answer is not null);
        return answer!;
    }

    /// <summary>Until the download screen offers to go on.</summary>
    protected void WaitForDownload() =>
        Until(static () => ViewService.Instance.GetView<DownloadView>()!.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Start"));

    private Engine.Driver Start()
    {
        // What lasts as long as the program is new with it.
        BillingProvider.DestroyInstance();
        Loop.Assets.Mount(AssetPackage.Open(ProgramFolders.ProgramAssets));
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        return new(() => Frames()) { ViewOpener = ViewByName.TryOpen, IsBusy = static () => !ViewByName.IsReady, WayHome = FirstSteps.GoHome };
    }

    /// <summary>The game begins anew, as it does for new content; the program goes on.</summary>
    protected void Restart() => Restart(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap());

    protected void Restart(Action start)
    {
        var old = Bootstrap.Instance;
        start();
        FramesUntil(() => old.IsDestroyed && Bootstrap.IsValid);
    }

    /// <summary>After an error that nobody can go on with. The server is well again.</summary>
    protected void StartAgain()
    {
        Until(static () => ErrorService.Instance.IsShow);
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
    }

    /// <summary>
    /// What the server was asked since the last call, without the versions of files: all, or what lies below a path. Downloads come when they like,
    /// so that who counts calls takes those below "/api/".
    /// </summary>
    protected string[] TakeRequests(string below = "")
    {
        string[] paths =
            [.. Server.Requests.All.Where(request => request.Path.StartsWith(below)).Select(request => request.Path[below.Length..].Split('_')[0])];
        Server.Requests.Clear();
        return paths;
    }

    /// <summary>What is there and at work; the same before and after whatever is to leave nothing behind.</summary>
    protected (int Components, int Steps, int Tweens, int Sheets, int Packs, int Sources) Measure() =>
        (Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(root => root.GetAllBelow<Component>(includeInactive: true).Count)),
            Loop.Steps.Count, Loop.Tweens.Count, Loop.Sound.Sheets.Count, BindoraService.Instance.LoadedVerdoNames().Length, Loop.Assets.SourceCount);

    /// <summary>The bytes that are really held. A single collection leaves what has a finalizer, such as textures, with all that hangs on it.</summary>
    protected static long Memory()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        return GC.GetTotalMemory(forceFullCollection: true) + PixelMemory.Total;
    }

    protected void Until(Func<bool> condition) => Driver.Until(condition, static () => $"It never came true.\n{Engine.Driver.Dump()}", 60);

    protected static bool IsOpen<T>() where T : ViewService.ViewBase => ViewService.IsValid && ViewService.Instance.GetView<T>() is { IsLoaded: true };
}
