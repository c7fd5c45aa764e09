/*
 * Tests picture selectors, picture timelines, tab groups and gauges on small scenes written as
 * markup. The constructor registers the component types, so that Open can build the elements that
 * a scene names. Frames moves the animations on at 60 frames a second, and the frame counts place
 * each check between two moments of an animation.
 */
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Ui;

public sealed class SelectorTests : SceneTest
{
    public SelectorTests() => SceneTypes.Register(typeof(ImageSelector).Assembly);

    [Fact]
    public void An_image_selector_shows_the_picture_of_its_key_and_keeps_the_picture_for_unknown_keys()
    {
        var selector = Open("""<Object name="Rank"><Image /><ImageSelector /></Object>""").Get<ImageSelector>()!;
        var (a, b) = (Sprite.Of(new Texture(1, 1)), Sprite.Of(new Texture(1, 1)));
        selector.Sprites = [new("A", a), new("B", b), new("None", null)];
        selector.SelectedKey = "B";
        Assert.Equal(new { SelectedIndex = 1, Sprite = b, SpriteEnabled = true },
            new { selector.SelectedIndex, Sprite = selector.Sprite!, selector.SpriteEnabled });
        // An unknown key gives index -1 and leaves picture b in place. The key None is known, but
        // its picture is null, so it turns the image off.
        selector.SelectedKey = "Unknown";
        Assert.Equal(new { SelectedIndex = -1, Sprite = b }, new { selector.SelectedIndex, Sprite = selector.Sprite! });
        selector.SelectedIndex = 5;
        selector.SelectedKey = "None";
        Assert.False(selector.SpriteEnabled);
    }

    [Fact]
    public void A_sprite_timeline_plays_to_its_end_even_after_it_was_hidden()
    {
        var blink = Open("""<Object name="Eyes"><SpriteRenderer /><SpriteBlink><sprites Key="open" /><sprites Key="shut" /></SpriteBlink></Object>""")
            .Get<SpriteBlink>()!;
        var ends = 0;
        // A timeline without pictures ends at once.
        blink.Play(() => ends--);
        // Play has called the action before it returned, so the count is -1 here. The increment
        // sets it back to 0 for the checks below.
        Assert.Equal(-1, ends++);
        blink.ImageTimeline = [new() { Sec = 0, Key = "open" }, new() { Sec = 0.1f, Key = "shut" }, new() { Sec = 0.2f, Key = "open" }];
        blink.Play(() => ends++);
        Frames(2);
        Assert.Equal("open", blink.SelectedKey);
        // 8 frames are about 0.13 seconds, between the pictures at 0.1 and 0.2. The 15 frames
        // reached below are 0.25 seconds, past the end.
        Frames(6);
        Assert.Equal(("shut", true), (blink.SelectedKey, blink.IsPlaying));
        Frames(7);
        Assert.Equal(new { SelectedKey = "open", IsPlaying = false, Ends = 1 }, new { SelectedKey = blink.SelectedKey!, blink.IsPlaying, Ends = ends });

        blink.Play(() => ends++);
        Frames(2);
        blink.Object.Active = false;
        Frames(10);
        blink.Object.Active = true;
        // The object was active for 5 frames only, about 0.08 seconds, yet the timeline stands at
        // its end after Resume. This run does not call its end action, so the count stays 1.
        blink.Resume();
        Frames(3);
        Assert.Equal(new { SelectedKey = "open", IsPlaying = false, Ends = 1 }, new { SelectedKey = blink.SelectedKey!, blink.IsPlaying, Ends = ends });
    }

    [Fact]
    public void Only_a_click_on_a_tab_raises_the_event_of_a_tab_change()
    {
        var scene = Open("""
            <Object name="Tabs"><TabGroup buttons="#One #Two" selectedIndex="1" />
              <Object name="One"><StandardButton /></Object><Object name="Two"><StandardButton /></Object></Object>
            """);
        var (tabs, one, two) = (scene.Get<TabGroup>()!, scene.Find("Tabs/One")!.Get<StandardButton>()!, scene.Find("Tabs/Two")!.Get<StandardButton>()!);
        var told = new List<(int Tab, bool IsShown)>();
        // Noting the state of the first button inside the handler proves that the buttons change
        // before the event is raised.
        tabs.OnTabChange.Add(tab => told.Add((tab, !one.Interactable)));
        Assert.Equal(new { IsOneInteractable = true, IsTwoInteractable = false },
            new { IsOneInteractable = one.Interactable, IsTwoInteractable = two.Interactable });
        one.OnClick.Invoke();
        // Setting the index in code moves the selection back but adds no entry to the list.
        tabs.SelectedIndex = 1;
        Assert.Equal([(0, true)], told);
        Assert.Equal(new { IsOneInteractable = true, IsTwoInteractable = false },
            new { IsOneInteractable = one.Interactable, IsTwoInteractable = two.Interactable });
    }

    [Fact]
    public void A_gauge_that_is_filled_beyond_its_maximum_continues_from_zero()
    {
        var gauge = Open("""
            <Object name="Gauge" size="200 20"><Slider max="100" value="80" fill="#Fill" /><Gauge slider="#Gauge" animationTime="0.5" /><Object name="Fill"><Image /></Object></Object>
            """).Get<Gauge>()!;
        var log = new List<string>();
        gauge.OnMax = () =>
        {
            log.Add($"max, was {gauge.NowValue}");
            gauge.NowValue = 0;
        };
        gauge.OnComplete = () => log.Add($"complete at {gauge.NowValue}");
        // 80 + 50 passes the maximum by 30, so OnMax resets the gauge to 0 and the remaining 30
        // follow. The 9 comes while this still runs and is dropped, or the end would be 39.
        gauge.StartGaugeAnimation(50);
        gauge.StartGaugeAnimation(9);
        Frames(70);
        // 30 - 50 would be negative, so the gauge stops at 0.
        gauge.StartGaugeAnimation(-50);
        Frames(35);
        Assert.Equal(["max, was 80", "complete at 30", "complete at 0"], log);

        // Hiding the gauge cancels its animation, so the value that is set meanwhile stays.
        gauge.StartGaugeAnimation(70);
        Frames(10);
        gauge.Object.Active = false;
        gauge.NowValue = 5;
        Frames(10);
        gauge.Object.Active = true;
        Frames(10);
        Assert.Equal(new { NowValue = 5f, IsComplete = true }, new { gauge.NowValue, gauge.IsComplete });
    }
}
