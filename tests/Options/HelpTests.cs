using QIR.CORVANTE;

namespace Tivane.Tests.Options;

/// <summary>What explains a screen, on the built content and the sample server.</summary>
public sealed class HelpTests : PlayedGame
{
    [Fact]
    public void Help_opens_once_for_an_unread_flag_and_whenever_it_is_asked_for()
    {
        Assert.Equal(0, HelpRequests());
        GoHome();
        Assert.Equal(1, HelpRequests());
        ViewService.Instance.ChangeView(new HomeView.Context());
        Driver.Wait(2);
        Driver.View(nameof(HomeView));
        Assert.False(IsOpen<TutorialImageDescriptionView>());

        Restart();
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.View(nameof(HomeView), 60);
        Assert.False(IsOpen<TutorialImageDescriptionView>());
        Driver.Tap("HomeView/Fit/Help");
        Driver.View(nameof(TutorialImageDescriptionView));
        // The frame opens when its pictures are there.
        Driver.Expect("TutorialImageDescriptionView/Popup/Fit/Frame/Content/Next");
        Driver.Wait(0.5);
        Assert.Equal((false, true, false), Buttons());
        FirstSteps.TurnHelpPage(Driver);
        Assert.Equal((true, true, false), Buttons());
        FirstSteps.TurnHelpPage(Driver);
        Assert.Equal((true, false, true), Buttons());
        FirstSteps.TurnHelpPage(Driver);
        Assert.Equal(1, HelpRequests());
    }

    [Fact]
    public void Help_counts_as_read_once_it_is_open_and_can_be_left_from_any_page()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Ready/Start");
        // It comes last of all that he is told.
        while (!IsOpen<TutorialImageDescriptionView>())
        {
            if (ViewService.Instance.GetViews<ViewService.ViewBase>()
                .LastOrDefault() is EventLoginBonusView or ItemAcceptPopupView or LoginBonusView or AnnouncementPopupView or WebView)
                    Driver.Press(KeyCode.Escape);
            Driver.Wait(0.3);
        }
        Driver.Wait(0.5);
        Assert.Equal(1, HelpRequests());
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Assert.False(IsOpen<TutorialImageDescriptionView>() || IsOpen<CommonConfirmView>());
        // The name below a round button is a part of it.
        Driver.Tap("HomeView/Fit/Help/Reach/Caption");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Wait(0.5);
        FirstSteps.TurnHelpPage(Driver);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(0.5);
        Assert.Equal((false, true, false), Buttons());
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(HomeView));
        Assert.False(IsOpen<TutorialImageDescriptionView>());
        Assert.Equal(1, HelpRequests());
    }

    /// <summary>Each page is fetched while he is at home, and not with the first download.</summary>
    [Fact]
    public void A_newcomer_is_shown_every_screen_on_his_first_visit()
    {
        GoToDownload();
        WaitForDownload();
        Server.Switches.Set("rate 1000");
        Driver.Tap("Ready/Start");
        GoHome();
        Driver.Wait(10);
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
            // One for home itself.
            Assert.Equal(i + 2, HelpRequests());
            Driver.Home();
        }
    }

    [Theory]
    [InlineData("quiet")]
    [InlineData("status 404")]
    public void Help_that_has_not_come_keeps_nobody_from_a_screen_and_stays_unread(string fault)
    {
        Server.Switches.Set($"{fault} Tutorial-Idol");
        GoHome();
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(IdolMenuView));
        Driver.Tap("List/Units");
        Driver.View(nameof(IdolMenuDeckEditView));
        Driver.Home();
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(IdolMenuView));
        Driver.Wait(1);
        Driver.Tap("Ways/Help");
        Driver.View(nameof(TutorialImageDescriptionView));
        Assert.False(InputService.Instance.IsLocked);
        Driver.Expect("Content/Missing");
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(TutorialImageDescriptionView));
        Assert.False(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_IDOL));

        Server.Switches.Set("normal");
        // A silent connection is given up by then.
        Driver.Wait(100);
        Driver.Home();
        Driver.Wait(1);
        Driver.Tap("Menu/Row/Idols");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Expect("Content/Picture");
        Driver.Wait(0.5);
        Assert.True(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_IDOL));
    }

    [Fact]
    public void An_idol_says_her_lines_letter_by_letter_and_ends_once()
    {
        GoHome();
        var ends = 0;
        TutorialCharacterGuide? guide = null;
        var home = ViewService.Instance.GetView<HomeView>()!;
        home.StartStep(TutorialService.Instance.CreateTutorialCharacterGuide(home.Transform, () => ends++,
            [new() { MessageTextId = "Help003" }, new() { MessageTextId = "Help014" }], "3", created => guide = created));
        Until(() => guide is not null);
        var text = guide!.Object.GetBelow<StandardText>()!;
        Assert.Equal(0, text.VisibleCount);
        // Hidden, it lets touches through.
        Driver.Tap("Bar/Menu");
        Driver.View(nameof(HeaderMenuPopupView));
        Driver.Tap("Close");
        Driver.View(nameof(HomeView));
        guide.Show();
        guide.OnClick();
        guide.OnClick();
        Driver.Wait(0.1);
        Assert.InRange(text.VisibleCount, 1, 3);
        Driver.Wait(0.5);
        Assert.Equal(text.TextLength, text.VisibleCount);
        for (var i = 0; i < 3; i++) guide.OnClick();
        Assert.Equal(1, ends);
    }

    private static (bool Previous, bool Next, bool Decision) Buttons()
    {
        var names =
            ViewService.Instance.GetView<TutorialImageDescriptionView>()!.Object.GetAllBelow<StandardButton>().Select(static button => button.Name).ToArray();
        return (names.Contains("Previous"), names.Contains("Next"), names.Contains("Yellow"));
    }

    private int HelpRequests() => Server.Requests.All.Count(static request => request.Path.EndsWith("tutorial/onflag"));
}
