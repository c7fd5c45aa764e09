using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>Changes views in the game's real start-up scene, with all its services, and checks that nothing is left behind.</summary>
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
        ClientOptions.Instance.OpenInstead = static () => ViewByName.Open(nameof(GreenRoomView));
    }

    [Fact]
    public void Two_hundred_changes_of_views_leave_no_objects_steps_or_textures_behind()
    {
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        Until(() => ViewService.IsValid && ViewService.Instance.GetView<GreenRoomView>() is { IsLoaded: true });
        ChangeTwice();
        var before = Measure();
        for (var i = 0; i < 100; i++) ChangeTwice();
        Assert.Equal(before, Measure());
    }

    /// <summary>Changes to another view and back. Each change has to close a view that is open over the old one, such as a pop-up.</summary>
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
        // Lets the last steps and animations of the old views end.
        Frames(2, 0.8);
    }

    private void Until(Func<bool> condition)
    {
        for (var i = 0; i < 400 && !condition(); i++) Frames(seconds: 0.12);
        Assert.True(condition());
    }

    private object Measure()
    {
        // Textures that are no longer used are deleted in the first frame after a garbage collection.
        var release = Loop.Assets.ReleaseUnused();
        Until(() => release.IsDone);
        GC.WaitForPendingFinalizers();
        Frames();
        return new
        {
            Views = ViewService.Instance.GetViews<ViewService.ViewBase>().Length, Scenes = Loop.Scenes.Open.Count,
            Components = Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(root => root.GetAllBelow<Component>(includeInactive: true).Count)),
            Steps = Loop.Steps.Count, Tweens = Loop.Tweens.Count, window.Device.TextureCount, InputService.Instance.IsLocked,
        };
    }
}
