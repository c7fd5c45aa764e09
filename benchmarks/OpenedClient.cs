using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>The client at one of its sample screens, without a player or a server. Its frames follow one another without a pause.</summary>
internal sealed class OpenedClient : IDisposable
{
    private readonly GameLoop game;
    private readonly GameWindow window;

    public OpenedClient(GameWindow window, string profile)
    {
        this.window = window;
        game = new(new() { Clock = TimeProvider.System, ProfileFolder = profile });
        SceneTypes.Register(typeof(ViewService).Assembly);
        game.Assets.Mount(new FolderSource(Path.Combine(AppContext.BaseDirectory, "../../../content")));
        game.Display.Batch = new(window.Device);
        ClientOptions.Instance.OpenInstead = static () => ViewByName.Open(nameof(GreenRoomView));
        game.Scenes.Load("Tivane/Bootstrap.scene");
        while (game.Scenes.Get<BootstrapKernel>() is not { IsSetuped: true } || InputService.Instance.IsLocked) RunFrame();
    }

    /// <returns>The main thread's work for this frame, in milliseconds.</returns>
    public double RunFrame() => ThreadClock.RunFrame(game, window);

    public void Dispose() => game.Dispose();
}
