using QIR.CORVANTE;
using Tivane.Tests.Packages;

namespace Tivane.Tests.Ui;

/// <summary>Pictures shown by their paths, out of packages that have to be fetched first.</summary>
public sealed class PictureLoadingTests : PackageTest
{
    private const string Red = "Tivane/Shared/Face/red.png", Blue = "Tivane/Shared/Face/blue.png";

    private readonly Image picture;

    public PictureLoadingTests()
    {
        Start();
        picture = new SceneObject("Picture", Scene).Add<Image>();
    }

    private string? Shown => !picture.Enabled ? null : picture.Sprite == Load<Sprite>(Red) ? "red" : picture.Sprite == Load<Sprite>(Blue) ? "blue" : "other";

    [Fact]
    public void The_newest_path_counts_and_no_old_picture_is_seen_meanwhile()
    {
        var first = picture.Load(Red);
        Assert.False(picture.Enabled);
        picture.Load("");
        FramesUntil(() => first.HasEnded);
        Assert.Null(Shown);
        Wait(picture.Load(Red));
        Assert.Equal("red", Shown);
        Service.Unload("Tivane-Shared", unloadAllLoadedObjects: false);
        var second = picture.Load(Blue);
        Assert.False(picture.Enabled);
        Wait(second);
        Assert.Equal("blue", Shown);
        // What is loaded already changes at once, and the same picture stays.
        picture.Load(Red);
        Assert.Equal("red", Shown);
        Service.Unload("Tivane-Shared", unloadAllLoadedObjects: false);
        picture.Load(Red);
        Assert.True(picture.Enabled);
    }

    [Fact]
    public void Without_such_a_picture_the_scene_s_own_is_shown_and_the_log_names_the_nearest()
    {
        var own = Load<Sprite>(Blue);
        picture.Sprite = own;
        for (var i = 0; i < 2; i++) Wait(picture.Load("Tivane/Shared/Face/rad.png"));
        Frames(5);
        Assert.Same(own, picture.Sprite);
        Assert.Equal($"There is no Sprite 'Tivane/Shared/Face/rad.png'; did you mean '{Red}'?",
            Assert.Single(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains("rad")).Text);
    }

    [Fact]
    public void A_picture_that_has_gone_is_left_alone()
    {
        var load = picture.Load(Red);
        picture.Object.Destroy();
        Wait(load);
        Assert.Null(picture.Sprite);
        Assert.True(load.IsCompleted);
    }

    private void Wait(Step load) => FramesUntil(() => load.HasEnded);
}
