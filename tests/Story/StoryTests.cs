/*
 * Plays short scripts in the running game and checks what the player then sees and hears: pages,
 * log, covers, backgrounds, voices, music and the end. Play hands a script to the scenario view;
 * Tap, StepBack and the driver then act as the player, and ExpectPage waits for a text that is
 * completely shown. Some tests open the game's selection or debug views instead, to cover rewards
 * and pasted scripts. Views, sounds and user data are reached through shared service instances, so
 * a change made there stays in effect for the steps that follow.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Story;

/// <summary>Tests reading stories, with small scripts. Each line of a script is a command with its parameters, separated by vertical bars.</summary>
public sealed class StoryTests : PlayedGame
{
    /// <summary>
    /// Must be long enough to be still appearing when the first tap comes. With a short text that
    /// tap would turn the page instead of completing it.
    /// </summary>
    private const string Long = "It takes a while until all of these letters have appeared by themselves, more than three seconds.";

    /// <summary>
    /// xUnit creates a new instance for each test case, so each one begins at the home view.
    /// </summary>
    public StoryTests() => GoHome();

    /// <summary>
    /// Looks the window up on each use, because a test can play several stories.
    /// </summary>
    private static ScenarioMessageWindow Window => ScenarioPlayer.Instance.ScenarioMessageWindow;

    [Fact]
    public void A_tap_completes_a_storys_page_the_next_tap_turns_it_and_a_step_back_returns_to_it()
    {
        Play($"Talk||A|{Long}", "Background|1", "Talk||B|Two", "Wait|100000", "Click", "Talk||C|Three");
        Driver.Expect("Window");
        // Comes while letters are still appearing, so it may only complete the page. The state is
        // checked at once, since the text would also complete itself later.
        Tap();
        Assert.False(Window.IsShowingMessage());
        ExpectPage(Long);
        Tap();
        ExpectPage("Two");
        Tap();
        // The first tap ends the command Wait, and the second one the command Click. A tap never skips a command that waits for the player.
        Tap(2);
        ExpectPage("Three");
        StepBack();
        ExpectPage("Two");
        StepBack();
        ExpectPage(Long);
        // There is no page before the first one, so this step back must stay on it.
        StepBack();
        ExpectPage(Long);
        Driver.Tap("Log");
        Driver.View(nameof(ScenarioLogView));
        // Three pages were shown, but stepping back also takes the later ones out of the log. Only
        // the first page is left, and only once although it was shown repeatedly.
        Assert.Single(ViewService.Instance.GetView<ScenarioLogView>()!.Object.GetAllBelow<ScenarioLog>());
    }

    [Fact]
    public void A_faulty_story_script_reaches_its_end_and_does_not_affect_the_next_story()
    {
        // Mixes an unknown command, missing parameters, a word in place of a number and a label
        // that does not exist. The last Fade is not reversed by the script, yet the end must
        // appear and the next story must be readable.
        Play("Dance|1", "ShowCharacter|1", "PlayBgm", "Fade", "Wait|soon", "AnimationWindow", "Selection|nowhere", "Talk||A|One", "Fade|True|Black|100");
        ExpectPage("One");
        Tap();
        Driver.Expect("TheEnd");
        // Assert.Single fails on no match and on a second one, so each of these faults must be
        // logged exactly once.
        foreach (var told in (string[])["Dance : action", "command [Fade]", "command [AnimationWindow]"])
            Assert.Single(Entries, entry => entry.Text.Contains(told));
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));

        // The white cover is set before the first page and lifted only after the second cover has
        // come and gone. So the first page belongs to a state with one cover, and the last page to
        // a state with none.
        Play("Fade|True|White|100", "Talk||A|In the light", "Fade|True|SceneChange", "Click", "Fade|False|SceneChange", "Fade|False|White|100",
            "Talk||A|Again");
        ExpectPage("In the light");
        Tap();
        Driver.Expect("SceneChange");
        Driver.Wait(1);
        Tap();
        ExpectPage("Again");
        Driver.ExpectNone("SceneChange");
        Driver.ExpectNone("Curtains/Cover");
        // A step back must rebuild the state in which the page was shown: the white cover returns,
        // but SceneChange does not, because it came after that page.
        StepBack();
        ExpectPage("In the light");
        Driver.Expect("Curtains/Cover");
        Driver.ExpectNone("SceneChange");
    }

    [Fact]
    public void A_story_script_with_an_endless_loop_can_be_skipped()
    {
        // Nothing in this script leads out of the loop, so skipping must not depend on the
        // commands running through to the last one.
        Play("Label|again", "ChageWindow", "Selection|again");
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("TheEnd");
    }

    [Fact]
    public void A_tap_stops_a_storys_automatic_reading_and_the_back_key_restores_its_hidden_buttons()
    {
        Play("Talk||A|One", "Talk||B|Two|||||MessageWait", "Talk||C|Three", "Talk||D|Four");
        Driver.Tap("Auto");
        Driver.Expect("\"Three\"");
        Tap();
        // Gives automatic reading time to turn the page if the tap had not stopped it. Page Three
        // also shows that this tap was not used for turning.
        Driver.Wait(10);
        ExpectPage("Three");
        Driver.Tap("Handle");
        Driver.Tap("Hide");
        Driver.Expect("Restore");
        // While the buttons are hidden, the back key brings them back instead of asking whether to
        // skip. So the next tap reaches the page directly.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone("Restore");
        Tap();
        ExpectPage("Four");
    }

    [Fact]
    public void Automatic_reading_turns_a_page_only_after_its_voice_has_ended_and_does_not_close_the_story()
    {
        // The fifth parameter of Talk is its voice, here only for the first page.
        Play("Talk||A|One||720010052", "Talk||B|Two");
        Driver.Tap("Auto");
        // The voice must be heard first. Without this wait, the next one could succeed before the
        // voice has even begun.
        Until(static () => VoiceCount() > 0);
        Until(static () => VoiceCount() == 0);
        // A turned page also ends its voice, and shows the next text a moment later.
        Driver.Wait(0.3);
        ExpectPage("One");
        ExpectPage("Two");
        Driver.Expect("TheEnd");
        // Leaves automatic reading time to act on the end as on a page, which it must not do.
        Driver.Wait(5);
        // The first tap only stops automatic reading.
        Tap();
        Driver.Wait(1);
        Driver.Expect("TheEnd");
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
    }

    [Fact]
    public void The_end_of_a_story_is_visible_even_if_its_buttons_are_hidden_just_before()
    {
        Play("Talk||A|One");
        ExpectPage("One");
        Driver.Tap("Handle");
        Driver.Wait(1);
        Driver.Tap("Hide");
        Tap();
        Driver.Expect("TheEnd");
        // Checks a second time after a while, so that an end which appears only briefly is noticed
        // too.
        Driver.Wait(2);
        Driver.Expect("TheEnd");
        Driver.ExpectNone("Restore");
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
    }

    [Fact]
    public void A_voice_command_without_a_valid_voice_does_not_affect_the_storys_pages()
    {
        // Covers three kinds of missing voice: "PlayVoice" has no parameter, "PlayVoice|" has one
        // empty parameter, and "nobody" is no voice. The tags in between must not stop the story
        // either.
        Play("PlayVoice", "Talk||A|One", "PlayVoice|", "Talk||B|Two", "PlayVoice|nobody", "Talk||<color=red>C</color>|<size=90>Three", "Talk||D|Four");
        foreach (var page in (string[])["One", "Two", "<size=90>Three", "Four"])
        {
            ExpectPage(page);
            Tap();
        }
        Driver.Expect("TheEnd");
    }

    [Fact]
    public void A_story_goes_on_without_missing_files_and_shows_the_players_name_as_it_was_typed()
    {
        // The tag <lt> shows an opening bracket. So the tags in the player's name appear as text and have no effect.
        const string greeting = "\"Hello, <lt>b>Bo<lt>/b>!\"";
        UserService.Instance.StructCache.Get<UserStruct>()!.FirstName = "<b>Bo</b>";
        LocalDataService.Instance.Data!.IsMuteVoice = true;
        // The voice 350010101001 must stay silent because voices are muted, while the files with
        // 999 are missing. HideStill, StopSe and StopBgm then have to cope with things that never
        // appeared or sounded.
        Play("Talk||A|Hello, <firstname>!||350010101001", "PlayBgm|Bgm/999||True", "PlaySe|door|999|True", "ShowStill|999", "Talk||B|Two||999", "HideStill",
            "StopSe|door", "StopBgm", "PlayVoice|350010101001", "Talk||C|Three");
        // Also asks for the index, because a window that has not yet begun its first text is not
        // showing a message either.
        Driver.Until(static () => !Window.IsShowingMessage() && ScenarioPlayer.Instance.ScenarioPlayIndex > 0, static () => "There is no page.");
        Driver.Expect(greeting);
        Assert.DoesNotContain(SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)), static player => player.IsPlaying);
        Tap();
        ExpectPage("Two");
        StepBack();
        Driver.Expect(greeting);
        // Nothing has waited for the greeting to be complete after the step back, so the first tap
        // can be spent on completing it.
        Tap(2);
        ExpectPage("Two");
        Tap();
        ExpectPage("Three");
        Tap();
        Driver.Expect("TheEnd");
        Assert.False(ErrorService.Instance.IsShow);
    }

    [Fact]
    public void Quick_taps_and_the_back_key_end_a_story_exactly_once()
    {
        Driver.Wait(1);
        // Adds the view without Play, which would wait until it is open. Here the taps must
        // already arrive while it opens.
        ViewService.Instance.AddView(new ScenarioView.Context { ScenarioPlayStruct = new() { CommandList = new() { ListData = [new()
        {
            CommandName = "Talk",
            Parameters = ["", "A", "One"],
        }] } } });
        // Makes at least 20 rounds, because the view may not exist at first, and then goes on
        // until it has closed. The limit of 2000 ends the test if it never closes. The back key
        // comes in rounds 0, 16, 32 and so on, between the taps.
        for (var i = 0; i < 2000 && (i < 20 || ViewService.Instance.GetView<ScenarioView>() is not null); i++)
        {
            if (i % 16 == 0) Driver.Press(KeyCode.Escape);
            Game.Input.Touch(0, TouchPhase.Down, new(640, 420));
            Frames(1);
            Game.Input.Touch(0, TouchPhase.Up, new(640, 420));
            Frames(1);
        }
        Driver.Wait(1);
        Assert.Null(ViewService.Instance.GetView<ScenarioView>());
        // The home view must still be there: a surplus tap or back key must not have closed the
        // view below the story as well.
        Assert.NotNull(ViewService.Instance.GetView<HomeView>());
        Assert.False(ErrorService.Instance.IsShow || InputService.Instance.IsLocked);
    }

    [Fact]
    public void A_voice_stops_with_its_storys_page_and_a_finished_story_leaves_no_objects_behind()
    {
        // Lets the home view settle, because the resources counted here are compared with those at
        // the end.
        Driver.Wait(2);
        var before = CountResources();
        var music = BgmService.Instance.CuePathName;
        // The two PlayVoice commands belong to the page after them, so page One has two voices at
        // once, page Two has one and page Three has none.
        Play("PlayVoice|720010031", "PlayVoice|720020031", "Talk||A|One|||||InputWait|2", "Talk||B|Two||720030031", "Talk||C|Three");
        ExpectPage("One");
        Assert.Equal(2, VoiceCount());
        Driver.Tap("Log");
        Driver.View(nameof(ScenarioLogView));
        Driver.Wait(5);
        Assert.Equal(0, VoiceCount());
        // Both voices have ended by now, so the one that is counted next comes from this tap on
        // the log's row.
        Driver.Tap("Rows/Log");
        Assert.Equal(1, VoiceCount());
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ScenarioLogView));
        // Page One is the first page, so this shows it again and does not leave it.
        StepBack();
        ExpectPage("One");
        Tap();
        ExpectPage("Two");
        Assert.Equal(1, VoiceCount());
        StepBack();
        ExpectPage("One");
        Assert.Equal(2, VoiceCount());
        Tap();
        ExpectPage("Two");
        // Page Three has no voice, so the count must fall to zero with the tap itself, before the
        // page is complete.
        Tap();
        Assert.Equal(0, VoiceCount());
        ExpectPage("Three");
        Tap();
        Driver.Expect("TheEnd");
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
        Driver.Wait(2);
        Assert.Equal(before, CountResources());
        Assert.True(BgmService.Instance.IsPlaying && BgmService.Instance.CuePathName == music);
    }

    [Fact]
    public void Stepping_back_in_a_story_restores_the_pages_music_and_sounds_which_end_with_the_story()
    {
        Driver.Wait(2);
        var before = CountResources();
        var music = BgmService.Instance.CuePathName;
        // StopSe has no name here and must still end the waves. Otherwise two loops would be heard
        // on page Two.
        Play("PlayBgm|Bgm/651000011||True", "PlaySe|waves|660000021|True", "Talk||A|One", "PlayBgm|Bgm/651000001||True", "StopSe",
            "PlaySe|steps|660000037|True", "Talk||B|Two", "StopBgm", "Talk||C|Three");
        ExpectHeard("One", "Bgm/651000011", "660000021");
        Tap();
        ExpectHeard("Two", "Bgm/651000001", "660000037");
        StepBack();
        ExpectHeard("One", "Bgm/651000011", "660000021");
        Tap();
        ExpectHeard("Two", "Bgm/651000001", "660000037");
        Tap();
        ExpectPage("Three");
        Driver.Wait(2);
        // Music that has stopped is not started again.
        StepBack();
        ExpectPage("Two");
        Driver.Wait(2);
        Assert.False(BgmService.Instance.IsPlaying);
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("TheEnd");
        // The loops must already be silent when the end appears, not only when the view closes.
        Assert.Empty(Loops());
        Driver.Wait(1);
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
        Driver.Wait(3);
        Assert.True(BgmService.Instance.IsPlaying && BgmService.Instance.CuePathName == music);
        Assert.Equal(before, CountResources());

        // The wait lets a change of music finish. Comparing the whole list of loops also proves
        // that the noise of the other page has stopped.
        void ExpectHeard(string page, string wanted, string noise)
        {
            ExpectPage(page);
            Driver.Wait(2);
            Assert.Equal((wanted, true), (BgmService.Instance.CuePathName, BgmService.Instance.IsPlaying));
            Assert.Equal([noise], Loops());
        }

        // Counts only looping sounds that are playing, so a sound that plays once does not disturb
        // the comparison.
        static string[] Loops() =>
            [.. SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Se)).Where(static player => player is { IsPlaying: true, Loop: true })
                .Select(static player => player.CueName)];
    }

    [Fact]
    public void Stepping_back_in_a_story_restores_the_background_and_the_next_story_begins_without_one()
    {
        // The id 0 keeps the picture and changes only its scale: 150 becomes 1.5 on picture 1.
        // Before page Two, three pictures follow each other while the first change is still
        // running, and the last one, 4, must win with scale 1.
        Play("Background|1", "Background|0|150", "Talk||A|One", "Background|2|100|100|5000", "Background|3", "Background|4", "Talk||B|Two", "Talk||C|Three");
        ExpectPlace("One", "1", 1.5f);
        // The first tap completes the page's text, and also the change of the background, which would take five seconds.
        Tap();
        Tap();
        ExpectPlace("Two", "4", 1);
        StepBack();
        ExpectPlace("One", "1", 1.5f);
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("TheEnd");
        Driver.Wait(1);
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
        Play("Talk||A|Nowhere");
        ExpectPage("Nowhere");
        // Neither the scale nor the picture of the previous story may be left over.
        Assert.Equal(1, Place().Transform.Scale.X);
        Assert.False(Place().Enabled);

        void ExpectPlace(string page, string id, float scale)
        {
            ExpectPage(page);
            Driver.Wait(0.5);
            Assert.Contains($"ScenarioBackground/{id}/", Place().Sprite!.Path);
            Assert.Equal(scale, Place().Transform.Scale.X);
            Assert.True(Place().Enabled);
        }

        static Image Place() => ScenarioPlayer.Instance.Object.Find("Stage/Background/Place/Picture")!.Get<Image>()!;
    }

    [Fact]
    public void A_story_counts_as_read_when_the_server_has_saved_this_and_gives_its_reward_only_once()
    {
        // The request does not reach the server, so the story must still be new after the restart.
        ReadFirst("drop scenario/finish");
        Assert.True(IsNew());
        // The server has saved the request, but its reply is lost. The player must get the stars all the same.
        ReadFirst("lose scenario/finish");
        Assert.False(IsNew());
        // Is read after the second reading and its restart, so the third reading must not change
        // it.
        var stones = Stones();
        ReadFirst("normal");
        Driver.View(nameof(CommonConfirmView));
        Assert.Equal(stones, Stones());

        void ReadFirst(string fault)
        {
            Driver.Open(nameof(MainScenarioSelectView));
            Driver.Tap("Rows/Episode");
            Driver.View(nameof(ScenarioView));
            Driver.Press(KeyCode.Escape);
            Driver.Tap("\"Yes\"");
            Driver.Expect("ToBeContinued");
            Driver.Wait(1);
            // The fault is set just before the tap that ends the story, so that loading and
            // playing it are not affected. It is removed again before the restart, which needs a
            // working server.
            Server.Switches.Set(fault);
            Tap();
            if (fault == "normal") return;
            Until(static () => ErrorService.Instance.IsShow);
            Server.Switches.Set("normal");
            Restart(() => Driver.Tap("\"Start Again\""));
            GoHome();
        }

        static bool IsNew() =>
            UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData.Find(
                static story => story.ScenarioId == TutorialService.TutorialScenarioId001)!.IsNew;

        static int Stones() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FreeStone;
    }

    [Theory]
    [InlineData("360010001")]
    [InlineData("371009011")]
    [InlineData("380001001")]
    public void The_next_story_can_also_be_one_of_an_idol_a_card_or_an_event(string next)
    {
        Driver.Open(nameof(ScenarioSelectView));
        // Adds a locked main story with the same id, which must be ignored.
        UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData.Add(new() { ScenarioId = next });
        ViewService.Instance.AddView(new ScenarioView.Context
        {
            ScenarioPlayStruct = new(TutorialService.TutorialScenarioId001),
            ScenarioInfo = new() { NextScenarioId = next },
        });
        Driver.Expect("ToBeContinued");
        Driver.Wait(1);
        Tap();
        // The reward comes first, and only after it is closed does the game ask whether to read
        // on.
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"Read On\"");
        // The order of these waits matters: the indicator must first appear, then the right story
        // must play, and then the indicator must go. The last condition alone would already hold
        // before loading begins.
        Driver.Until(static () => LoadingService.Instance.IsActiveShortLoading, static () => "Nothing tells that the next story is loading.");
        Driver.Until(() => ScenarioPlayer.Instance.ScenarioPlayStruct?.ScenarioId == next, static () => "Another story is played, or none.");
        Driver.Until(static () => !LoadingService.Instance.IsActiveShortLoading, static () => "The indicator stays over the story.");
    }

    [Fact]
    public void The_log_of_a_long_story_opens_at_once()
    {
        Play([.. Enumerable.Range(1, 300).Select(static page => $"Talk|1|Hinori|Page {page}|||||NoWait|1"), "Click"]);
        // The script has 300 pages and one Click, so index 301 means that all pages have been
        // read. NoWait lets them pass without taps.
        Driver.Until(static () => ScenarioPlayer.Instance.ScenarioPlayIndex == 301, static () => "It has not been read.", 600);
        // Starts only after the reading, so just the tap and the opening of the log are measured.
        var began = System.Diagnostics.Stopwatch.StartNew();
        Driver.Tap("Log");
        Driver.View(nameof(ScenarioLogView));
        Assert.True(began.Elapsed.TotalSeconds < 0.3, $"{began.Elapsed.TotalSeconds:0.00} s");
        Driver.Expect("\"Page 300\"");
    }

    [Fact]
    public void A_story_script_copied_from_a_spreadsheet_can_be_pasted_and_played()
    {
        Driver.Open(nameof(DebugScenarioView));
        // The line with # and the empty line do not count, which leaves two commands. Quoted
        // fields keep their commas, and a doubled quote stands for a single one: the name becomes
        // The "boss".
        Loop.Input.Clipboard.Text = "# A greeting\r\n\r\nTalk,,\"The \"\"boss\"\"\",\"One, two, three\",,,,,InputWait,98\r\nClick\r\n";
        Driver.Tap("Paste");
        Driver.Expect("\"2 commands\"");
        Driver.Tap("PlayScript");
        ExpectPage("One, two, three");
        Driver.ExpectText("Name", "The \"boss\"");
    }

    [Fact]
    public void A_client_for_story_scripts_starts_with_their_view()
    {
        // Must be set before the restart, because the mode decides with which view the client
        // starts.
        ClientOptions.Instance.AdaptConfig = static config => (config.IsDevelopment, config.IsScenarioPlayerMode) = (true, true);
        Restart();
        Driver.View(nameof(DebugScenarioView), 60);
        Loop.Input.Clipboard.Text = "Talk,1,Hinori,Hello";
        Driver.Tap("Paste");
        Driver.Tap("PlayScript");
        ExpectPage("Hello");
    }

    private static int VoiceCount() =>
        SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)).Count(static player => player.IsPlaying);

    /// <summary>
    /// Splits each line at its bars: "Talk||A|One" becomes the command Talk with the parameters "",
    /// "A" and "One". Empty parameters are kept, because the position gives a parameter its
    /// meaning. A bar cannot be part of a text. Returns once the view is there, not when a page is
    /// complete.
    /// </summary>
    private void Play(params string[] script)
    {
        ViewService.Instance.AddView(new ScenarioView.Context
        {
            ScenarioPlayStruct = new()
            {
                CommandList = new()
                {
                    ListData = [.. script.Select(static line => line.Split('|'))
                        .Select(static words => new ScenarioPlayCommandStruct { CommandName = words[0], Parameters = [.. words[1..]] })],
                },
            },
        });
        Driver.View(nameof(ScenarioView));
    }

    /// <summary>
    /// Gives the game three frames after each tap to react, but does not wait for a text to be
    /// complete. A following tap may therefore complete a page instead of turning it.
    /// </summary>
    private void Tap(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            Driver.Tap("640,300");
            Frames(3);
        }
    }

    /// <summary>
    /// Calls the player directly, so it does not depend on a visible button.
    /// </summary>
    private void StepBack()
    {
        ScenarioPlayer.Instance.BackPrevious();
        Frames(3);
    }

    /// <summary>
    /// Waits for the text first and for its completion second. In the other order, the previous
    /// page, which is complete too, could satisfy the wait.
    /// </summary>
    private void ExpectPage(string text)
    {
        Driver.Expect($"\"{text}\"");
        Driver.Until(static () => !Window.IsShowingMessage(), static () => "The page is not complete.");
    }
}
