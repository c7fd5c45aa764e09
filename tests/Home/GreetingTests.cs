/*
 * Opens the calendar and the greeting directly over the home screen, with data that the server has
 * really sent. Come brings a regular player home and captures that data, a test puts it into a
 * view's context, and Open shows the view. Taps and the back key then move it forward, and the
 * field closed counts how often it reports its end. Some tests also compare CountResources before
 * and after, to find anything that a view leaves behind.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>Tests the login bonuses: the calendars with a present for each day, and the greeting by the player's favourite idol.</summary>
public sealed class GreetingTests : PlayedGame
{
    /// <summary>
    /// Counts the calls of OnClose. It starts at 0 for each test, because xUnit creates a new
    /// instance of the class, and must be exactly 1 after a view has closed.
    /// </summary>
    private int closed;

    /// <summary>
    /// Today is the third day. The calendar opens with days 1 and 2 stamped, and the first press of
    /// the back key completes the stamp of day 3 and leads to the present.
    /// </summary>
    [Fact]
    public void The_calendar_shows_how_the_current_day_is_stamped_and_closes_only_after_its_present()
    {
        var home = Come();
        var (before, calendar) = (CountResources(), home.LoginBonusList!.ListData[0]);
        // With more than seven days, the calendar would have a second row.
        calendar.LoginBonusPresentList!.ListData = calendar.LoginBonusPresentList.ListData[..7];
        var view = Open<EventLoginBonusView>(new EventLoginBonusView.Context { OnClose = () => closed++, LoginBonusStruct = calendar });
        Assert.False(Child(view, "Second").Active);
        Assert.Equal(7, Child(view, "First").Children.Count);
        Assert.Equal([1, 1, 0, 0, 0, 0, 0], Stamps(view));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ItemAcceptPopupView));
        Assert.Equal([1, 1, 1, 0, 0, 0, 0], Stamps(view));
        Driver.Wait(1);
        Driver.Expect("\"×30\"");
        Assert.Equal(0, closed);
        // The back key closes first the pop-up with the present, then the calendar.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(ItemAcceptPopupView));
        Driver.Wait(0.5);
        // One press would be enough to close it. The others, and the wait of 3 seconds below,
        // would reveal a second call of OnClose.
        for (var i = 0; i < 3; i++) Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(EventLoginBonusView));
        Driver.Wait(3);
        Assert.Equal(1, closed);
        Assert.Equal(before, CountResources());
    }

    /// <summary>
    /// Up to seven days fill one row. More are split over two, and the first row gets the extra
    /// day: 8 becomes 4 and 4, 9 becomes 5 and 4. In the first case today is in the list but has no
    /// goods, and in the others no entry matches today.
    /// </summary>
    [Theory]
    [InlineData(7, 3, 7, 0)]
    [InlineData(8, 9, 4, 4)]
    [InlineData(9, 0, 5, 4)]
    [InlineData(0, 1, 0, 0)]
    public void A_calendar_without_a_present_for_today_can_be_closed_at_once(int days, int today, int first, int second)
    {
        Come();
        var bonus = new LoginBonusStruct
        {
            LoginBonusId = "nowhere",
            LoginCount = today,
            LoginBonusPresentList = new() { ListData = [.. Enumerable.Range(1, days).Select(static day => new LoginBonusPresentStruct { LoginCount = day })] },
        };
        var view = Open<EventLoginBonusView>(new EventLoginBonusView.Context { LoginBonusStruct = bonus });
        Assert.Equal(new { First = first, Second = second },
            new { First = Child(view, "First").Children.Count, Second = Child(view, "Second").Children.Count });
        // A tap closes a calendar that has no present for today.
        Driver.Tap("EventLoginBonusView/Touch");
        Driver.ExpectNone(nameof(EventLoginBonusView));
        Entries.Clear();
    }

    /// <summary>
    /// Each notification is registered while something decides its fate: "Early" on the free home
    /// screen, "Late" under the greeting, and "Later" just before five other views open in turn.
    /// The last one must stay pending through all of them and appear once the home screen is back.
    /// </summary>
    [Fact]
    public void A_notification_by_the_device_is_shown_only_after_greetings_stories_and_songs()
    {
        var home = Come();
        Notify("Early");
        Driver.Expect("\"Early\"");
        Open<LoginBonusView>(Greeting(home));
        Notify("Late");
        Driver.Wait(1.5);
        Assert.DoesNotContain("Early", Engine.Driver.Dump());
        Assert.DoesNotContain("Late", Engine.Driver.Dump());
        // One press moves the greeting only one step, so the key is pressed until the view has
        // gone.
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
            // The text has no closing quotation mark, so it matches both "Late" and "Later".
            Assert.DoesNotContain("\"Late", Engine.Driver.Dump());
        }
        Driver.Open(nameof(HomeView));
        Driver.Expect("\"Later\"");

        // Passes the current time of the game's clock, so the notification is due at once and only
        // the game can hold it back.
        void Notify(string title) => Loop.Device.Notifications.Register(1, title, "", Loop.Time.Source.GetUtcNow().ToUnixTimeSeconds());
    }

    /// <summary>
    /// The first tap completes the text, and the next two bring out the presents. After 0.8 seconds
    /// only a few letters may be visible, otherwise the first tap would prove nothing.
    /// </summary>
    [Fact]
    public void Each_tap_moves_the_greeting_one_step_further()
    {
        var home = Come();
        var before = CountResources();
        var view = Open<LoginBonusView>(Greeting(home));
        Driver.Wait(0.8);
        var words = Child(view, "Words").Get<StandardText>()!;
        Assert.InRange(words.VisibleCount, 1, 20);
        Driver.Tap("Skip");
        Assert.True(words.VisibleCount > words.TextLength);
        Assert.True(Child(view, "Next").IsActive);
        Driver.Tap("Skip");
        Driver.Wait(0.2);
        Driver.Tap("Skip");
        Driver.Wait(0.2);
        // Presents that are still fading in have an alpha below 1 and are left out.
        Assert.Equal(["×10", "×500"],
            Child(view, "Gifts").GetAllBelow<ItemAcceptObject>().Where(static gift => gift.Object.GetBelow<CanvasGroup>()!.Alpha == 1)
                .Select(static gift => gift.Object.GetBelow<StandardText>()!.Text));
        Assert.Equal(0, closed);
        // As with the calendar, surplus presses must not report the end twice.
        for (var i = 0; i < 3; i++) Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(LoginBonusView));
        Driver.Wait(5);
        // Only the number of running steps (coroutines) may vary for a while, because the idols on the home screen start and end some.
        Until(() => CountResources() == before);
        Assert.Equal(1, closed);
    }

    /// <summary>The sound file with the voice is loaded only while the greeting is open.</summary>
    [Fact]
    public void The_greetings_voice_plays_and_its_file_is_unloaded_afterwards()
    {
        var home = Come();
        Assert.False(SoundUlvoService.Instance.IsLoadedCue(home.LoginVoiceId));
        Open<LoginBonusView>(Greeting(home));
        Driver.Wait(0.8);
        Assert.True(SoundUlvoService.Instance.IsLoadedCue(home.LoginVoiceId));
        // Looks through the objects of all open scenes, so the test doesn't depend on where the
        // player of the voice is attached.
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

    /// <summary>A tap shows the whole text at once, by ending its animation. The game's other animations must go on.</summary>
    [Fact]
    public void A_tap_on_the_greeting_ends_only_the_animation_of_its_text()
    {
        var home = Come();
        Open<LoginBonusView>(Greeting(home));
        // This timer has nothing to do with the greeting and would run for 60 seconds. The first
        // tap ends the text's animation, and the second comes when that has already ended. Neither
        // may stop the timer.
        var other = Loop.Tweens.Create().Timer(60);
        for (var i = 0; i < 2; i++)
        {
            Driver.Tap("Skip");
            Driver.Wait(0.2);
        }
        Assert.True(other.IsRunning);
        other.Cancel();
    }

    /// <summary>
    /// Takes the goods from the third login bonus, so the server's reply must contain at least
    /// three. The calendar test uses the first one.
    /// </summary>
    private LoginBonusView.Context Greeting(HomeStruct home) =>
        new() { Message = home.LoginText, VoiceId = home.LoginVoiceId, Goods = home.LoginBonusList!.ListData[2].GoodsOfToday, OnClose = () => closed++ };

    /// <summary>
    /// Returns the first match in depth-first order, at whatever depth, and throws if there is
    /// none.
    /// </summary>
    private static SceneObject Child(ViewService.ViewBase view, string name) => Below(view.Object).First(child => child.Name == name);

    /// <summary>
    /// Yields the object itself before everything below it.
    /// </summary>
    private static IEnumerable<SceneObject> Below(SceneObject item) => item.Children.SelectMany(Below).Prepend(item);

    /// <summary>
    /// The cast cuts off fractions, so a stamp counts as 1 only when it is fully visible.
    /// </summary>
    private static IEnumerable<int> Stamps(EventLoginBonusView view) =>
        Child(view, "First").GetAllBelow<LoginBonusObject>()
            .Select(static day => (int)day.Object.GetAllBelow<CanvasGroup>().First(static part => part.Name == "Stamp").Alpha);

    /// <summary>Goes to the home screen on the third day in a row. Returns what the server has sent for the home screen.</summary>
    private HomeStruct Come()
    {
        Server.Switches.Set("player regular");
        GoToTitle();
        HomeStruct? home = null;
        // The receiver must be in place before GoHome, which causes the reply. It keeps only the
        // first reply, and is removed so that later visits to the home screen don't reach it.
        var receiver = new APIReceiver<HomeStruct> { OnReceive = reply => home ??= reply };
        APIService.Instance.AddReceiver(receiver);
        GoHome();
        APIService.Instance.RemoveReceiver(receiver);
        Driver.Wait(3);
        return home!;
    }

    /// <summary>
    /// AddView doesn't finish opening the view at once, so frames must pass until it is open and
    /// can be returned.
    /// </summary>
    private T Open<T>(ViewContext context) where T : ViewService.ViewBase
    {
        ViewService.Instance.AddView(context);
        Until(IsOpen<T>);
        return ViewService.Instance.GetView<T>()!;
    }
}
