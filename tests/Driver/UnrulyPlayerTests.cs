/*
 * Feeds random input to one gallery page after another, and checks that the page can still be left
 * and that nothing piles up. The constructor prepares the assets and a driver that advances the
 * game through Frames. For each page the test runs 300 rounds of DoAnything, restores a known
 * screen, returns to the cover and compares Measure with its value from the start. Game state
 * carries over from page to page, so the order of the pages matters.
 */
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane.Tests.Driver;

/// <summary>Sends random touches, keys and texts to the pages of the gallery, the view that shows all controls.</summary>
public sealed class UnrulyPlayerTests : GameTest
{
    private static readonly string[] pages = ["Controls", "Texts", "Stage", "Figures", "Lists", "Pictures", "Motion"];
    /// <summary>
    /// These strain the text code: an unclosed tag, an emoji joined from several, right-to-left
    /// letters, half a surrogate pair, control characters, an accent without a letter, and a very
    /// long word.
    /// </summary>
    private static readonly string[] texts = ["a", "<size=900>", "👩‍👩‍👧‍👦", "مرحبا", "\ud83d", "\0\n", "\u0301", new('W', 900)];
    private static readonly KeyCode[] keys = Enum.GetValues<KeyCode>();

    /// <summary>
    /// The fixed seed repeats the same sequence of numbers in each run. Adding or removing a call
    /// to it changes all input that follows.
    /// </summary>
    private readonly Random random = new(10);
    private readonly Engine.Driver driver;

    public UnrulyPlayerTests()
    {
        SceneTypes.Register(typeof(TivaneViewBase).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        driver = new(() => Frames());
        AtEnd(driver.Dispose);
    }

    [Fact]
    public void After_random_input_every_gallery_page_still_opens_and_leaves_no_objects_behind()
    {
        Loop.Scenes.Load("Tivane/View/Debug/GalleryView.scene", SceneMode.Replace);
        driver.View("GalleryView");
        new SceneObject("Services", Loop.Scenes.Create("Services")).Add<AssetBundleService>();
        // Measured after the service is added, so that its component is part of both sides of the
        // comparison.
        var before = Measure();
        foreach (var page in pages)
        {
            driver.Tap($"Row/{page}");
            for (var i = 0; i < 300; i++)
            {
                for (var events = random.Next(4); events > 0; events--) DoAnything();
                // About one frame in sixty lasts 0 to 19 whole seconds instead of a sixtieth, as
                // after a long pause.
                Frames(seconds: random.Next(60) == 0 ? random.Next(20) : 1 / 60.0);
            }
            // Fingers may still be down and the screen may have any size. Both must be reset
            // first, because the taps below rely on released input and on positions such as
            // "2,700".
            Loop.Input.CancelAll();
            Loop.Screen.Resize(1280, 720);
            driver.Wait(1);
            // Tapping an empty place closes an open drop-down list. An open pop-up is closed by its button.
            driver.Tap("2,700");
            if (Page.Find("MotionPage/Popup") is { IsActive: true }) driver.Tap("Yum");
            driver.Tap("Row/Cover");
            driver.Wait(1);
            Assert.Equal(before, Measure());
        }
    }

    /// <summary>
    /// Looked up anew at each use, so no reference to a replaced page is kept.
    /// </summary>
    private static SceneObject Page => Game.Scenes.Find("GalleryView")!.Roots[0].Find("Page")!;

    private void DoAnything()
    {
        var (finger, place) = (random.Next(-1, 3), AnyPlace());
        switch (random.Next(9))
        {
            case 0 or 1:
                Loop.Input.Touch(finger, TouchPhase.Down, place);
                Loop.Input.Touch(finger, TouchPhase.Up, place);
                break;
            case 2 or 3 or 4:
                // The phase ignores what the finger did before, so it may be lifted without ever
                // having touched.
                Loop.Input.Touch(finger, (TouchPhase)random.Next(4), place);
                break;
            case 5:
                Loop.Input.Wheel(place, new(random.Next(-3, 4), random.Next(-3, 4)));
                break;
            case 6:
                Loop.Input.KeyDown(new(keys[random.Next(keys.Length)], random.Next(2) == 0, random.Next(2) == 0));
                break;
            case 7:
                var text = texts[random.Next(texts.Length)];
                if (random.Next(2) == 0) Loop.Input.Text(text);
                else Loop.Input.Composition(text, random.Next(9));
                break;
            // Only one in eight of these draws resizes the screen; in the others nothing happens.
            case 8 when random.Next(8) == 0:
                Loop.Screen.Resize(random.Next(1, 2000), random.Next(1, 2000));
                break;
        }
    }

    /// <summary>Returns a random position on the screen, mostly on a control of the page.</summary>
    private Vector2 AnyPlace()
    {
        var controls = Page.GetAllBelow<Selectable>();
        // One place in five ignores the controls and may lie outside the screen, as does each
        // place when the page has no controls.
        if (controls.Count == 0 || random.Next(5) == 0) return new(random.Next(-100, 1400), random.Next(140, 1000));
        var control = controls[random.Next(controls.Count)].Transform;
        // One random fraction scales both width and height, so the places lie on the diagonal of
        // the control: 0.5 gives its centre.
        return Loop.Display.ToScreen(control, control.Rect.Min + control.Rect.Size * random.NextSingle());
    }

    private object Measure() => new
    {
        Components = Loop.Scenes.Open.Sum(scene => scene.Roots.Sum(root => root.GetAllBelow<Component>(includeInactive: true).Count)),
        Steps = Loop.Steps.Count, Tweens = Loop.Tweens.Count,
    };
}
