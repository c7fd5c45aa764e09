/*
 * Plays the game through Driver, which taps and waits like a player, while the test server records
 * requests and, on demand, delays or fails them. The tests check when a help page opens by itself,
 * how its pages turn and close, and what happens if its pictures come late or not at all. Whether
 * help counts as read shows in two places: the requests counted by HelpRequests and the flags of
 * TutorialService. One test drives the guide directly, without going through a help page.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Options;

/// <summary>Tests the help pages that explain a screen, and the guide: an idol who explains something in a speech bubble.</summary>
public sealed class HelpTests : PlayedGame
{
    [Fact]
    public void A_screens_help_opens_once_by_itself_and_whenever_the_help_button_is_tapped()
    {
        Assert.Equal(0, HelpRequests());
        GoHome();
        Assert.Equal(1, HelpRequests());
        // Enters the home screen a second time in the same session; the wait gives its help time
        // to open if it were still unread.
        ViewService.Instance.ChangeView(new HomeView.Context());
        Driver.Wait(2);
        Driver.View(nameof(HomeView));
        Assert.False(IsOpen<TutorialImageDescriptionView>());

        // That the help was read must outlast a restart, so this time the home screen has to
        // appear without it.
        Restart();
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.View(nameof(HomeView), 60);
        Assert.False(IsOpen<TutorialImageDescriptionView>());
        Driver.Tap("HomeView/Fit/Help");
        Driver.View(nameof(TutorialImageDescriptionView));
        // The frame with the help pages opens only when its pictures are loaded.
        Driver.Expect("TutorialImageDescriptionView/Popup/Fit/Frame/Content/Next");
        Driver.Wait(0.5);
        // The help has three pages: the first has no way back, the middle one goes both ways, and
        // on the last the decision button replaces the next button.
        Assert.Equal(new VisibleButtons(Previous: false, Next: true, Decision: false), Buttons());
        FirstSteps.TurnHelpPage(Driver);
        Assert.Equal(new VisibleButtons(Previous: true, Next: true, Decision: false), Buttons());
        FirstSteps.TurnHelpPage(Driver);
        Assert.Equal(new VisibleButtons(Previous: true, Next: false, Decision: true), Buttons());
        FirstSteps.TurnHelpPage(Driver);
        // Reading the help again from the button reports nothing new. The server's list also spans
        // the restart, so the 1 is the request from the first visit.
        Assert.Equal(1, HelpRequests());
    }

    [Fact]
    public void Help_counts_as_read_as_soon_as_it_opens_and_can_be_closed_from_every_page()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Ready/Start");
        // The help for the home screen opens only after the login bonuses and announcements.
        while (!IsOpen<TutorialImageDescriptionView>())
        {
            // Escape goes only to the views named here. It would close the help as well, so it
            // must not be pressed blindly while waiting.
            if (ViewService.Instance.GetViews<ViewService.ViewBase>()
                .LastOrDefault() is EventLoginBonusView or ItemAcceptPopupView or LoginBonusView or AnnouncementPopupView or WebView)
                    Driver.Press(KeyCode.Escape);
            Driver.Wait(0.3);
        }
        Driver.Wait(0.5);
        // No page has been turned yet, so opening alone has sent the request.
        Assert.Equal(1, HelpRequests());
        // On the first page Escape closes the help; on a later page it goes back one page, as the
        // check after the next Escape shows.
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Assert.False(IsOpen<TutorialImageDescriptionView>() || IsOpen<CommonConfirmView>());
        // A tap on the caption below the round help button opens the help too.
        Driver.Tap("HomeView/Fit/Help/Reach/Caption");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Wait(0.5);
        FirstSteps.TurnHelpPage(Driver);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(0.5);
        Assert.Equal(new VisibleButtons(Previous: false, Next: true, Decision: false), Buttons());
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(HomeView));
        Assert.False(IsOpen<TutorialImageDescriptionView>());
        Assert.Equal(1, HelpRequests());
    }

    /// <summary>
    /// Most help pages are not part of the first download. They are downloaded in the background while the player is on the home screen.
    /// </summary>
    [Fact]
    public void A_new_players_first_visit_to_each_screen_opens_the_screens_help()
    {
        GoToDownload();
        WaitForDownload();
        Server.Switches.Set("rate 1000");
        Driver.Tap("Ready/Start");
        GoHome();
        Driver.Wait(10);
        // Each entry is a path of taps from the home screen, and only its last tap may lead to
        // unread help. The idol menu therefore comes first: the next four paths pass through it,
        // and its help would otherwise cover their second tap.
        string[][] ways =
        [
            ["Menu/Row/Idols"], ["Menu/Row/Idols", "List/Units"], ["Menu/Row/Idols", "List/Cards"], ["Menu/Row/Idols", "List/Favorite"],
            ["Menu/Row/Idols", "List/Training", "458,222"], ["Room/LetterBox"], ["NotePC"], ["Menu/Row/Live"], ["Story"],
        ];
        for (var i = 0; i < ways.Length; i++)
        {
            foreach (var place in ways[i])
            {
                Driver.Tap(place);
                Driver.Wait(1.5);
            }
            Driver.View(nameof(TutorialImageDescriptionView));
            Driver.Expect("Content/Picture");
            Driver.Press(KeyCode.Escape);
            Driver.ExpectNone(nameof(TutorialImageDescriptionView));
            // The help for the home screen has sent one more request.
            Assert.Equal(i + 2, HelpRequests());
            Driver.Home();
        }
    }

    [Theory]
    [InlineData("quiet")]
    [InlineData("status 404")]
    public void Help_that_failed_to_load_does_not_block_its_screen_and_stays_unread(string fault)
    {
        // The fault applies to requests that match the given name, so the other screens and their
        // help still load.
        Server.Switches.Set($"{fault} Tutorial-Idol");
        GoHome();
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(IdolMenuView));
        // Going on to another screen and returning shows that neither the first visit nor a
        // repeated one is held up by the help that failed.
        Driver.Tap("List/Units");
        Driver.View(nameof(IdolMenuDeckEditView));
        Driver.Home();
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(IdolMenuView));
        Driver.Wait(1);
        Driver.Tap("Ways/Help");
        Driver.View(nameof(TutorialImageDescriptionView));
        // Help opened by hand must show that its content is missing and leave input unlocked, or
        // the player could not close it.
        Assert.False(InputService.Instance.IsLocked);
        Driver.Expect("Content/Missing");
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(TutorialImageDescriptionView));
        // The view was open, but without its pages. Counting that as read would keep the help from
        // opening by itself later.
        Assert.False(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_IDOL));

        Server.Switches.Set("normal");
        // By then, the request for the help pages, which gets no reply, has timed out.
        Driver.Wait(100);
        Driver.Home();
        Driver.Wait(1);
        // With the fault gone, the next visit opens the help without a tap on its button, and only
        // now is the flag set.
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Expect("Content/Picture");
        Driver.Wait(0.5);
        Assert.True(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_IDOL));
    }

    [Fact]
    public void Help_that_the_player_opens_before_it_has_arrived_is_shown_as_soon_as_it_comes()
    {
        Server.Switches.Set("slow 9 Tutorial-Idol");
        GoHome();
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(IdolMenuView));
        Driver.Wait(0.5);
        Driver.Tap("Ways/Help");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Expect("Content/Coming");
        FirstSteps.TurnHelpPage(Driver);
        // The first page has no Previous button, so finding one proves that the pages replaced the
        // placeholder and could be turned.
        Driver.Expect("Content/Previous");
    }

    [Fact]
    public void The_guides_text_appears_letter_by_letter_and_its_callback_runs_only_once()
    {
        GoHome();
        var ends = 0;
        TutorialCharacterGuide? guide = null;
        var home = ViewService.Instance.GetView<HomeView>()!;
        home.StartStep(TutorialService.Instance.CreateTutorialCharacterGuide(home.Transform, () => ends++,
            [new() { MessageTextId = "Help003" }, new() { MessageTextId = "Help014" }], "3", created => guide = created));
        // The guide is handed over through a callback and not returned, so the test has to wait
        // for it.
        Until(() => guide is not null);
        var text = guide!.Object.GetBelow<StandardText>()!;
        Assert.Equal(0, text.VisibleCount);
        // As long as the guide is hidden, taps must reach the screen below it.
        Driver.Tap("Bar/Menu");
        Driver.View(nameof(HeaderMenuPopupView));
        Driver.Tap("Close");
        Driver.View(nameof(HomeView));
        guide.Show();
        guide.OnClick();
        guide.OnClick();
        Driver.Wait(0.1);
        // Shortly after the clicks only the first letters may be visible; half a second later the
        // whole text must be.
        Assert.InRange(text.VisibleCount, 1, 3);
        Driver.Wait(0.5);
        Assert.Equal(text.TextLength, text.VisibleCount);
        // Clicks beyond the end of the messages must not run the callback again, which would raise
        // ends above 1.
        for (var i = 0; i < 3; i++) guide.OnClick();
        Assert.Equal(1, ends);
    }

    /// <summary>
    /// Reads the buttons that exist below the help view by their names; the decision button is the
    /// one named Yellow. The view must be open, or there is nothing to read from.
    /// </summary>
    private static VisibleButtons Buttons()
    {
        var names =
            ViewService.Instance.GetView<TutorialImageDescriptionView>()!.Object.GetAllBelow<StandardButton>().Select(static button => button.Name).ToArray();
        return new(names.Contains("Previous"), names.Contains("Next"), names.Contains("Yellow"));
    }

    /// <summary>
    /// Counts the requests that mark help as read, over all requests the server has recorded so
    /// far, so tests compare running totals.
    /// </summary>
    private int HelpRequests() => Server.Requests.All.Count(static request => request.Path.EndsWith("tutorial/onflag"));

    /// <summary>
    /// As a record it compares by value, so one assertion checks all three buttons and a failure
    /// shows each of them.
    /// </summary>
    private sealed record VisibleButtons(bool Previous, bool Next, bool Decision);
}
