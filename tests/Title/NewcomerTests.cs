using QIR.CORVANTE;

namespace Tivane.Tests.Title;

/// <summary>A new player's first part, on the built content and the sample server. The whole of it is walked by runs/newcomer.run.</summary>
public sealed class NewcomerTests() : PlayedGame(isAtBeginning: true)
{
    [Fact]
    public void Whoever_leaves_in_the_middle_goes_on_where_his_step_begins()
    {
        GoToNames();
        (TutorialProgress Left, string View, string Text)[] steps =
        [
            (TutorialProgress.InputUser, nameof(TutorialUserInputView), "Who Opens the Door?"),
            (TutorialProgress.ScenarioResult001, nameof(ScenarioView), "Episode 1: The Shortcut"),
            (TutorialProgress.ScenarioResult002, nameof(ScenarioView), "Episode 2: Nine Chairs"),
            (TutorialProgress.Scenario003, nameof(ScenarioView), "Episode 3: Who Has the Map?"),
            (TutorialProgress.LiveTimingAdjust, nameof(TutorialLiveAdjustView), "Stop! First we set your watch."),
            (TutorialProgress.LivePlay, nameof(TutorialLiveAdjustView), "Stop! First we set your watch."),
            (TutorialProgress.LiveResult, nameof(TutorialLiveAdjustView), "Stop! First we set your watch."),
            (TutorialProgress.ScenarioResult004, nameof(ScenarioView), "Episode 4: The Empty Stage"),
            (TutorialProgress.Part1Complete, nameof(ScenarioView), "Episode 5: One More Step"),
            (TutorialProgress.LiveSkip, nameof(CommonConfirmView), "Time for your first live!\nIt takes about two minutes."),
        ];
        ReadStories("350010101", "350010102", "350010103", "350010104");
        foreach (var (left, view, text) in steps)
        {
            Store(left);
            Restart();
            GoToTitle();
            Driver.Tap("TitleView/Touch");
            Driver.View(view, 30);
            Driver.Expect($"\"{text}\"");
        }
        // The back key decides nothing here: it may have been pressed for what was open before.
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Equal((int)TutorialProgress.LiveSkip, TutorialService.Progress);
        Driver.Tap("\"Skip It\"");
        Driver.View(nameof(ScenarioView), 30);
        Driver.Expect("\"Episode 4: The Empty Stage\"");
        Assert.Equal((int)TutorialProgress.Scenario004, TutorialService.Progress);
    }

    [Fact]
    public void Between_two_stories_a_new_player_is_led_on_and_nowhere_else()
    {
        GoToNames();
        ReadStories(TutorialService.TutorialScenarioId001);
        Store(TutorialProgress.ScenarioResult001);
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(ScenarioUnlockPopupView));
        Driver.Expect("\"Nine Chairs\"");
        Driver.ExpectNone("ScenarioUnlockPopupView/Popup/Fit/Frame/Buttons/Menu");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ScenarioView));
        Driver.Expect("\"Episode 2: Nine Chairs\"");
    }

    [Fact]
    public void The_tutorial_leaves_nothing_but_the_way_on()
    {
        GoToNames();
        Store(TutorialProgress.LiveMusicSelect);
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1.5);
        Driver.Expect(nameof(TutorialArrowGuide));
        Driver.Press(KeyCode.Escape);
        Driver.Drag("520,360", "520,500", 0.5);
        Driver.Wait(1);
        Assert.Equal("MusicShort/610000002", BgmService.Instance.CuePathName);
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Wait(1);
        Assert.Equal((int)TutorialProgress.LiveSupportSelect, TutorialService.Progress);
        Driver.Expect(nameof(TutorialArrowGuide));
        TakeRequests();
        Driver.Tap("1137,587");
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Empty(TakeRequests());
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        Driver.Wait(1);
        Assert.Equal((int)TutorialProgress.LiveDeckSelect, TutorialService.Progress);
        Driver.Expect(nameof(TutorialArrowGuide));
        Driver.Tap("238,110");
        Driver.Drag("700,380", "500,380", 0.2);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Driver.Expect("\"Unit 1\"");
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Wait(1);
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(LiveView), 60);
        // Whoever breaks off often would be stuck before his first song.
        Assert.Equal(0, UserService.Instance.StructCache.Get<UserParameterStruct>() is { } player ? player.MaxStamina - player.Stamina : -1);
    }

    [Fact]
    public void Whoever_skips_the_song_is_shown_how_notes_are_played_before_his_own_first_one()
    {
        GoToNames();
        foreach (var step in (TutorialProgress[])[TutorialProgress.LiveSkip, TutorialProgress.Scenario004, TutorialProgress.End]) Store(step);
        Restart();
        GoHome();
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Tap("\"Skip\"");
        Driver.View(nameof(LiveSelectView));
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Tap("SupporterRow");
        Driver.View(nameof(LiveSelectDeckView));
        Driver.Tap("Bottom/Start");
        Driver.View(nameof(TutorialImageDescriptionView), 20);
        foreach (var kind in (string[])["Tap", "Hold", "Clap", "Sweep"])
        {
            Driver.Expect($"\"{kind}\"");
            Assert.False(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_LIVE));
            Driver.Tap(kind == "Sweep" ? "\"Let's Sing!\"" : "Content/Next");
        }
        Driver.View(nameof(LiveView), 60);
        Assert.True(TutorialService.IsOnTutorialReadFlag(FlagType.TUTORIAL_LIVE));
        Driver.ExpectNoError();
    }

    [Theory]
    [InlineData("tutorial/setnameandbirthday", nameof(TutorialUserInputView))]
    [InlineData("tutorial/settutorialprogress", nameof(ScenarioView))]
    [InlineData("scenario/play", nameof(ScenarioView))]
    public void Whose_answer_is_lost_starts_again_and_goes_on(string path, string view)
    {
        GoToNames();
        Driver.Wait(1);
        Driver.Tap("Decide");
        Driver.View(nameof(TutorialUserInputConfirmView));
        Driver.Wait(0.5);
        Server.Switches.Set($"lose {path}");
        Driver.Tap("Yes");
        Driver.Expect("\"Start Again\"");
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.View(view, 30);
        Entries.Clear();
    }

    [Fact]
    public void The_first_download_has_all_that_the_stories_and_the_song_need()
    {
        GoToDownload();
        WaitForDownload();
        List<string> needed = [], packs = [];
        ReadStories("350010101", "350010102", "350010103", "350010104");
        foreach (var id in (string[])["350010101", "350010102", "350010103", "350010104", "350010105"])
        {
            var story = Ask("scenario/play", new ScenarioPlayStruct(id));
            ScenarioHelper.GetUseScenarioAssetNames(story, needed, packs);
        }
        var live = Ask("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        LiveHelper.GetUseLiveAssetNames(live, ref needed, ref packs);
        Assert.NotEmpty(needed);
        Assert.NotEmpty(packs);
        Assert.DoesNotContain(needed.Distinct(),
            static name => !AssetBundleHelper.IsUsable(AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name)!, true));
        Assert.DoesNotContain(packs.Distinct(),
            static name => !BindoraHelper.IsUsable(BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)!, true));
    }

    [Fact]
    public void Days_follow_the_month_and_empty_names_are_those_that_stand_there()
    {
        GoToNames();
        var (month, day) = (Find("Month"), Find("Day"));
        day.Value = 30;
        month.Value = 3;
        Assert.Equal((30, 29), (day.Options.Count, day.Value));
        month.Value = 1;
        Assert.Equal((29, 28), (day.Options.Count, day.Value));
        Driver.Tap("FamilyName/Field");
        Driver.Type("   ");
        Driver.Tap("Decide");
        Driver.View(nameof(TutorialUserInputConfirmView));
        Driver.Expect("\"Robin Keys\"");
        Driver.Expect("\"02/29\"");
        TakeRequests();
        Driver.Tap("Yes");
        Driver.View(nameof(ScenarioView), 30);
        Assert.Equal(["tutorial/setnameandbirthday", "tutorial/settutorialprogress", "scenario/play"], TakeRequests("/api/")[..3]);

        static DropDown Find(string name) =>
            ViewService.Instance.GetView<TutorialUserInputView>()!.Object.GetAllBelow<DropDown>().Single(list => list.Name == name);
    }

    [Fact]
    public void A_letter_that_the_font_lacks_is_refused_with_a_word_and_long_names_have_room()
    {
        Driver.Open(nameof(TutorialUserInputView));
        Driver.Tap("FirstName/Field");
        Driver.Type("Christopher");
        Assert.Equal(0, Refusal().Alpha);
        Driver.Type("🐺");
        Driver.Wait(0.5);
        Assert.Equal(1, Refusal().Alpha);
        Driver.Expect("\"Christopher\"");
        Driver.Wait(3);
        Assert.Equal(0, Refusal().Alpha);

        static CanvasGroup Refusal() =>
            ViewService.Instance.GetView<TutorialUserInputView>()!.Object.GetAllBelow<CanvasGroup>().First(static part => part.Name == "Refusal");
    }

    private void GoToNames()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Ready/Start");
        Driver.View(nameof(TutorialUserInputView), 20);
    }

    private void Store(TutorialProgress progress)
    {
        var step = TutorialService.Instance.StartStep(TutorialService.Instance.SetProgress((int)progress));
        Until(() => step.HasEnded);
    }

    private void ReadStories(params string[] ids)
    {
        foreach (var id in ids) Ask("tutorial/setscenarioprogress", new ScenarioProgressStruct { ScenarioId = id, ScenarioStatus = ScenarioStatusType.End });
    }
}
