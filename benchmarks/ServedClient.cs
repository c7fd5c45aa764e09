using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>The client as players have it, with its packages and a sample server of its own. Its frames follow one another without a pause.</summary>
internal sealed class ServedClient : IDisposable
{
    /// <summary>Milliseconds after which a wait for the game fails.</summary>
    private const int Timeout = 120_000;

    private readonly GameWindow window;

    public ServedClient(GameWindow window, string profile)
    {
        this.window = window;
        var built = Path.Combine(AppContext.BaseDirectory, "../../..");
        Game = new(new()
        {
            Clock = TimeProvider.System,
            ProfileFolder = profile,
            BuiltInFolder = Path.Combine(built, "builtin"),
            IsPackaged = true,
        });
        SceneTypes.Register(typeof(ViewService).Assembly);
        Game.Assets.Mount(AssetPackage.Open(Path.Combine(built, "builtin", "program")));
        Game.Display.Batch = new(window.Device);
        Server = new(new() { StateFolder = profile, ContentFolder = Path.Combine(built, "content"), DownloadFolder = Path.Combine(built, "delivery") });
        _ = Server.Start();
        ClientOptions.Instance.ChooseEnvironmentUrl = _ => Server.EnvironmentUrl;
        Game.Scenes.Load("Tivane/Bootstrap.scene");
        WaitFor(nameof(TitleView));
        // Skips the first frames of the title screen, which must not count in the measurements.
        for (var i = 0; i < 60; i++) RunFrame();
    }

    public GameLoop Game { get; }

    public SampleServer.GameServer Server { get; }

    /// <summary>Runs the game until a view is open and input is unlocked.</summary>
    /// <returns>The main thread's work for each frame, in milliseconds.</returns>
    public List<double> WaitFor(string view) =>
        Until(() => ViewService.IsValid && !InputService.Instance.IsLocked
            && Array.Exists(ViewService.Instance.GetViews<ViewService.ViewBase>(), open => open.IsLoaded && open.GetType().Name == view),
            $"{view} does not open.");

    /// <summary>Runs the game until the condition is true, and returns the main thread's work for each frame, in milliseconds.</summary>
    public List<double> Until(Func<bool> condition, string failure = "The game does not get on.")
    {
        var (times, end) = (new List<double>(), Environment.TickCount64 + Timeout);
        while (!condition())
        {
            times.Add(RunFrame());
            if (Environment.TickCount64 > end) throw new TimeoutException(failure);
        }
        return times;
    }

    /// <returns>The main thread's work for this frame, in milliseconds.</returns>
    public double RunFrame() => ThreadClock.RunFrame(Game, window);

    public void Dispose()
    {
        Game.Dispose();
        Server.Dispose();
    }
}
