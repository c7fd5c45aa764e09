/*
 * Tests the driver that plays a game by commands, on a small screen with the buttons Yes and No.
 * Each button writes its name into a shared list when clicked, so a test can compare which taps
 * arrived and in which order. Commands reach the driver either as the text of a run, which Play
 * writes to a file for RunFile, or by direct calls. The driver moves the game on through the
 * callback it is given, and elapsed time is read from the game's loop.
 */
namespace Tivane.Tests.Driver;

public sealed class DriverTests : GameTest
{
    private readonly Engine.Driver driver;
    private readonly SceneObject screen;
    /// <summary>
    /// Names of the clicked buttons in order, not their captions: a tap on "Leave" adds No.
    /// </summary>
    private readonly List<string> heard = [];

    public DriverTests()
    {
        // A short timeout keeps commands that can't succeed from waiting long.
        driver = new(() => Frames()) { Timeout = 0.5 };
        screen = new("Screen", Scene);
        screen.Add<Canvas>();
        screen.Transform.Size = new(1280, 720);
        // Positions count from the middle of the screen, so Yes is centred at 640 - 200 = 440 and
        // 360, the point that a run taps by its coordinates.
        AddButton("Yes", "Start", -200);
        AddButton("No", "Leave", 200);
    }

    [Fact]
    public void A_run_can_tap_hold_press_keys_and_check_texts()
    {
        Play("""
            # A remark, and an empty line

            view Test
            tap Yes
            tap "Leave"   # by its text
            hold Screen/Yes 0.4
            tap 440,360
            press Escape
            expect Yes text "Start"
            expect no Maybe
            expect no error
            """);
        // The second Yes comes from the hold and the third from the coordinates. The key adds
        // nothing.
        Assert.Equal(["Yes", "No", "Yes", "Yes"], heard);
        // The hold alone takes 0.4, which leaves at most 0.5 for all other commands.
        Assert.InRange(Loop.Time.RealNow, 0.4, 0.9);
    }

    [Theory]
    [InlineData("tap Yess", "did you mean 'Yes'?")]
    [InlineData("tap \"Strat\"", "did you mean 'Start'?")]
    [InlineData("tap Hidden", "Cover")]
    [InlineData("view Tset", "did you mean 'Test'?")]
    [InlineData("expect Yes text \"Stop\"", "\"Start\"")]
    [InlineData("expect no Yes", "still there")]
    [InlineData("press Escap", "did you mean 'Escape'?")]
    [InlineData("wait long", "'long'")]
    [InlineData("wait -1", "'-1'")]
    [InlineData("tap", "tap OBJECT")]
    [InlineData("tap \"Start", "closing quotation mark")]
    [InlineData("tap 2000,10", "outside of the screen")]
    [InlineData("shot /", "'/' is a folder")]
    [InlineData("tap Screen/Label", "as in 'Screen/Yes/Label'")]
    [InlineData("tap Elsewhere", "'Elsewhere'. Open are: Test.")]
    [InlineData("sever slow", "There are: after, view")]
    public void A_failed_command_of_a_run_is_reported_with_its_line_and_a_hint(string command, string found)
    {
        AddButton("Hidden", "Hidden", 500);
        // Created after the button Hidden and larger than it, at the same position, so it takes
        // the tap. The error has to name it.
        var cover = new SceneObject("Cover", screen);
        cover.Add<Image>();
        cover.Transform.Position = new(500, 0, 0);
        cover.Transform.Size = new(300, 300);
        var message = Assert.Throws<DriverException>(() => Play($"view Test\n{command}")).Message;
        Assert.Contains($"(2): {command}", message);
        Assert.Contains(found, message);
    }

    /// <summary>The driver waits only as long as something on the screen is still changing. Otherwise a tap without effect fails at once.</summary>
    [Fact]
    public void A_tap_on_a_disabled_button_fails_with_the_reason()
    {
        // Far longer than the 2 seconds allowed below, so the test fails if the driver waits for
        // its timeout.
        driver.Timeout = 30;
        var button = screen.GetBelow<Button>()!;
        button.Interactable = false;
        Assert.Contains("Button Screen/Yes is switched off", Assert.Throws<DriverException>(() => driver.Tap("\"Start\"")).Message);
        Assert.InRange(Loop.Time.RealNow, 0, 2);
        // Unlike a tap, resting a finger on a disabled button is no error.
        driver.Rest("Yes");
        driver.Lift();
        Assert.Empty(heard);

        var begin = Loop.Time.RealNow;
        // The screen counts as busy for 5 seconds, but the button is enabled only after 5.5. The
        // tap must outlast the busy time and also the short gap after it.
        driver.IsBusy = () => Loop.Time.RealNow < begin + 5;
        // A second driver is needed because enabling the button has to happen in the callback that
        // moves the frames on, while Tap is waiting.
        var opening = new Engine.Driver(() =>
        {
            Frames();
            button.Interactable = Loop.Time.RealNow > begin + 5.5;
        })
        { IsBusy = driver.IsBusy };
        opening.Tap("Yes");
        Assert.Equal(["Yes"], heard);
        opening.Dispose();
    }

    [Fact]
    public void An_error_in_the_log_makes_a_run_fail()
    {
        // Logged outside of any command, the error must still be found by the check, with its text
        // in the message.
        Loop.Log.Error("broken on purpose");
        Assert.Contains("broken on purpose", Assert.Throws<DriverException>(driver.ExpectNoError).Message);
        TakeFailure();
    }

    [Fact]
    public void A_run_can_name_another_run_that_is_played_before()
    {
        string PathOf(string name) => Path.Combine(Loop.Storage.Folder, name + ".run");
        // The name after "after" may come with or without its extension, and a remark may stand
        // before or behind it. The last run names itself, which must end in an error instead of an
        // endless search.
        foreach (var (name, text) in new[] { ("first", "wait 1"), ("second", "# A remark\nafter first"), ("third", "after second.run # and so on"),
            ("loop", "after loop") }) File.WriteAllText(PathOf(name), text);
        // The earliest run comes first and the requested one last, which is the order for playing
        // them.
        Assert.Equal([PathOf("first"), PathOf("second"), PathOf("third")], RunFile.WithPrecedingRuns(PathOf("third")));
        Assert.Contains("before itself", Assert.Throws<DriverException>(() => RunFile.WithPrecedingRuns(PathOf("loop"))).Message);
    }

    private void Play(string run)
    {
        // RunFile takes a path, so the text goes through a real file, which each call overwrites.
        var path = Path.Combine(Loop.Storage.Folder, "test.run");
        File.WriteAllText(path, run);
        RunFile.Play(driver, path);
    }

    private void AddButton(string name, string text, float x)
    {
        var button = new SceneObject(name, screen);
        button.Transform.Position = new(x, 0, 0);
        button.Transform.Size = new(160, 60);
        button.Add<Image>();
        button.Add<Button>().OnClick.Add(() => heard.Add(name));
        // The caption sits on a child object, which makes its path Screen/Yes/Label, the one that
        // the hint for Screen/Label suggests.
        new SceneObject("Label", button).Add<Caption>().Text = text;
    }

    /// <summary>
    /// Offers its text through IShowsText alone, which is enough for the driver to find a button by
    /// its caption.
    /// </summary>
    private sealed class Caption : Component, IShowsText
    {
        public string Text { get; set; } = "";
    }
}
