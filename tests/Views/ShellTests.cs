using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>The game's own start-up scene and views, with everything that accompanies them.</summary>
public sealed class ShellTests : GameTest
{
    private readonly GameWindow window;

    public ShellTests()
    {
        window = new("Test", 64, 36, isUnseen: true);
        AtEnd(window.Dispose);
        SceneTypes.Register(typeof(ViewService).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        Loop.Screen.Resize(64, 36);
        Loop.Display.Batch = new(window.Device);
        BootstrapKernel.OpenInstead = static () => ViewByName.Open(nameof(GreenRoomView));
        AtEnd(static () => BootstrapKernel.OpenInstead = null);
    }

    [Fact]
    public void Two_hundred_changes_leave_everything_as_it_was()
    {
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        Until(() => ViewService.IsValid && ViewService.Instance.GetView<GreenRoomView>() is { IsLoaded: true });
        ChangeTwice();
        var before = Measure();
        for (var i = 0; i < 100; i++) ChangeTwice();
        Assert.Equal(before, Measure());
    }

    /// <summary>To another place and back, with a pop-up and a focus screen open that the changes must close.</summary>
    private void ChangeTwice()
    {
        Open(new PostcardView.Context());
        Change(new SeasideView.Context());
        Open(new PlanView.Context());
        Change(new GreenRoomView.Context());
    }

    private void Open(ViewContext view)
    {
        var opening = ViewService.Instance.AddView(view);
        Until(() => opening.HasEnded);
    }

    private void Change(ViewContext view)
    {
        var change = ViewService.Instance.ChangeView(view.GetViewPath(), view);
        Until(() => change.HasEnded);
        // What the old views have left in the air comes to its end.
        Frames(2, 0.8);
    }

    private void Until(Func<bool> condition)
    {
        for (var i = 0; i < 400 && !condition(); i++) Frames(seconds: 0.12);
        Assert.True(condition());
    }

    private (int Views, int Scenes, int Components, int Steps, int Tweens, int Textures, bool IsLocked) Measure() => (
        ViewService.Instance.GetViews<ViewService.ViewBase>().Length, Loop.Scenes.Open.Count,
        Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(root => root.GetAllBelow<Component>(includeInactive: true).Count)),
        Loop.Steps.Count, Loop.Tweens.Count, window.Device.TextureCount, InputService.Instance.IsLocked);
}
