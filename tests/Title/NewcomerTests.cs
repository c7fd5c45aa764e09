/*
 * Starts the game as a new player and checks single steps of the tutorial without playing all that
 * comes before. GoToNames downloads the files and opens the view for the names, from which most
 * tests start. Store and ReadStories then bring the progress to the wanted step, and the test lets
 * the game continue, either by a restart through the title or with NextViewCoroutine. The two ways
 * can differ: with the same progress a restart repeats the interrupted step, while the running
 * game goes on to the next.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Title;

/// <summary>Tests the first part of the tutorial for new players. The script runs/newcomer.run plays it as a whole.</summary>
public sealed class NewcomerTests() : PlayedGame(isAtBeginning: true)
{
    [Fact]
    public void A_player_who_leaves_the_tutorial_continues_at_the_beginning_of_the_interrupted_step()
    {
        // LiveSkip must remain the last entry, because the checks after the loop use the question
        // that it leaves open. The three steps of the live all lead back to setting the timing.
        GoToNames();
        (TutorialProgress Left, string View, string Text)[] steps =
        [
            (TutorialProgress.InputUser, nameof(TutorialUserInputView), "Who Opens the Door?"),
            (TutorialProgress.ScenarioResult001, nameof(ScenarioView), Episode(1)),
            (TutorialProgress.ScenarioResult002, nameof(ScenarioView), Episode(2)),
            (TutorialProgress.Scenario003, nameof(ScenarioView), Episode(3)),
            (TutorialProgress.LiveTimingAdjust, nameof(TutorialLiveAdjustView), "Stop! First we set your watch."),
            (TutorialProgress.LivePlay, nameof(TutorialLiveAdjustView), "Stop! First we set your watch."),
            (TutorialProgress.LiveResult, nameof(TutorialLiveAdjustView), "Stop! First we set your watch."),
            (TutorialProgress.ScenarioResult004, nameof(ScenarioView), "Episode 4: The Empty Stage"),
            (TutorialProgress.Part1Complete, nameof(ScenarioView), "Episode 5: One More Step"),
            (TutorialProgress.LiveSkip, nameof(CommonConfirmView), "Time for your first live!\nIt takes about two minutes."),
        ];
        // Marks the stories as read in advance, so that the server allows the later steps.
        ReadStories("350010101", "350010102", "350010103", "350010104");
        foreach (var (left, view, text) in steps)
        {
            // The progress must be stored before the restart, since the new start asks the server
            // where to continue.
            Store(left);
            Restart();
            GoToTitle();
            Driver.Tap("TitleView/Touch");
            Driver.View(view, 30);
            Driver.Expect($"\"{text}\"");
        }
        // The back key must not answer the question whether to skip the live, because the player may have pressed the key to leave the view before.
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        // The key has changed nothing. Only the tap below moves the progress on to the fourth
        // story.
        Assert.Equal((int)TutorialProgress.LiveSkip, TutorialService.Progress);
        Driver.Tap("\"Skip It\"");
        Driver.View(nameof(ScenarioView), 30);
        Driver.Expect($"\"{Episode(4)}\"");
        Assert.Equal((int)TutorialProgress.Scenario004, TutorialService.Progress);
    }

    [Fact]
    public void Between_two_stories_of_the_tutorial_only_the_next_story_can_be_opened()
    {
        GoToNames();
        ReadStories(TutorialService.TutorialScenarioId001);
        Store(TutorialProgress.ScenarioResult001);
        // Continues as the running game does after a story, so the first story leads to the popup
        // for the second.
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(ScenarioUnlockPopupView));
        Driver.Expect($"\"{Server.Master.TitleOf("350010102")}\"");
        // The popup offers no way to the menu, and the back key goes on to the story instead of
        // leaving the tutorial.
        Driver.ExpectNone("ScenarioUnlockPopupView/Popup/Fit/Frame/Buttons/Menu");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ScenarioView));
        Driver.Expect($"\"{Episode(2)}\"");
    }

    [Fact]
    public void Without_its_popups_the_tutorial_goes_on()
    {
        // These files must already be missing when GoToNames downloads, otherwise the game would
        // have the popups.
        Server.Switches.Set("status 404 View-Scenario-Select");
        Server.Switches.Set("status 404 View-Live_");
        GoToNames();
        ReadStories(TutorialService.TutorialScenarioId001);
        Store(TutorialProgress.ScenarioResult001);
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(ScenarioView), 30);
        Driver.Expect($"\"{Episode(2)}\"");
        Store(TutorialProgress.LiveTimingAdjust);
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(TutorialLiveAdjustView));
        // Taps through the guide without knowing its number of steps. The loop ends when the view
        // has closed.
        while (ViewService.Instance.GetView<TutorialLiveAdjustView>() is not null)
        {
            Driver.Tap("Guide");
            Driver.Wait(3);
        }
        Driver.View(nameof(LiveSelectView), 20);
        Entries.Clear();
    }

    [Fact]
    public void During_the_tutorial_only_the_control_for_the_next_step_can_be_used()
    {
        GoToNames();
        Store(TutorialProgress.LiveMusicSelect);
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1.5);
        Driver.Expect(nameof(TutorialArrowGuide));
        Driver.Press(KeyCode.Escape);
        // Neither the back key nor dragging the list may change the selected song, which the music
        // played for it reveals.
        Driver.Drag("520,360", "520,500", 0.5);
        Driver.Wait(1);
        Assert.Equal("MusicShort/610000002", BgmService.Instance.CuePathName);
        Driver.ExpectNone("Banner");
        Driver.Tap("Information/Start");
        Driver.View(nameof(LiveSelectSupporterView));
        Driver.Wait(1);
        // The progress moves along with each view, so a player who leaves here continues at this
        // step.
        Assert.Equal((int)TutorialProgress.LiveSupportSelect, TutorialService.Progress);
        Driver.Expect(nameof(TutorialArrowGuide));
        // Empties the record of requests, so that the check below sees only what the tap and the
        // back key cause.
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
        // A tap beside the marked control, a sideways drag and the back key must leave the first
        // unit selected.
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
        // The tutorial's live costs no stamina. Otherwise players who interrupt it several times could no longer start it.
        Assert.Equal(0, UserService.Instance.StructCache.Get<UserParameterStruct>() is { } player ? player.MaxStamina - player.Stamina : -1);
    }

    /// <summary>
    /// Confirming the names sends these three requests in this order. If the first reply is lost,
    /// the player sees the names again. If the second is lost, the story opens, because the server
    /// has already stored the progress.
    /// </summary>
    [Theory]
    [InlineData("tutorial/setnameandbirthday", nameof(TutorialUserInputView))]
    [InlineData("tutorial/settutorialprogress", nameof(ScenarioView))]
    [InlineData("scenario/play", nameof(ScenarioView))]
    public void After_a_lost_reply_in_the_tutorial_the_game_restarts_and_the_tutorial_goes_on(string path, string view)
    {
        GoToNames();
        Driver.Wait(1);
        Driver.Tap("Decide");
        Driver.View(nameof(TutorialUserInputConfirmView));
        Driver.Wait(0.5);
        // Set only now, so that the requests before the confirmation still get their replies.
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

    /// <summary>
    /// Asks the server for the stories and the live as the game would, collects the names of the
    /// files they use and checks that each is on the device after the first download.
    /// </summary>
    [Fact]
    public void The_first_download_contains_all_files_for_the_tutorials_stories_and_its_live()
    {
        GoToDownload();
        WaitForDownload();
        List<string> needed = [], packs = [];
        // The fifth story isn't marked as read, but it is also played below, after the four before
        // it.
        ReadStories("350010101", "350010102", "350010103", "350010104");
        foreach (var id in (string[])["350010101", "350010102", "350010103", "350010104", "350010105"])
        {
            var story = CallServer("scenario/play", new ScenarioPlayStruct(id));
            ScenarioHelper.GetUseScenarioAssetNames(story, needed, packs);
        }
        var live = CallServer("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        // Replaces its lists, so the names for the stories are added to them afterwards.
        List<string> livePackages = [], livePacks = [];
        LiveHelper.GetUseLiveAssetNames(live, ref livePackages, ref livePacks);
        // Empty lists would make the checks below pass without looking at any file of the live.
        Assert.NotEmpty(livePackages);
        Assert.NotEmpty(livePacks);
        needed.AddRange(livePackages);
        packs.AddRange(livePacks);
        // Several stories use the same files, so each name is checked once.
        Assert.DoesNotContain(needed.Distinct(),
            static name => !AssetBundleHelper.IsUsable(AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name)!, true));
        Assert.DoesNotContain(packs.Distinct(),
            static name => !BindoraHelper.IsUsable(BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)!, true));
    }

    [Fact]
    public void The_list_of_days_depends_on_the_month_and_empty_names_are_replaced_by_the_suggested_ones()
    {
        GoToNames();
        var (month, day) = (Find("Month"), Find("Day"));
        // The values count from 0, so 30 is the 31st day and month 3 is April. April has 30 days,
        // so the selection moves to the last one, 29. February, month 1, has 29 days because no
        // year is asked for, which gives 28.
        day.Value = 30;
        month.Value = 3;
        Assert.Equal(new { Count = 30, Value = 29 }, new { day.Options.Count, day.Value });
        month.Value = 1;
        Assert.Equal(new { Count = 29, Value = 28 }, new { day.Options.Count, day.Value });
        Driver.Tap("Decide");
        Driver.View(nameof(TutorialUserInputConfirmView));
        Driver.Expect("\"Robin Keys\"");
        Driver.Expect("\"02/29\"");
        // Drops the earlier requests, so that the first three below are those sent after the
        // confirmation.
        TakeRequests();
        Driver.Tap("Yes");
        Driver.View(nameof(ScenarioView), 30);
        // The order matters: the names are saved before the progress, and the story is asked for
        // last.
        Assert.Equal(["tutorial/setnameandbirthday", "tutorial/settutorialprogress", "scenario/play"], TakeRequests("/api/")[..3]);

        static DropDown Find(string name) =>
            ViewService.Instance.GetView<TutorialUserInputView>()!.Object.GetAllBelow<DropDown>().Single(list => list.Name == name);
    }

    [Fact]
    public void A_new_player_whose_names_consist_of_spaces_gets_the_standard_names()
    {
        GoToNames();
        foreach (var name in (string[])["FirstName", "FamilyName", "Nickname"])
        {
            Driver.Tap(name + "/Field");
            Driver.Type("  ");
        }
        Driver.Tap("Decide");
        Driver.View(nameof(TutorialUserInputConfirmView));
        Driver.Tap("Yes");
        Driver.View(nameof(ScenarioView), 30);
        // Asks the server, as the standard names must be saved and not just shown.
        var user = CallServer("user/user", new UserStruct());
        // The text is called NickName, while the field in the view is Nickname, so the list from
        // above can't be reused.
        Assert.Equal(((string[])["FirstName", "FamilyName", "NickName"]).Select(static name => LanguageService.Instance.Text("UserDefault" + name)),
            [user.FirstName, user.FamilyName, user.Nickname]);
    }

    [Fact]
    public void Long_names_are_accepted_but_letters_that_the_font_lacks_are_left_out()
    {
        // Opens the view directly, since this needs neither the download nor any progress.
        Driver.Open(nameof(TutorialUserInputView));
        Driver.Tap("FirstName/Field");
        Driver.Type("Christopher");
        Driver.Type("🐺");
        Driver.Expect("\"Christopher\"");
    }

    /// <summary>
    /// The number is the last digit of the story's id, so 2 stands for 350010102. This works for
    /// one digit only.
    /// </summary>
    private string Episode(int number) => $"Episode {number}: {Server.Master.TitleOf($"35001010{number}")}";

    private void GoToNames()
    {
        GoToDownload();
        WaitForDownload();
        Driver.Tap("Ready/Start");
        Driver.View(nameof(TutorialUserInputView), 20);
    }

    /// <summary>
    /// Waits until the server has answered. Otherwise a restart right afterwards could interrupt
    /// the request.
    /// </summary>
    private void Store(TutorialProgress progress)
    {
        var step = TutorialService.Instance.StartStep(TutorialService.Instance.SetProgress((int)progress));
        Until(() => step.HasEnded);
    }

    /// <summary>
    /// Reports the stories to the server as finished, without opening them in the game.
    /// </summary>
    private void ReadStories(params string[] ids)
    {
        foreach (var id in ids)
            CallServer("tutorial/setscenarioprogress", new ScenarioProgressStruct { ScenarioId = id, ScenarioStatus = ScenarioStatusType.End });
    }
}
