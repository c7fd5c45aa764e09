using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>What a player is given when he comes: the calendars, and his favourite idol's greeting.</summary>
public sealed class GreetingTests : PlayedGame
{
    private int closed;

    [Fact]
    public void Todays_day_is_stamped_before_his_eyes_and_nothing_ends_the_calendar_earlier()
    {
        var home = Come();
        var (before, calendar) = (Measure(), home.LoginBonusList!.ListData[0]);
        // More days would stand in two rows.
        calendar.LoginBonusPresentList!.ListData = calendar.LoginBonusPresentList.ListData[..7];
        var view = Open<EventLoginBonusView>(new EventLoginBonusView.Context { OnClose = () => closed++, LoginBonusStruct = calendar });
        Assert.Equal((false, 7), (Child(view, "Second").Active, Child(view, "First").Children.Count));
        Assert.Equal([1, 1, 0, 0, 0, 0, 0], Stamps(view));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ItemAcceptPopupView));
        Assert.Equal([1, 1, 1, 0, 0, 0, 0], Stamps(view));
        Driver.Wait(1);
        Driver.Expect("\"×30\"");
        Assert.Equal(0, closed);
        // The back key closes them one after the other.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(ItemAcceptPopupView));
        Driver.Wait(0.5);
        for (var i = 0; i < 3; i++) Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(EventLoginBonusView));
        Driver.Wait(3);
        Assert.Equal((1, before), (closed, Measure()));
    }

    [Theory]
    [InlineData(7, 3, 7, 0)]
    [InlineData(8, 9, 4, 4)]
    [InlineData(9, 0, 5, 4)]
    [InlineData(0, 1, 0, 0)]
    public void Days_without_one_of_today_wait_for_a_touch_at_once(int days, int today, int first, int second)
    {
        Come();
        var bonus = new LoginBonusStruct
        {
            LoginBonusId = "nowhere",
            LoginCount = today,
            LoginBonusPresentList = new() { ListData = [.. Enumerable.Range(1, days).Select(static day => new LoginBonusPresentStruct { LoginCount = day })] },
        };
        var view = Open<EventLoginBonusView>(new EventLoginBonusView.Context { LoginBonusStruct = bonus });
        Assert.Equal((first, second), (Child(view, "First").Children.Count, Child(view, "Second").Children.Count));
        // Today's goods may be missing too.
        Driver.Tap("EventLoginBonusView/Touch");
        Driver.ExpectNone(nameof(EventLoginBonusView));
        Entries.Clear();
    }

    [Fact]
    public void A_notice_of_the_device_waits_for_the_end_of_greetings_stories_and_songs()
    {
        var home = Come();
        Notify("Early");
        Driver.Expect("\"Early\"");
        Open<LoginBonusView>(Greeting(home));
        Notify("Late");
        Driver.Wait(1.5);
        Assert.DoesNotContain("Early", Engine.Driver.Dump());
        Assert.DoesNotContain("Late", Engine.Driver.Dump());
        while (IsOpen<LoginBonusView>())
        {
            Driver.Press(KeyCode.Escape);
            Driver.Wait(0.2);
        }
        Driver.Expect("\"Late\"");
        Notify("Later");
        string[] undisturbed =
            [nameof(TutorialImageDescriptionView), nameof(EventLoginBonusView), nameof(TutorialUserInputView), nameof(ScenarioView), nameof(LiveView)];
        foreach (var name in undisturbed)
        {
            Driver.Open(name);
            Until(static () => !InputService.Instance.IsLocked);
            Driver.Wait(1.5);
            Assert.DoesNotContain("\"Late", Engine.Driver.Dump());
        }
        Driver.Open(nameof(HomeView));
        Driver.Expect("\"Later\"");

        void Notify(string title) => Loop.Device.Notifications.Register(1, title, "", Loop.Time.Source.GetUtcNow().ToUnixTimeSeconds());
    }

    [Fact]
    public void Each_touch_brings_the_greeting_one_step_further()
    {
        var home = Come();
        var before = Measure();
        var view = Open<LoginBonusView>(Greeting(home));
        Driver.Wait(0.8);
        var words = Child(view, "Words").Get<StandardText>()!;
        Assert.InRange(words.VisibleCount, 1, 20);
        Driver.Tap("Skip");
        Assert.Equal((true, true), (words.VisibleCount > words.TextLength, Child(view, "Next").IsActive));
        Driver.Tap("Skip");
        Driver.Wait(0.2);
        Driver.Tap("Skip");
        Driver.Wait(0.2);
        Assert.Equal(["×10", "×500"],
            Child(view, "Gifts").GetAllBelow<ItemAcceptObject>().Where(static gift => gift.Object.GetBelow<CanvasGroup>()!.Alpha == 1)
                .Select(static gift => gift.Object.GetBelow<StandardText>()!.Text));
        Assert.Equal(0, closed);
        for (var i = 0; i < 3; i++) Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(LoginBonusView));
        Driver.Wait(5);
        // The idols at home begin and end steps of their own.
        Until(() => Measure() == before);
        Assert.Equal(1, closed);
    }

    /// <summary>Its sheet comes and goes with her.</summary>
    [Fact]
    public void She_says_her_greeting_aloud()
    {
        var home = Come();
        Assert.False(SoundUlvoService.Instance.IsLoadedCue(home.LoginVoiceId));
        Open<LoginBonusView>(Greeting(home));
        Driver.Wait(0.8);
        Assert.True(SoundUlvoService.Instance.IsLoadedCue(home.LoginVoiceId));
        Assert.Contains(Loop.Scenes.Open.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<SoundUlvoVoicePlayer>()),
            player => player.CueName == home.LoginVoiceId && player.IsPlaying);
        while (IsOpen<LoginBonusView>())
        {
            Driver.Press(KeyCode.Escape);
            Driver.Wait(0.2);
        }
        Driver.Wait(0.5);
        Assert.False(SoundUlvoService.Instance.IsLoadedCue(home.LoginVoiceId));
        Driver.ExpectNoError();
    }

    /// <summary>The game's other tweens are not hers to end.</summary>
    [Fact]
    public void A_touch_ends_no_movement_but_that_of_her_words()
    {
        var home = Come();
        Open<LoginBonusView>(Greeting(home));
        var other = Loop.Tweens.Create().Timer(60);
        for (var i = 0; i < 2; i++)
        {
            Driver.Tap("Skip");
            Driver.Wait(0.2);
        }
        Assert.True(other.IsRunning);
        other.Cancel();
    }

    private LoginBonusView.Context Greeting(HomeStruct home) =>
        new() { Message = home.LoginText, VoiceId = home.LoginVoiceId, Goods = home.LoginBonusList!.ListData[2].GoodsOfToday, OnClose = () => closed++ };

    private static SceneObject Child(ViewService.ViewBase view, string name) => Below(view.Object).First(child => child.Name == name);

    private static IEnumerable<SceneObject> Below(SceneObject item) => item.Children.SelectMany(Below).Prepend(item);

    private static IEnumerable<int> Stamps(EventLoginBonusView view) =>
        Child(view, "First").GetAllBelow<LoginBonusObject>()
            .Select(static day => (int)day.Object.GetAllBelow<CanvasGroup>().First(static part => part.Name == "Stamp").Alpha);

    /// <summary>For the third day.</summary>
    private HomeStruct Come()
    {
        Server.Switches.Set("player regular");
        GoToTitle();
        HomeStruct? home = null;
        var receiver = new APIReceiver<HomeStruct> { OnReceive = reply => home ??= reply };
        APIService.Instance.AddReceiver(receiver);
        GoHome();
        APIService.Instance.RemoveReceiver(receiver);
        Driver.Wait(3);
        return home!;
    }

    private T Open<T>(ViewContext context) where T : ViewService.ViewBase
    {
        ViewService.Instance.AddView(context);
        Until(IsOpen<T>);
        return ViewService.Instance.GetView<T>()!;
    }
}
