namespace Tivane.Engine;

/// <summary>
/// The running game. <see cref="RunFrame"/> defines the order of everything that happens in a frame; the whole game relies on this order.
/// </summary>
public sealed class GameLoop : IDisposable
{
    public GameLoop(GameOptions options)
    {
        Game.Begin(this);
        Options = options;
        Time = new(options.Clock);
        Random = options.Clock is ManualClock ? new Random(options.RandomSeed) : new Random();
        Assets = new() { UnpacksLate = options.Clock is ManualClock };
        Storage = new(options.ProfileFolder);
        Preferences = new(Storage);
        Sound = new(Time, options.HasSound);
        PackageCache = new(Path.Combine(Storage.CacheFolder, "packages"));
    }

    public GameOptions Options { get; }
    public Time Time { get; }
    public Random Random { get; }
    public Storage Storage { get; }
    public Preferences Preferences { get; }
    public PackageCache PackageCache { get; }
    public Device Device { get; } = new();
    public Log Log { get; } = new();
    public Jobs Jobs { get; } = new();
    public Assets Assets { get; }
    public Scenes Scenes { get; } = new();
    public Steps Steps { get; } = new();
    public Tweens Tweens { get; } = new();
    public GameScreen Screen { get; } = new();
    public Display Display { get; } = new();
    public Input Input { get; } = new();
    public Layout Layout { get; } = new();
    public Sound Sound { get; }

    /// <summary>
    /// Raised when the game ends, after its scenes were closed. Static values that belong to the game are reset here, because another game may follow in
    /// the same process.
    /// </summary>
    public event Action? Ended;

    internal Components Components { get; } = new();
    internal UpdateList<Animator> Animators { get; } = new(static animator => animator.Move());

    /// <summary>Whether <see cref="Quit"/> was called. The program then closes the game after one more frame.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Asks the program to close the game. It does so after one more frame.</summary>
    public void Quit() => IsQuitting = true;

    public void RunFrame()
    {
        Time.NextFrame();
        Sound.Update();
        Input.Dispatch();
        Log.DeliverWaiting();
        Jobs.Deliver();
        Scenes.OpenLoaded();
        Components.StartNew();
        while (Time.TakeFixedStep())
        {
            Components.FixedUpdate();
            Steps.Resume(StepPhase.FixedStep);
        }
        Components.Update();
        Steps.Resume(StepPhase.Frame);
        Animators.Run();
        Tweens.Update();
        Components.LateUpdate();
        Display.FitCanvases();
        Layout.Run();
        Display.Draw();
        Steps.Resume(StepPhase.EndOfFrame);
        Components.Finish();
        Scenes.ReportUnloaded();
    }

    public void Dispose()
    {
        Scenes.CloseAll();
        Ended?.Invoke();
        Sound.Dispose();
        Assets.Dispose();
        Game.End();
    }
}
