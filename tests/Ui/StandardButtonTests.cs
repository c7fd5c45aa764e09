/*
 * Tests how a button turns touches into clicks and long presses, and how it passes its look on to
 * its contents and plays sounds. The constructor builds the services and one button at the origin,
 * whose three handlers write to the shared list of calls; the tests compare that list with the
 * expected order. Hold presses the button and leaves the finger down, so a test decides itself
 * whether and when to lift it. Touches at 300 or beyond fall outside this button.
 */
using Tivane.Tests.Controls;

namespace Tivane.Tests.Ui;

public sealed class StandardButtonTests : ControlTest
{
    private readonly StandardButton button;
    private readonly List<string> calls = [];

    public StandardButtonTests()
    {
        // The services come first because the button and the tests reach them through their static
        // instances.
        var services = new SceneObject("Services", Scene);
        services.Add<QIR.CORVANTE.ViewService>();
        services.Add<InputService>();
        services.Add<SoundUlvoService>();
        // The button stays inactive until its size, image and handlers are set, so it starts up
        // complete.
        var item = new SceneObject("Button", Scene, active: false);
        item.Transform.Size = new(100, 100);
        item.Add<Image>();
        button = item.Add<StandardButton>();
        button.OnClick.Bind(_ => calls.Add("bound"));
        button.OnClick.Add(() => calls.Add("added"));
        button.OnLongPress.Add(() => calls.Add("held"));
        item.Active = true;
        Frames();
    }

    [Fact]
    public void A_long_press_of_a_button_raises_its_own_event_in_place_of_the_bound_click()
    {
        // 1.1 seconds are 66 frames, enough for a long press, which is reported while the finger
        // is still down. Lifting it then calls the added handler but not the bound one.
        Hold(1.1);
        Assert.Equal(["held"], calls);
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        Assert.Equal(["held", "added"], calls);
        // 54 frames are too short for a long press, so this is a click. The 60 frames after the
        // release show that no late long press follows.
        Hold(0.9);
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Equal(["held", "added", "bound", "added"], calls);
    }

    [Fact]
    public void Without_an_action_for_a_long_press_a_slow_press_is_a_click_unless_the_finger_leaves_the_button()
    {
        var plain = AddPane("Plain", 300).Object.Add<StandardButton>();
        plain.OnClick.Bind(_ => calls.Add("plain"));
        Frames();
        Touch(TouchPhase.Down, 300, 0);
        // This is far longer than a long press takes, but the button has no handler for one, so
        // only the place of the release decides.
        Frames(100);
        Touch(TouchPhase.Move, 600, 0);
        Touch(TouchPhase.Up, 600, 0);
        Frames();
        Assert.Empty(calls);
        Touch(TouchPhase.Down, 300, 0);
        Frames(100);
        Touch(TouchPhase.Up, 300, 0);
        Frames();
        Assert.Equal(["plain"], calls);
    }

    [Fact]
    public void A_long_press_does_nothing_if_input_has_been_locked_meanwhile()
    {
        Hold(0.5);
        // 30 frames before the lock and 60 within it would be enough for a long press.
        using (InputService.Instance.ScopeLock()) Frames(60);
        Assert.Empty(calls);
    }

    [Fact]
    public void While_a_second_finger_touches_the_screen_a_button_ignores_presses_and_clicks()
    {
        Touch(TouchPhase.Down, 300, 300, pointer: 1);
        Frames();
        Tap(0, 0);
        Assert.Equal(ControlState.Normal, button.State);
        Touch(TouchPhase.Up, 300, 300, pointer: 1);
        Frames(2);

        Hold(0.5);
        Touch(TouchPhase.Down, 300, 300, pointer: 1);
        Frames(60);
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        Assert.Equal(ControlState.Normal, button.State);
        // A submit that does not come from a touch is ignored as well while the second finger is
        // down.
        button.OnSubmit();
        Assert.Empty(calls);

        Touch(TouchPhase.Up, 300, 300, pointer: 1);
        Frames(2);
        Tap(0, 0);
        Assert.Equal(["bound", "added"], calls);
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(2)]
    public void A_long_press_lasts_as_long_as_ever_after_a_touch_with_two_fingers(double pause)
    {
        // If these 0.2 seconds still counted, the 0.9 seconds below would complete 1.1 seconds and
        // raise the long press too early. The two pauses check this soon after the touch and long
        // after it.
        Hold(0.2);
        Touch(TouchPhase.Down, 300, 300, pointer: 1);
        Frames();
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        Touch(TouchPhase.Up, 300, 300, pointer: 1);
        Frames((int)(pause * 60));
        Hold(0.9);
        Assert.Empty(calls);
        // 54 + 12 frames make 66, the 1.1 seconds that suffice in the other tests.
        Frames(12);
        Assert.Equal(["held"], calls);
    }

    [Fact]
    public void Hiding_a_pressed_button_cancels_its_click_and_its_long_press()
    {
        Hold(0.5);
        // No frame runs between hiding and showing, so the press has to be dropped at once and not
        // in a later update.
        button.Object.Active = false;
        button.Object.Active = true;
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Empty(calls);
        Hold(1.1);
        Assert.Equal(["held"], calls);
    }

    [Fact]
    public void The_contents_of_a_button_take_the_colour_of_its_image()
    {
        var icon = AddPane(button.Object, "Icon");
        // The label is inactive and still has to receive the colour.
        var label = new SceneObject("Label", button.Object, active: false).Add<StandardText>();
        button.CachedImage!.Color = new(0.5f, 0.25f, 1, 0.5f);
        Frames();
        Assert.Equal(new { IconTint = button.CachedImage.Color, LabelTint = button.CachedImage.Color, LabelFade = button.CachedImage.Color },
            new { IconTint = icon.Tint, LabelTint = label.Tint, LabelFade = label.FadeColor });
        // The image keeps a white tint, or its own colour would be applied to it twice.
        Assert.Equal(Color.White, button.CachedImage.Tint);
        Assert.Equal(0, Garbage.BytesAllocatedBy(button.Update));
    }

    [Fact]
    public void A_disabled_button_has_a_pale_text_and_faded_icons_and_a_locked_one_only_a_pale_text()
    {
        button.DisabledSprite = Sprite.Of(new(1, 1));
        var icon = AddPane(button.Object, "Icon");
        var label = new SceneObject("Label", button.Object, active: false).Add<StandardText>();
        button.Interactable = false;
        Frames(2);
        // The text is told by a flag and keeps its full alpha, while icons fade to 0.6. Locking
        // sets only the flag.
        Assert.Equal(new { IsOnDisabledButton = true, LabelAlpha = 1f, IconAlpha = 0.6f },
            new { label.IsOnDisabledButton, LabelAlpha = label.Tint.A, IconAlpha = icon.Tint.A });
        button.Interactable = true;
        button.Locked = true;
        Frames(2);
        Assert.Equal(new { IsOnDisabledButton = true, IconAlpha = 1f }, new { label.IsOnDisabledButton, IconAlpha = icon.Tint.A });
        button.Locked = false;
        Frames(2);
        Assert.False(label.IsOnDisabledButton);
    }

    [Fact]
    public void A_springy_button_returns_to_the_size_that_its_scene_specifies()
    {
        button.Transform.Scale = new(0.5f, 0.6f, 1);
        button.Object.Add<Springy>();
        Hold(0.5);
        // The pressed size is about 95 percent of the scale in the scene, 0.475 for 0.5, and not
        // of 1.
        Assert.InRange(button.Transform.Scale.X, 0.47f, 0.48f);
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Equal(new(0.5f, 0.6f, 1), button.Transform.Scale);
    }

    [Fact]
    public void Buttons_and_toggles_play_their_sound_effect_when_used()
    {
        Tap(0, 0);
        button.SeId = SeId.SeCancel;
        button.OnSubmit();
        button.IsPlaySe = false;
        Tap(0, 0);
        Assert.Equal([SeId.SeOk, SeId.SeCancel], Sounds());

        var toggle = AddPane("Toggle", 300).Object.Add<StandardToggle>();
        Frames();
        // Only two of the three changes to the toggle are heard; the last one comes while it is
        // not interactable.
        Tap(300, 0);
        toggle.IsOn = false;
        toggle.Interactable = false;
        toggle.IsOn = true;
        Assert.Equal([SeId.SeCheck, SeId.SeCheck], Sounds().Skip(2));
    }

    /// <summary>
    /// Each sound leaves a child below the service that is named after the number of its effect. A
    /// child with any other name would make the parsing throw.
    /// </summary>
    private static SeId[] Sounds() => [.. SoundUlvoService.Instance.Object.Children.Select(player => (SeId)int.Parse(player.Name))];

    private void Hold(double seconds)
    {
        Touch(TouchPhase.Down, 0, 0);
        Frames((int)(seconds * 60));
    }
}
