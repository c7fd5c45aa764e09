/*
 * Opens confirmation dialogs through the real view services and answers them with simulated taps,
 * keys and raw touches. Callbacks of a dialog's context add their names to the shared list calls,
 * so a test can compare both which ones ran and in what order. Open adds the recorders for closing
 * and removal, shows the view and waits until it can be answered. The driver passes time by
 * running the test's frames, and the lock of InputService shows whether a dialog is still being
 * closed.
 */
using QIR.CORVANTE;
using static Tivane.CommonConfirmView;

namespace Tivane.Tests.Ui;

/// <summary>The game's confirmation dialog, answered by taps and keys as a player would.</summary>
public sealed class ConfirmViewTests : GameTest
{
    private readonly List<string> calls = [];
    private readonly Engine.Driver driver;

    /// <summary>
    /// Registers the dialog's types and mounts the program's content before any view is opened. The
    /// driver gets Frames as its way to pass time, so its waits run the same loop as the test, and
    /// AtEnd disposes of it after the test.
    /// </summary>
    public ConfirmViewTests()
    {
        SceneTypes.Register(typeof(CommonConfirmView).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        driver = new(() => Frames());
        AtEnd(driver.Dispose);
        var services = new SceneObject("Services", Scene);
        services.Add<AssetBundleService>();
        services.Add<ViewService>();
        services.Add<ViewProvideService>();
        services.Add<InputService>();
        Frames();
    }

    private static CommonConfirmView? Dialog => ViewService.Instance.GetView<CommonConfirmView>();

    /// <summary>Cases: the kind of dialog, the button or key with which the player answers, and the expected callbacks in their order.</summary>
    public static TheoryData<string, string, string> Answers => new()
    {
        { "yes", "Yellow", "close, yes, removed" },
        { "yes", "back", "close, yes, removed" },
        { "yes-no", "Blue", "close, no, removed" },
        { "yes-no", "Yellow", "close, yes, removed" },
        { "yes-no", "back", "close, no, removed" },
        { "only yes", "back", "close, removed" },
        { "close", "Blue", "close, removed" },
        { "close", "back", "close, removed" },
        { "custom", "Red", "close, Red, removed" },
        { "custom", "back", "close, Blue, removed" },
        { "custom without action", "back", "close, removed" },
    };

    [Theory]
    [MemberData(nameof(Answers))]
    public void An_answer_to_a_dialog_takes_effect_once_and_after_the_dialog_has_closed(string dialog, string answer, string expected)
    {
        // The custom dialog has two Blue buttons, and the back key must skip the first, which has
        // no action. Where no Blue button has an action, the key must not fall back to Red, just
        // as it must not run OnYes when a yes-no dialog lacks OnNo.
        Open(dialog switch
        {
            "yes" => new YesContext { OnYes = Call("yes") },
            "yes-no" => new YesNoContext { OnYes = Call("yes"), OnNo = Call("no") },
            "only yes" => new YesNoContext { OnYes = Call("yes") },
            "custom" => Custom((ButtonColor.Yellow, true), (ButtonColor.Blue, false), (ButtonColor.Blue, true), (ButtonColor.Red, true)),
            "custom without action" => Custom((ButtonColor.Blue, false), (ButtonColor.Red, true)),
            _ => new CloseContext(),
        });
        if (answer == "back") driver.Press(KeyCode.Escape);
        else driver.Tap($"{answer}Button");
        // The answer's own callback must still be missing here, because it may run only once the
        // dialog has closed.
        Assert.Equal(["close"], calls);
        Assert.True(InputService.Instance.IsLocked);
        // A dialog that is closing ignores both keys.
        driver.Press(KeyCode.Escape);
        driver.Press(KeyCode.Enter);
        driver.ExpectNone(nameof(CommonConfirmView));
        // After the view is gone, two more frames let the remaining callbacks run and the input
        // lock end.
        Frames(2);
        Assert.Equal(expected, string.Join(", ", calls));
        Assert.False(InputService.Instance.IsLocked);
    }

    /// <summary>Cases are touches in their order: 0 is a finger on Yes, 1 a finger on No; + presses it down, - lifts it.</summary>
    [Theory]
    [InlineData("0+ 1+ 0- 1-")]
    [InlineData("0+ 1+ 1- 0-")]
    [InlineData("0+ 1+ 0- 1- 0+ 0-")]
    [InlineData("0+ 0- 0+ 0- 1+ 1-")]
    [InlineData("1+ 1- 0+ 0- 1+ 1-")]
    public void Quick_taps_with_two_fingers_give_a_dialog_only_one_answer(string touches)
    {
        // One round queues the touches without a frame between them, the other gives each touch
        // its own frame. Both rounds share calls, so it is cleared first.
        foreach (var isInOneFrame in (bool[])[true, false])
        {
            calls.Clear();
            Open(new YesNoContext { OnYes = Call("yes"), OnNo = Call("no") });
            foreach (var touch in touches.Split(' '))
            {
                // The No button comes first among the dialog's buttons, so finger 0, which belongs
                // to Yes, takes index 1. Once the dialog is gone, button is null and the remaining
                // touches are dropped.
                var button = Dialog?.Object.GetAllBelow<StandardButton>()[touch[0] == '0' ? 1 : 0].Transform;
                if (button is null) break;
                Loop.Input.Touch(touch[0] - '0', touch[1] == '+' ? TouchPhase.Down : TouchPhase.Up, Loop.Display.ToScreen(button, button.Rect.Center));
                if (!isInOneFrame) Frames();
            }
            Frames(60);
            // If none of the touches counted as an answer, Escape answers with No, so the round
            // still has to end with exactly one answer.
            if (Dialog is not null) driver.Press(KeyCode.Escape);
            driver.ExpectNone(nameof(CommonConfirmView));
            Frames(2);
            Assert.Contains(string.Join(", ", calls), (string[])["close, yes, removed", "close, no, removed"]);
            Assert.False(InputService.Instance.IsLocked);
        }
    }

    [Fact]
    public void A_dialog_shows_the_lines_and_buttons_that_its_caller_specifies()
    {
        var context = Custom((ButtonColor.White, false), (ButtonColor.White, false));
        // Only the second button gets its own width and sound, so the first one shows the
        // defaults, 200 and SeOk.
        context.ButtonContexts![1] = context.ButtonContexts[1] with { Width = 300, SeId = SeId.SeCancel };
        context.BodyTextContexts = [new() { Font = FontColor.DarkGray, TextId = "one" }, new() { Font = FontColor.Red, TextId = "two" }];
        context.isDisplayBackground = true;
        Open(context);
        var buttons = Dialog!.Object.GetAllBelow<StandardButton>();
        Assert.Equal([(200f, SeId.SeOk), (300f, SeId.SeCancel)], buttons.Select(button => (button.Transform.Size.X, button.SeId)));
        var lines = Dialog.Object.GetAllBelow<StandardText>().Where(text => text.Name == "Body");
        Assert.Equal(["one", "two"], lines.Select(line => line.TextId));
        Assert.Equal(ColorHelper.GetColor((int)FontColor.Red, 255), lines.Last().Color);
        driver.Expect("Popup/Background");
    }

    private static ButtonContext With(ButtonColor color, Action? action) => new() { Color = color, TextId = "text", OnClick = action };

    private CustomConfirmContext Custom(params (ButtonColor Color, bool HasAction)[] buttons) =>
        new() { ButtonContexts = [.. buttons.Select(button => With(button.Color, button.HasAction ? Call($"{button.Color}") : null))] };

    /// <summary>
    /// The name is added when the returned action runs, not when it is created.
    /// </summary>
    private Action Call(string name) => () => calls.Add(name);

    /// <summary>
    /// Sets OnClose and OnRemoved on the context, replacing what it held, and must do so before
    /// AddView. The half second after the view appears gives it time to open.
    /// </summary>
    private void Open(BaseContext context)
    {
        (context.OnClose, context.OnRemoved) = (Call("close"), Call("removed"));
        ViewService.Instance.AddView(context);
        driver.View(nameof(CommonConfirmView));
        driver.Wait(0.5);
    }
}
