using QIR.CORVANTE;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests;

/// <summary>A test that plays the whole game through a driver: on a new profile, with the built content and a sample server of its own.</summary>
public abstract class PlayedGame : GameTest
{
    /// <param name="isAtBeginning">Whether the player still has to complete the tutorial. Most tests start after its first part.</param>
    /// <param name="version">Version of the game. The server only has content for the present one.</param>
    protected PlayedGame(bool isAtBeginning = false, string? version = null) : base(change: options => options with
    {
        IsPackaged = true,
        BuiltInFolder = ProgramFolders.BuiltIn,
        Version = version ?? options.Version,
    })
    {
        SceneTypes.Register(typeof(BootstrapKernel).Assembly);
        Server = new(new()
        {
            Clock = Clock,
            IsClockManual = true,
            Random = new(0),
            StateFolder = Path.Combine(Loop.Storage.Folder, "server"),
            ContentFolder = ProgramFolders.Content,
            DownloadFolder = ProgramFolders.Delivery,
        });
        AtEnd(Server.Dispose);
        KnownContent.Use(Server.Master);
        _ = Server.Start();
        if (!isAtBeginning) Server.Switches.Set("player newcomer");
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

    /// <summary>Goes from the title to the download screen, as a new player.</summary>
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

    /// <summary>Starts a live from the screen of the chosen song, with the first supporter and the unit that is selected.</summary>
    protected void StartLive()
    {
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        Driver.Tap("Bottom/Start");
        // Waits only until the stage is open. Driver.View would also wait for something to touch, but there is nothing before the song starts.
        Until(static () => IsOpen<LiveView>());
    }

    /// <summary>Sends a request to the game server as the client does, and returns the reply.</summary>
    protected T CallServer<T>(string path, T request) where T : BaseStruct
    {
        T? answer = null;
        APIService.Instance.Send(path, request, reply => answer = reply);
        Until(() => answer is not null);
        return answer!;
    }

    /// <summary>Waits until the download has finished and the download screen shows its start button.</summary>
    protected void WaitForDownload() =>
        Until(static () => ViewService.Instance.GetView<DownloadView>()!.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Start"));

    private Engine.Driver Start()
    {
        ClientOptions.Instance.ChooseEnvironmentUrl = _ => Server.EnvironmentUrl;
        Loop.Assets.Mount(AssetPackage.Open(ProgramFolders.ProgramAssets));
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        return new(() => Frames()) { ViewOpener = ViewByName.TryOpen, IsBusy = static () => !ViewByName.IsReady, PlayToHome = FirstSteps.GoHome };
    }

    /// <summary>Restarts the game within the same program, as it does itself when there is new content.</summary>
    protected void Restart() => Restart(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap());

    protected void Restart(Action start)
    {
        var old = Bootstrap.Instance;
        start();
        FramesUntil(() => old.IsDestroyed && Bootstrap.IsValid);
    }

    /// <summary>
    /// Waits until an error forces the player to restart, or until the notice about a silent server offers it. Then ends the simulated failures of the
    /// server, and restarts the game up to the home screen.
    /// </summary>
    protected void RestartAfterError()
    {
        Until(static () => ScreenFinder.Find("\"Start Again\"").Count > 0);
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
    }

    /// <summary>
    /// Returns the paths of the requests that the server has received since the last call, without the versions in file names. If a start of the path
    /// is given, returns only matching paths, without that start. Downloads may come at any time, so a test that counts calls passes "/api/".
    /// </summary>
    protected string[] TakeRequests(string below = "")
    {
        string[] paths =
            [.. Server.Requests.All.Where(request => request.Path.StartsWith(below)).Select(request => request.Path[below.Length..].Split('_')[0])];
        Server.Requests.Clear();
        return paths;
    }

    /// <summary>The numbers of components, running steps and so on that exist in the game.</summary>
    protected sealed record Resources(int Components, int Steps, int Tweens, int Sheets, int Packs, int Sources);

    /// <summary>
    /// Counts what exists and runs in the game. Tests compare the numbers before and after something that must not leave anything behind.
    /// </summary>
    protected Resources CountResources() =>
        new(Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(root => root.GetAllBelow<Component>(includeInactive: true).Count)),
            Loop.Steps.Count, Loop.Tweens.Count, Loop.Sound.Sheets.Count, BindoraService.Instance.LoadedVerdoNames().Length, Loop.Assets.SourceCount);

    /// <summary>
    /// Returns the bytes in use, including pixels outside of the managed memory. Collects several times, because objects with a finalizer, such as
    /// textures, and all that they reference are only freed by a later collection.
    /// </summary>
    protected static long Memory()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        return GC.GetTotalMemory(forceFullCollection: true) + PixelMemory.Total;
    }

    protected void Until(Func<bool> condition) => Driver.Until(condition, static () => $"The condition never became true.\n{Engine.Driver.Dump()}", 60);

    protected static bool IsOpen<T>() where T : ViewService.ViewBase => ViewService.IsValid && ViewService.Instance.GetView<T>() is { IsLoaded: true };
}
