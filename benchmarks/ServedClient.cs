using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>The client as players have it, with its packages and a sample server of its own. Its frames follow each other without a pause.</summary>
internal sealed class ServedClient : IDisposable
{
    /// <summary>In milliseconds.</summary>
    private const int Patience = 120_000;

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
            Version = typeof(ServedClient).Assembly.GetName().Version!.ToString(3),
        });
        SceneTypes.Register(typeof(ViewService).Assembly);
        Game.Assets.Mount(AssetPackage.Open(Path.Combine(built, "builtin", "program")));
        Game.Display.Batch = new(window.Device);
        Server = new(new() { StateFolder = profile, ContentFolder = Path.Combine(built, "content"), DownloadFolder = Path.Combine(built, "delivery") });
        _ = Server.Start();
        BootstrapKernel.ChooseEnvironmentUrl = _ => Server.EnvironmentUrl;
        Game.Scenes.Load("Tivane/Bootstrap.scene");
        WaitFor(nameof(TitleView));
        // The title's own first frames are no part of what is measured here.
        for (var i = 0; i < 60; i++) RunFrame();
    }

    public GameLoop Game { get; }

    public SampleServer.GameServer Server { get; }

    /// <summary>Lets the game run until a view is open and takes touches.</summary>
    /// <returns>What each frame took, in milliseconds.</returns>
    public List<double> WaitFor(string view) =>
        Until(() => ViewService.IsValid && !InputService.Instance.IsLocked
            && Array.Exists(ViewService.Instance.GetViews<ViewService.ViewBase>(), open => open.IsLoaded && open.GetType().Name == view),
            $"{view} does not open.");

    /// <summary>The same for anything else that is to come true.</summary>
    public List<double> Until(Func<bool> condition, string failure = "The game does not get on.")
    {
        var (times, end) = (new List<double>(), Environment.TickCount64 + Patience);
        while (!condition())
        {
            times.Add(RunFrame());
            if (Environment.TickCount64 > end) throw new TimeoutException(failure);
        }
        return times;
    }

    /// <returns>What the main thread has worked for it, in milliseconds.</returns>
    public double RunFrame()
    {
        var start = ThreadClock.Now;
        Game.RunFrame();
        var time = ThreadClock.Now - start;
        window.Present();
        return time;
    }

    public void Dispose()
    {
        Game.Dispose();
        Server.Dispose();
    }
}
