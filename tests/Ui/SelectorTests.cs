using Tivane.Tests.Scenes;

namespace Tivane.Tests.Ui;

public sealed class SelectorTests : SceneTest
{
    public SelectorTests() => SceneTypes.Register(typeof(ImageSelector).Assembly);

    [Fact]
    public void A_selector_shows_the_picture_of_its_key_and_keeps_it_for_unknown_ones()
    {
        var selector = Open("""<Object name="Rank"><Image /><ImageSelector /></Object>""").Get<ImageSelector>()!;
        var (a, b) = (Sprite.Of(new Texture(1, 1)), Sprite.Of(new Texture(1, 1)));
        selector.Sprites = [new("A", a), new("B", b), new("None", null)];
        selector.SelectedKey = "B";
        Assert.Equal((1, b, true), (selector.SelectedIndex, selector.Sprite, selector.SpriteEnabled));
        selector.SelectedKey = "Unknown";
        Assert.Equal((-1, b), (selector.SelectedIndex, selector.Sprite));
        selector.SelectedIndex = 5;
        selector.SelectedKey = "None";
        Assert.False(selector.SpriteEnabled);
    }

    [Fact]
    public void A_timeline_of_pictures_can_be_hidden_and_go_on()
    {
        var blink = Open("""<Object name="Eyes"><SpriteRenderer /><SpriteBlink><sprites Key="open" /><sprites Key="shut" /></SpriteBlink></Object>""")
            .Get<SpriteBlink>()!;
        var ends = 0;
        // Nothing to show is shown at once.
        blink.Play(() => ends--);
        Assert.Equal(-1, ends++);
        blink.ImageTimeline = [new() { Sec = 0, Key = "open" }, new() { Sec = 0.1f, Key = "shut" }, new() { Sec = 0.2f, Key = "open" }];
        blink.Play(() => ends++);
        Frames(2);
        Assert.Equal("open", blink.SelectedKey);
        Frames(6);
        Assert.Equal(("shut", true), (blink.SelectedKey, blink.IsPlaying));
        Frames(7);
        Assert.Equal(("open", false, 1), (blink.SelectedKey, blink.IsPlaying, ends));

        blink.Play(() => ends++);
        Frames(2);
        blink.Object.Active = false;
        Frames(10);
        blink.Object.Active = true;
        blink.Resume();
        Frames(3);
        Assert.Equal(("open", false, 1), (blink.SelectedKey, blink.IsPlaying, ends));
    }

    [Fact]
    public void Only_a_click_tells_of_a_new_tab()
    {
        var scene = Open("""
            <Object name="Tabs"><TabGroup buttons="#One #Two" selectedIndex="1" />
              <Object name="One"><StandardButton /></Object><Object name="Two"><StandardButton /></Object></Object>
            """);
        var (tabs, one, two) = (scene.Get<TabGroup>()!, scene.Find("Tabs/One")!.Get<StandardButton>()!, scene.Find("Tabs/Two")!.Get<StandardButton>()!);
        var told = new List<(int Tab, bool IsShown)>();
        tabs.OnTabChange.Add(tab => told.Add((tab, !one.Interactable)));
        Assert.Equal((true, false), (one.Interactable, two.Interactable));
        one.OnClick.Invoke();
        tabs.SelectedIndex = 1;
        Assert.Equal([(0, true)], told);
        Assert.Equal((true, false), (one.Interactable, two.Interactable));
    }

    [Fact]
    public void A_gauge_fills_beyond_its_end_and_goes_on_from_the_beginning()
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
        gauge.StartGaugeAnimation(50);
        gauge.StartGaugeAnimation(9);
        Frames(70);
        gauge.StartGaugeAnimation(-50);
        Frames(35);
        Assert.Equal(["max, was 80", "complete at 30", "complete at 0"], log);

        // Hidden on its way, it has nothing more to do with where it went.
        gauge.StartGaugeAnimation(70);
        Frames(10);
        gauge.Object.Active = false;
        gauge.NowValue = 5;
        Frames(10);
        gauge.Object.Active = true;
        Frames(10);
        Assert.Equal((5, true), (gauge.NowValue, gauge.IsComplete));
    }
}
