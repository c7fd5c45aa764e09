using System.Reflection;
using SDL;
using Tivane.SampleServer;

namespace Tivane.Desktop;

/// <summary>Creates the game and its window, and runs the game frame by frame.</summary>
public sealed class MainLoop : IDisposable
{
    private const string FirstScene = "Tivane/Bootstrap.scene";

    private readonly LaunchOptions options;
    private readonly GameLoop game;
    private readonly GameWindow window;
    private readonly WindowEvents events;
    private readonly FramePacer pacer = new();
    private readonly CancellationToken end;
    private readonly StartTiming? timing;
    private readonly SceneLoad firstScene;
    private GameServer? server;
    private bool isClosing;

    /// <param name="profile">The player's folder. No other running game may use it.</param>
    /// <param name="end">Closes the game when it is cancelled.</param>
    public MainLoop(LaunchOptions options, string profile, CancellationToken end)
    {
        (this.options, this.end) = (options, end);
        if (options.TellsTiming) timing = new();
        game = new(new()
        {
            Clock = options.IsFast ? new ManualClock() : TimeProvider.System,
            HasSound = !options.IsHeadless,
            ProfileFolder = profile,
            BuiltInFolder = ProgramFolders.BuiltIn,
            IsPackaged = options.IsPackaged,
            BuildVersion = Assembly.GetExecutingAssembly().GetName().Version!,
        });
        SceneTypes.Register(typeof(PlatformHelper).Assembly);
        ClientOptions.Instance.Platform = options.Platform;
        // WebGl stands for the version in a browser, which runs on a PC; the other platforms are phones.
        game.Device.IsPhone = options.Platform != PlatformType.WebGl;
        game.Assets.Mount(options.IsPackaged ? AssetPackage.Open(ProgramFolders.ProgramAssets) : new FolderSource(ProgramFolders.Content));
        // The first scene loads on a background thread while the window is being created, which takes about as long.
        firstScene = game.Scenes.Load(FirstScene, SceneMode.Replace);
        ClientOptions.Instance.AdaptConfig = config =>
            (config.IsDevelopment, config.UseEnvironmentSelect, config.IsOutputDebugLog) = (options.IsDevelopment, options.IsDevelopment,
                options.IsDevelopment || options.EndsByItself);
        ClientOptions.Instance.ChooseEnvironmentUrl = configured =>
            options.Environment ?? (configured.Length > 0 ? configured : OwnServer().EnvironmentUrl);
        window = new("Tivane", options.Width, options.Height, options.IsHeadless) { WaitsForScreen = !options.IsFast, TestMargins = options.Margins };
        if (options.IsFullScreen) window.IsFullScreen = true;
        events = new(window);
        game.Display.Batch = new(window.Device);
        game.Display.IsSeen = !options.IsHeadless || !options.IsFast;
        (game.Device.Graphics, game.Device.GraphicsMemory) = (window.Device.Name, window.Device.Memory);
        if (options.IsPlayed) game.Device.OpenPage = static page => SDL3.SDL_OpenURL(page.AbsoluteUri);
        if (options.CameraPicture is { } picture) game.Device.Cameras = new PictureCameras(picture);
        else if (options.IsPlayed) game.Device.Cameras = new SystemCameras();
        if (options.PictureFolder is { } pictures) game.Device.Pictures = new FolderPictures(pictures);
        game.Input.Clipboard = options.IsHeadless ? game.Input.Clipboard : new SystemClipboard();
        window.ReportSize();
    }

    /// <summary>Runs the game until the player closes it, or until the run or screenshot of the options is finished.</summary>
    /// <exception cref="DriverException">A command of the run or the screenshot has failed.</exception>
    public void Run()
    {
        if (options.View is { } view)
        {
            CheckView(view);
            // With a run or a screenshot, the driver opens the view itself, so that it notices errors.
            ClientOptions.Instance.OpenInstead = options.EndsByItself ? static () => { } : () => ViewByName.Open(view);
        }
        // Without a window, nobody would see the game's own message that the port is in use.
        if (options is { IsHeadless: true, Port: not 0, Environment: null }) OwnServer();
        if (options.Player is { } player) SetServer($"player {player}");
        if (options.EndsByItself) Play();
        else
            while (!isClosing) RunFrame();
    }

    public void Dispose()
    {
        game.Dispose();
        window.Dispose();
        server?.Dispose();
    }

    private void Play()
    {
        using var driver = new Driver(() =>
        {
            if (isClosing) throw new DriverException("The run was interrupted.");
            RunFrame();
            if (firstScene is { IsDone: true, Scene: null }) throw new DriverException($"'{firstScene.Path}' could not be opened.");
        })
        { ViewOpener = ViewByName.TryOpen, IsBusy = static () => !ViewByName.IsReady, PlayToHome = FirstSteps.GoHome, SetServer = SetServer };
        try
        {
            if (options.View is { } view) driver.Open(view);
            if (options.Run is { } run) RunFile.Play(driver, run);
            // The game may have continued normally despite an error in the server, so the server's errors are checked separately.
            if (server?.Failures.All is { Length: > 0 } failures) throw new DriverException($"The server has failed: {string.Join("; ", failures)}");
            if (options.Shot is not { } file) return;
            if (options.View is null) driver.Until(() => game.Scenes.Open.Count > 1, static () => "The game's start-up does not end.");
            var opened = options.View is { } name ? new WantedView(name) : null;
            // Waits until the opening animation of the view has ended.
            driver.Wait(opened?.SecondsToShow ?? 1);
            if (opened is not null) driver.View(opened.Name, timeout: 0);
            Console.WriteLine($"The screenshot is in {driver.Shot(Path.GetFullPath(file))}");
            driver.ExpectNoError();
        }
        catch (DriverException) when (!isClosing)
        {
            var picture = driver.Shot(options.Run is { } run ? $"failure-{Path.GetFileNameWithoutExtension(run)}" : "failure");
            Console.Error.WriteLine($"Screenshot of the failure: {picture}");
            throw;
        }
    }

    /// <summary>Creates the sample server on first use. Creating it earlier would delay the game's first frame.</summary>
    private GameServer OwnServer()
    {
        if (server is not null) return server;
        server = LocalServer.Create(game.Options.Clock, game.Options.ProfileFolder, options);
        server.Start();
        return server;
    }

    private void SetServer(string line)
    {
        if (options.Environment is not null) throw new DriverException("This game plays on the server given by --environment. Set the switches there.");
        try
        {
            OwnServer().Switches.Set(line);
        }
        catch (FormatException exception)
        {
            throw new DriverException(exception.Message);
        }
    }

    private void RunFrame()
    {
        if (game.Options.Clock is ManualClock clock) clock.Advance(1 / 60.0);
        else pacer.Wait();
        events.Pump();
        isClosing |= events.IsClosing || game.IsQuitting || end.IsCancellationRequested;
        game.RunFrame();
        window.Present();
        timing?.Follow();
    }

    private static void CheckView(string view)
    {
        try
        {
            _ = new WantedView(view);
        }
        catch (FormatException exception)
        {
            throw new OptionException(exception.Message);
        }
    }
}
