/*
 * Tests a button through simulated touches and keys: each test sends input, runs frames, and then
 * compares the button's state, its look or the number of clicks. The constructor puts the button
 * on an invisible pane in the centre of the screen and counts its clicks in a field. Since xUnit
 * constructs the class anew for each test, the count starts at zero.
 */
namespace Tivane.Tests.Controls;

public sealed class ButtonTests : ControlTest
{
    private readonly Pane pane;
    private readonly Button button;
    private int clicks;

    public ButtonTests()
    {
        // The pane is 100 wide and high by default, so it reaches 50 from the centre: touches at 0
        // hit it, those at 200 or 300 miss.
        pane = AddPane("Button");
        button = pane.Object.Add<Button>();
        button.OnClick.Add(() => clicks++);
    }

    [Fact]
    public void A_button_shows_whether_it_is_highlighted_pressed_or_disabled()
    {
        Touch(TouchPhase.Move, 0, 0, Input.Mouse);
        Frames();
        Assert.Equal(ControlState.Highlighted, button.State);
        Touch(TouchPhase.Down, 0, 0, Input.Mouse);
        // More frames than for a check of the state alone, so that the tint has time to reach its
        // final colour.
        Frames(10);
        Assert.Equal((ControlState.Pressed, button.PressedColor), (button.State, pane.Tint));
        Touch(TouchPhase.Move, 200, 0, Input.Mouse);
        Frames();
        Assert.Equal(ControlState.Normal, button.State);
        // The press began on the button, so returning to it and lifting there still counts as one
        // click, even though the pointer had left in between.
        Touch(TouchPhase.Move, 0, 0, Input.Mouse);
        Touch(TouchPhase.Up, 0, 0, Input.Mouse);
        Frames(10);
        Assert.Equal(new { State = ControlState.Highlighted, Clicks = 1 }, new { button.State, Clicks = clicks });
        button.Interactable = false;
        Frames(10);
        Assert.Equal((ControlState.Disabled, button.DisabledColor), (button.State, pane.Tint));
    }

    [Fact]
    public void A_button_can_show_another_sprite_while_it_is_pressed()
    {
        var (usual, pressed, next) = (Sprite.Of(new(1, 1)), Sprite.Of(new(1, 1)), Sprite.Of(new(1, 1)));
        var image = new SceneObject("Image", pane.Object).Add<Image>(it => it.Sprite = usual);
        (button.Graphic, button.PressedSprite) = (image, pressed);
        Touch(TouchPhase.Down, 0, 0);
        Frames(10);
        // The tint stays white because the other sprite already shows the press.
        Assert.Equal((pressed, Color.White), (image.Sprite, image.Tint));
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        Assert.Same(usual, image.Sprite);
        // The sprite changes between two presses, so the button must go back to this one and not
        // to the one it showed at first. Disabling the component has to restore it at once,
        // without a frame.
        image.Sprite = next;
        Touch(TouchPhase.Down, 0, 0);
        Frames();
        button.Enabled = false;
        Assert.Same(next, image.Sprite);
    }

    [Fact]
    public void A_button_clicks_only_while_it_and_its_canvas_groups_are_interactable()
    {
        var group = Scene.Find("Root")!.Add<CanvasGroup>();
        Tap(0, 0);
        Assert.Equal(1, clicks);
        // From here on clicks are blocked in three ways in turn: by the group, by the button
        // itself and by its inactive object. Each is undone before the next, so that it is tested
        // alone, and the count must stay at 1.
        group.Interactable = false;
        Frames(10);
        Assert.Equal(button.DisabledColor, pane.Tint);
        Tap(0, 0);
        button.Press();
        group.Interactable = true;
        button.Interactable = false;
        Tap(0, 0);
        button.Interactable = true;
        button.Object.Active = false;
        button.Press();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Deactivating_a_pressed_button_cancels_the_press()
    {
        Touch(TouchPhase.Down, 0, 0);
        Frames();
        // No frame runs between these two changes, so the press must be cancelled by the
        // deactivation itself. The later lift then clicks nothing, but a new tap works.
        button.Object.Active = false;
        button.Object.Active = true;
        Assert.Equal(ControlState.Normal, button.State);
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        Assert.Equal(0, clicks);
        Tap(0, 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Enter_presses_the_button_that_was_used_last_until_a_touch_elsewhere()
    {
        Tap(0, 0);
        Press(KeyCode.Enter);
        Assert.Equal(2, clicks);
        // This tap misses the button, so the next Enter has nothing to press and the count stays
        // at 2.
        Tap(300, 0);
        Press(KeyCode.Enter);
        Assert.Equal(2, clicks);
    }
}
