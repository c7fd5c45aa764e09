/*
 * Follows one Image while its picture is loaded from a package over several frames. Each test
 * starts a load, looks at the image before and after the step has ended, and compares the sprite
 * through Shown, which is null while the image is disabled. Service.Unload drops the package
 * between loads without destroying the sprites already taken from it.
 */
using QIR.CORVANTE;
using Tivane.Tests.Packages;

namespace Tivane.Tests.Ui;

/// <summary>Images that load their pictures by path, from packages that have to be downloaded first.</summary>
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
    public void An_image_shows_only_the_picture_of_its_newest_path_and_nothing_while_loading()
    {
        var first = picture.Load(Red);
        Assert.False(picture.Enabled);
        // The empty path replaces the load of Red that is still running, so its late result must
        // not appear.
        picture.Load("");
        FramesUntil(() => first.HasEnded);
        Assert.Null(Shown);
        Wait(picture.Load(Red));
        Assert.Equal("red", Shown);
        Service.Unload("Tivane-Shared", unloadAllLoadedObjects: false);
        // The package was unloaded just before, so Blue can't be shown at once and the image has
        // to hide Red meanwhile.
        var second = picture.Load(Blue);
        Assert.False(picture.Enabled);
        Wait(second);
        Assert.Equal("blue", Shown);
        // A picture that is loaded already is shown at once, and loading the same picture again doesn't hide it.
        picture.Load(Red);
        Assert.Equal("red", Shown);
        Service.Unload("Tivane-Shared", unloadAllLoadedObjects: false);
        picture.Load(Red);
        Assert.True(picture.Enabled);
    }

    [Fact]
    public void An_image_with_an_unknown_path_keeps_its_own_picture_and_logs_the_nearest_path()
    {
        var own = Load<Sprite>(Blue);
        picture.Sprite = own;
        // Loads the wrong path twice, because the warning must be logged only once. The path
        // differs from Red in one letter, so Red is the nearest.
        for (var i = 0; i < 2; i++) Wait(picture.Load("Tivane/Shared/Face/rad.png"));
        Frames(5);
        Assert.Same(own, picture.Sprite);
        Assert.Equal($"There is no Sprite 'Tivane/Shared/Face/rad.png'; did you mean '{Red}'?",
            Assert.Single(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains("rad")).Text);
    }

    [Fact]
    public void Loading_a_picture_into_a_destroyed_image_does_nothing()
    {
        var load = picture.Load(Red);
        picture.Object.Destroy();
        Wait(load);
        Assert.Null(picture.Sprite);
        Assert.True(load.IsCompleted);
    }

    private void Wait(Step load) => FramesUntil(() => load.HasEnded);
}
