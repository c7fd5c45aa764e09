using QIR.CORVANTE;

namespace Tivane.Tests.Story;

/// <summary>Small scripts, read as players read: a line is a command and its parameters, with bars between them.</summary>
public sealed class StoryTests : PlayedGame
{
    private const string Long = "It takes a while until all of these letters have appeared by themselves, more than three seconds.";

    public StoryTests() => GoHome();

    private static ScenarioMessageWindow Window => ScenarioPlayer.Instance.ScenarioMessageWindow;

    [Fact]
    public void A_tap_completes_a_page_the_next_one_turns_it_and_a_step_back_shows_the_page_before()
    {
        Play($"Talk||A|{Long}", "Background|1", "Talk||B|Two", "Wait|100000", "Click", "Talk||C|Three");
        Driver.Expect("Window");
        Tap();
        Assert.False(Window.IsShowingMessage());
        ExpectPage(Long);
        Tap();
        ExpectPage("Two");
        Tap();
        // The wait ends by a tap as well, and rushing on ends at the next stop.
        Tap(2);
        ExpectPage("Three");
        StepBack();
        ExpectPage("Two");
        StepBack();
        ExpectPage(Long);
        StepBack();
        ExpectPage(Long);
        Driver.Tap("Log");
        Driver.View(nameof(ScenarioLogView));
        Assert.Single(ViewService.Instance.GetView<ScenarioLogView>()!.Object.GetAllBelow<ScenarioLog>());
    }

    [Fact]
    public void A_faulty_script_reaches_its_end_and_leaves_the_next_one_to_be_seen_and_touched()
    {
        Play("Dance|1", "ShowCharacter|1", "PlayBgm", "Fade", "Wait|soon", "AnimationWindow", "Selection|nowhere", "Talk||A|One", "Fade|True|Black|100");
        ExpectPage("One");
        Tap();
        Driver.Expect("TheEnd");
        foreach (var told in (string[])["Dance : action", "command [Fade]", "command [AnimationWindow]"])
            Assert.Single(Entries, entry => entry.Text.Contains(told));
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));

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
        StepBack();
        ExpectPage("In the light");
        Driver.Expect("Curtains/Cover");
        Driver.ExpectNone("SceneChange");
    }

    [Fact]
    public void A_story_that_goes_round_without_ever_waiting_can_be_skipped()
    {
        Play("Label|again", "ChageWindow", "Selection|again");
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("TheEnd");
    }

    [Fact]
    public void A_story_that_reads_on_by_itself_stops_for_a_finger_and_the_back_key_brings_a_hidden_interface_back()
    {
        Play("Talk||A|One", "Talk||B|Two||||||MessageWait", "Talk||C|Three", "Talk||D|Four");
        Driver.Tap("Auto");
        Driver.Expect("\"Three\"");
        Tap();
        Driver.Wait(10);
        ExpectPage("Three");
        Driver.Tap("Handle");
        Driver.Tap("Hide");
        Driver.Expect("Restore");
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone("Restore");
        Tap();
        ExpectPage("Four");
    }

    [Theory]
    [InlineData(TextSpeedType.Moment)]
    [InlineData(TextSpeedType.Normal)]
    public void A_story_that_reads_on_by_itself_leaves_time_to_read_at_every_speed_and_rests_at_its_end(TextSpeedType speed)
    {
        UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!.TextDisplaySpeed = (int)speed;
        // At the usual speed its letters take five seconds.
        Play($"Talk||A|{new string('x', 100)}", "Talk||B|Two");
        Driver.Tap("Auto");
        Driver.Wait(6);
        Driver.ExpectNone("\"Two\"");
        Driver.Wait(2);
        ExpectPage("Two");
        Driver.Expect("TheEnd");
        Driver.Wait(1);
        Tap();
        Driver.ExpectNone("TheEnd");
    }

    [Fact]
    public void The_interface_that_hides_while_the_last_page_turns_leaves_the_end_to_be_seen()
    {
        Play("Talk||A|One");
        ExpectPage("One");
        Driver.Tap("Handle");
        Driver.Wait(1);
        Driver.Tap("Hide");
        Tap();
        Driver.Expect("TheEnd");
        Driver.Wait(2);
        Driver.Expect("TheEnd");
        Driver.ExpectNone("Restore");
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
    }

    [Fact]
    public void A_voice_without_a_name_leaves_its_page()
    {
        Play("PlayVoice", "Talk||A|One", "PlayVoice|", "Talk||B|Two", "PlayVoice|nobody", "Talk||<color=red>C</color>|<size=90>Three", "Talk||D|Four");
        foreach (var page in (string[])["One", "Two", "<size=90>Three", "Four"])
        {
            ExpectPage(page);
            Tap();
        }
        Driver.Expect("TheEnd");
    }

    [Fact]
    public void A_story_goes_on_without_voices_and_without_what_is_missing_and_a_name_is_shown_as_it_was_typed()
    {
        // The tag that shows a bracket keeps the others from being obeyed.
        const string greeting = "\"Hello, <lt>b>Bo<lt>/b>!\"";
        UserService.Instance.StructCache.Get<UserStruct>()!.FirstName = "<b>Bo</b>";
        LocalDataService.Instance.Data!.IsMuteVoice = true;
        Play("Talk||A|Hello, <firstname>!||350010101001", "PlayBgm|Bgm/999||True", "PlaySe|door|999|True", "ShowStill|999", "Talk||B|Two||999", "HideStill",
            "StopSe|door", "StopBgm", "PlayVoice|350010101001", "Talk||C|Three");
        Driver.Until(static () => !Window.IsShowingMessage() && ScenarioPlayer.Instance.ScenarioPlayIndex > 0, static () => "There is no page.");
        Driver.Expect(greeting);
        Assert.DoesNotContain(SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)), static player => player.IsPlaying);
        Tap();
        ExpectPage("Two");
        StepBack();
        Driver.Expect(greeting);
        Tap(2);
        ExpectPage("Two");
        Tap();
        ExpectPage("Three");
        Tap();
        Driver.Expect("TheEnd");
        Assert.False(ErrorService.Instance.IsShow);
    }

    [Fact]
    public void Quick_fingers_and_the_back_key_leave_one_story_that_ends_once()
    {
        Driver.Wait(1);
        ViewService.Instance.AddView(new ScenarioView.Context { ScenarioPlayStruct = new() { CommandList = new() { ListData = [new()
        {
            CommandName = "Talk",
            Parameters = ["", "A", "One"],
        }] } } });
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
        Assert.NotNull(ViewService.Instance.GetView<HomeView>());
        Assert.False(ErrorService.Instance.IsShow || InputService.Instance.IsLocked);
    }

    [Fact]
    public void A_voice_ends_with_its_page_and_a_story_leaves_nothing_behind()
    {
        Driver.Wait(2);
        var before = Measure();
        var music = BgmService.Instance.CuePathName;
        Play("PlayVoice|720010031", "PlayVoice|720020031", "Talk||A|One|||||InputWait|2", "Talk||B|Two||720030031", "Talk||C|Three");
        ExpectPage("One");
        Assert.Equal(2, VoiceCount());
        Driver.Tap("Log");
        Driver.View(nameof(ScenarioLogView));
        Driver.Wait(5);
        Assert.Equal(0, VoiceCount());
        Driver.Tap("Rows/Log");
        Assert.Equal(1, VoiceCount());
        Driver.Tap("Close");
        Driver.ExpectNone(nameof(ScenarioLogView));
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
        Tap();
        Assert.Equal(0, VoiceCount());
        ExpectPage("Three");
        Tap();
        Driver.Expect("TheEnd");
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
        Driver.Wait(2);
        Assert.Equal(before, Measure());
        Assert.True(BgmService.Instance.IsPlaying && BgmService.Instance.CuePathName == music);

        static int VoiceCount() => SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)).Count(static player => player.IsPlaying);
    }

    [Fact]
    public void Music_and_noises_step_back_with_the_page_and_end_with_the_story()
    {
        Driver.Wait(2);
        var before = Measure();
        var music = BgmService.Instance.CuePathName;
        Play("PlayBgm|Bgm/651000011||True", "PlaySe|waves|660000021|True", "Talk||A|One", "PlayBgm|Bgm/651000001||True", "StopSe",
            "PlaySe|steps|660000037|True", "Talk||B|Two", "Talk||C|Three");
        ExpectHeard("One", "Bgm/651000011", "660000021");
        Tap();
        ExpectHeard("Two", "Bgm/651000001", "660000037");
        StepBack();
        ExpectHeard("One", "Bgm/651000011", "660000021");
        Tap();
        ExpectHeard("Two", "Bgm/651000001", "660000037");
        Driver.Press(KeyCode.Escape);
        Driver.Tap("\"Yes\"");
        Driver.Expect("TheEnd");
        Assert.Empty(Loops());
        Driver.Wait(1);
        Tap();
        Driver.ExpectNone(nameof(ScenarioView));
        Driver.Wait(3);
        Assert.True(BgmService.Instance.IsPlaying && BgmService.Instance.CuePathName == music);
        Assert.Equal(before, Measure());

        void ExpectHeard(string page, string wanted, string noise)
        {
            ExpectPage(page);
            Driver.Wait(2);
            Assert.Equal((wanted, true), (BgmService.Instance.CuePathName, BgmService.Instance.IsPlaying));
            Assert.Equal([noise], Loops());
        }

        static string[] Loops() =>
            [.. SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Se)).Where(static player => player is { IsPlaying: true, Loop: true })
                .Select(static player => player.CueName)];
    }

    [Fact]
    public void Places_step_back_with_the_page_and_the_next_story_begins_with_none()
    {
        Play("Background|1", "Background|0|150", "Talk||A|One", "Background|2|100|100|5000", "Background|3", "Background|4", "Talk||B|Two", "Talk||C|Three");
        ExpectPlace("One", "1", 1.5f);
        // The tap that completes the page also ends the way to its look.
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
        Assert.Equal((1, false), (Place().Transform.Scale.X, Place().Enabled));

        void ExpectPlace(string page, string id, float scale)
        {
            ExpectPage(page);
            Driver.Wait(0.5);
            Assert.Contains($"ScenarioBackground/{id}/", Place().Sprite!.Path);
            Assert.Equal((scale, true), (Place().Transform.Scale.X, Place().Enabled));
        }

        static Image Place() => ScenarioPlayer.Instance.Object.Find("Stage/Background/Place/Picture")!.Get<Image>()!;
    }

    [Fact]
    public void A_story_counts_as_read_when_the_server_knows_it_and_is_paid_once()
    {
        ReadFirst("drop scenario/finish");
        Assert.True(IsNew());
        // Done, but the answer was lost: the stones are there all the same.
        ReadFirst("lose scenario/finish");
        Assert.False(IsNew());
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
    public void The_next_story_is_found_among_those_of_idols_cards_and_events_too(string next)
    {
        Driver.Open(nameof(ScenarioSelectView));
        // A locked one of the same id is passed over.
        UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData.Add(new() { ScenarioId = next });
        ViewService.Instance.AddView(new ScenarioView.Context
        {
            ScenarioPlayStruct = new(TutorialService.TutorialScenarioId001),
            ScenarioInfo = new() { NextScenarioId = next },
        });
        Driver.Expect("ToBeContinued");
        Driver.Wait(1);
        Tap();
        Driver.View(nameof(ItemAcceptPopupView));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(CommonConfirmView));
        Driver.Tap("\"Read On\"");
        Driver.Until(static () => LoadingService.Instance.IsActiveShortLoading, static () => "Nothing tells that the next story is loading.");
        Driver.Until(() => ScenarioPlayer.Instance.ScenarioPlayStruct?.ScenarioId == next, static () => "Another story is played, or none.");
        Driver.Until(static () => !LoadingService.Instance.IsActiveShortLoading, static () => "The indicator stays over the story.");
    }

    [Fact]
    public void The_log_of_a_long_story_opens_at_once()
    {
        Play([.. Enumerable.Range(1, 300).Select(static page => $"Talk|1|Hinori|Page {page}|||||NoWait|1"), "Click"]);
        Driver.Until(static () => ScenarioPlayer.Instance.ScenarioPlayIndex == 301, static () => "It has not been read.", 600);
        var began = System.Diagnostics.Stopwatch.StartNew();
        Driver.Tap("Log");
        Driver.View(nameof(ScenarioLogView));
        Assert.True(began.Elapsed.TotalSeconds < 0.3, $"{began.Elapsed.TotalSeconds:0.00} s");
        Driver.Expect("\"Page 300\"");
    }

    [Fact]
    public void A_script_copied_out_of_a_table_is_played_as_it_stands_there()
    {
        Driver.Open(nameof(DebugScenarioView));
        Loop.Input.Clipboard.Text = "# A greeting\r\n\r\nTalk,,\"The \"\"boss\"\"\",\"One, two, three\",,,,,InputWait,98\r\nClick\r\n";
        Driver.Tap("Paste");
        Driver.Expect("\"2 commands\"");
        Driver.Tap("PlayScript");
        ExpectPage("One, two, three");
        Driver.ExpectText("Name", "The \"boss\"");
    }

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

    private void Tap(int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            Driver.Tap("640,300");
            Frames(3);
        }
    }

    private void StepBack()
    {
        ScenarioPlayer.Instance.BackPrevious();
        Frames(3);
    }

    private void ExpectPage(string text)
    {
        Driver.Expect($"\"{text}\"");
        Driver.Until(static () => !Window.IsShowingMessage(), static () => "The page is not complete.");
    }
}
