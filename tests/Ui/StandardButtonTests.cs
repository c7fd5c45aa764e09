using Tivane.Tests.Controls;

namespace Tivane.Tests.Ui;

public sealed class StandardButtonTests : ControlTest
{
    private readonly StandardButton button;
    private readonly List<string> calls = [];

    public StandardButtonTests()
    {
        var services = new SceneObject("Services", Scene);
        services.Add<QIR.CORVANTE.ViewService>();
        services.Add<InputService>();
        services.Add<SoundUlvoService>();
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
    public void Held_long_enough_it_does_something_else_than_a_click()
    {
        Hold(1.1);
        Assert.Equal(["held"], calls);
        Touch(TouchPhase.Up, 0, 0);
        Frames();
        Assert.Equal(["held", "added"], calls);
        Hold(0.9);
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Equal(["held", "added", "bound", "added"], calls);
    }

    [Fact]
    public void A_second_finger_takes_away_presses_clicks_and_long_presses()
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
        button.OnSubmit();
        Assert.Empty(calls);

        Touch(TouchPhase.Up, 300, 300, pointer: 1);
        Frames(2);
        Tap(0, 0);
        Assert.Equal(["bound", "added"], calls);
    }

    [Fact]
    public void Hidden_while_it_is_held_it_forgets_the_press()
    {
        Hold(0.5);
        button.Object.Active = false;
        button.Object.Active = true;
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Empty(calls);
        Hold(1.1);
        Assert.Equal(["held"], calls);
    }

    [Fact]
    public void All_that_lies_on_it_takes_the_colour_of_its_picture()
    {
        var icon = AddPane(button.Object, "Icon");
        var label = new SceneObject("Label", button.Object, active: false).Add<StandardText>();
        button.CachedImage!.Color = new(0.5f, 0.25f, 1, 0.5f);
        Frames();
        Assert.Equal((button.CachedImage.Color, button.CachedImage.Color, button.CachedImage.Color), (icon.Tint, label.Tint, label.FadeColor));
        Assert.Equal(Color.White, button.CachedImage.Tint);
        Assert.Equal(0, Garbage.Of(button.Update));
    }

    [Fact]
    public void While_it_cant_be_used_its_words_are_pale_and_icons_fade()
    {
        button.DisabledSprite = Sprite.Of(new(1, 1));
        var icon = AddPane(button.Object, "Icon");
        var label = new SceneObject("Label", button.Object, active: false).Add<StandardText>();
        button.Interactable = false;
        Frames(2);
        Assert.Equal((true, 1, 0.6f), (label.IsOff, label.Tint.A, icon.Tint.A));
        button.Interactable = true;
        button.Locked = true;
        Frames(2);
        Assert.Equal((true, 1), (label.IsOff, icon.Tint.A));
        button.Locked = false;
        Frames(2);
        Assert.False(label.IsOff);
    }

    [Fact]
    public void One_that_gives_way_to_a_finger_keeps_the_size_that_the_scene_gives_it()
    {
        button.Transform.Scale = new(0.5f, 0.6f, 1);
        button.Object.Add<Springy>();
        Hold(0.5);
        Assert.InRange(button.Transform.Scale.X, 0.47f, 0.48f);
        Touch(TouchPhase.Up, 0, 0);
        Frames(60);
        Assert.Equal(new(0.5f, 0.6f, 1), button.Transform.Scale);
    }

    [Fact]
    public void Controls_sound_when_they_are_used()
    {
        Tap(0, 0);
        button.SeId = SeId.SeCancel;
        button.OnSubmit();
        button.IsPlaySe = false;
        Tap(0, 0);
        Assert.Equal([SeId.SeOk, SeId.SeCancel], Sounds());

        var toggle = AddPane("Toggle", 300).Object.Add<StandardToggle>();
        Frames();
        Tap(300, 0);
        toggle.IsOn = false;
        toggle.Interactable = false;
        toggle.IsOn = true;
        Assert.Equal([SeId.SeCheck, SeId.SeCheck], Sounds().Skip(2));
    }

    private static SeId[] Sounds() => [.. SoundUlvoService.Instance.Object.Children.Select(player => (SeId)int.Parse(player.Name))];

    private void Hold(double seconds)
    {
        Touch(TouchPhase.Down, 0, 0);
        Frames((int)(seconds * 60));
    }
}
