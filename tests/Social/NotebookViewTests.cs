using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>The programs of the troupe's notebook, as somebody uses them who is in a hurry.</summary>
public sealed class NotebookViewTests : PlayedGame
{
    private const string HomeMusic = "Bgm/651000011";

    private static BgmService Music => BgmService.Instance;

    private static JukeboxPlayer Player => ViewService.Instance.GetView<JukeboxView>()!.Get<JukeboxPlayer>()!;

    /// <summary>Somebody is speaking.</summary>
    private static bool IsHeard => Speaking() > 0;

    [Theory, InlineData("Ways/Home"), InlineData("Ways/Back"), InlineData("Escape")]
    public void Whoever_leaves_the_jukebox_hears_the_house_again_from_its_start(string way)
    {
        GoHome();
        Assert.Equal(HomeMusic, Music.WantedPathName);
        Driver.Open(nameof(JukeboxView));
        Assert.True(Music.Keep(HomeMusic));
        TakeRequests();
        Driver.Open(nameof(JukeBoxMusicDetailView));
        Driver.Wait(2);
        Assert.Equal("LiveMusic/610000001", Music.WantedPathName);
        Driver.Tap("Buttons/Next");
        Driver.Tap("Buttons/Next");
        Driver.Wait(1);
        Assert.Equal(("LiveMusic/610000003", 1), (Music.WantedPathName, Loop.Sound.PlayingCount));
        Driver.ExpectText("Side/Title", "Letters to the Moon");
        if (way != "Ways/Home")
        {
            // The first way back leads to the ring, where the song plays on.
            Leave(way);
            Driver.ExpectNone(nameof(JukeBoxMusicDetailView));
            Driver.Wait(0.5);
            Assert.True(Player.Position > 1);
        }
        Leave(way);
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        Assert.Equal((HomeMusic, true), (Music.WantedPathName, Music.IsLoop));
        Assert.InRange(Music.Player.Time, 0.5f, 3);
        Assert.Contains("jukebox/play", TakeRequests("/api/"));
        Driver.Open(nameof(JukeboxView));
        Assert.Equal([false, true, false], Player.Object.GetAllBelow<JukeboxMusicObject>().Take(3).Select(static jacket => jacket.IsNew));
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_song_waits_for_whoever_sets_his_timing_meanwhile()
    {
        GoHome();
        Driver.Open(nameof(JukeBoxMusicDetailView));
        Driver.Wait(3);
        Driver.Open(nameof(NotesHitAdjustmentPopupView));
        Driver.Wait(1);
        var place = Player.Position;
        Driver.Wait(5);
        Assert.Equal(place, Player.Position, 0.01f);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(NotesHitAdjustmentPopupView));
        Driver.Wait(1);
        Assert.InRange(Player.Position, place + 0.5f, place + 2);
        Assert.Equal((true, true, 1), (Player.State.IsPlay, Player.State.IsStarted, Loop.Sound.PlayingCount));
    }

    /// <summary>Music is decoded with the frames of the manual clock, and that is another matter.</summary>
    [Theory]
    [InlineData(nameof(NotePCView)), InlineData(nameof(JukeboxView)), InlineData(nameof(JukeBoxMusicDetailView)), InlineData(nameof(RadioView))]
    public void A_program_that_is_looked_at_leaves_no_garbage(string view)
    {
        GoHome();
        Driver.Open(view);
        Driver.Wait(2);
        Music.Player.Pause();
        Driver.Wait(2);
        Assert.Equal(0, Garbage.Of(() => Frames(10)));
    }

    [Fact]
    public void The_notebook_explains_itself_once()
    {
        GoHome();
        Driver.Tap("NotePC");
        Driver.View(nameof(TutorialImageDescriptionView));
        Driver.Tap("\"Skip\"");
        Driver.ExpectNone(nameof(TutorialImageDescriptionView));
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.Tap("NotePC");
        Driver.View(nameof(NotePCView));
        Driver.Wait(1.5);
        Assert.False(IsOpen<TutorialImageDescriptionView>());
        // Wherever it leads, the badge knows what is still new.
        Driver.Tap("Feed");
        Driver.View(nameof(SNSView));
        Driver.Tap("Ways/Back");
        Driver.View(nameof(HomeView));
        Assert.Equal(2, UserService.Instance.StructCache.Get<MenuNoticeList>()!.ListData.Find(static notice => notice.Type == MenuType.NotePc)!.Count);
        Driver.ExpectNoError();
    }

    [Fact]
    public void After_a_restart_a_song_is_known_and_a_like_still_there()
    {
        GoHome();
        Driver.Open(nameof(JukeBoxMusicDetailView));
        Driver.Wait(2);
        Driver.Open(nameof(SNSView));
        Driver.Tap("Post1/Icon");
        Driver.Tap("Nice");
        Driver.Wait(1);
        Driver.Tap("Ways/Home");
        Driver.View(nameof(HomeView));
        Restart();
        GoHome();
        Driver.Open(nameof(JukeboxView));
        Assert.Equal([false, true, true], Player.Object.GetAllBelow<JukeboxMusicObject>().Take(3).Select(static jacket => jacket.IsNew));
        Driver.Open(nameof(SNSView));
        Driver.Expect("Post1");
        Assert.Equal([false, true, false],
            ViewService.Instance.GetView<SNSView>()!.Object.GetAllBelow<SnsContentObject>().Take(3).Select(static post => post.IsPressed));
    }

    [Fact]
    public void One_post_is_read_out_at_a_time_and_none_after_the_feed()
    {
        GoHome();
        Driver.Open(nameof(SNSView));
        Driver.Tap("Post1/Icon");
        Driver.Tap("Voice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        Driver.Tap("Next");
        Assert.Equal(1, Speaking());
        Driver.Tap("Voice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        Driver.Tap("Nice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        Driver.Tap("Voice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        // The first way back leads to the feed, where she reads on.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone("Reader");
        Assert.Equal((true, 1), (IsOpen<SNSView>(), Speaking()));
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Assert.Equal(0, Speaking());
    }

    [Fact]
    public void A_letter_has_words_and_is_taken_from_Monday_to_Saturday()
    {
        GoHome();
        Driver.Open(nameof(RadioPostView));
        Driver.Tap("Letter");
        Driver.Type("   ");
        Driver.Press(KeyCode.Enter);
        Assert.False(IsUsable());
        Driver.Tap("Letter");
        Driver.Type("Toast.");
        Driver.Press(KeyCode.Enter);
        Assert.True(IsUsable());
        // On Sundays nobody takes any.
        Server.Switches.Set("skip 345600");
        Driver.Open(nameof(RadioView));
        Driver.Expect("Closed");
        Driver.ExpectNone("Posted");

        static bool IsUsable() =>
            ViewService.Instance.GetView<RadioPostView>()!.Object.GetAllBelow<StandardButton>().Single(static button => button.Name == "Send").Interactable;
    }

    [Fact]
    public void A_show_that_is_left_stays_new_and_its_end_comes_once()
    {
        GoHome();
        Driver.Open(nameof(RadioListenView));
        Driver.Wait(7);
        Assert.True(IsHeard);
        Driver.Tap("Ways/Back");
        Driver.View(nameof(RadioView));
        Assert.False(IsHeard);
        Driver.Expect("Listen/New");
        Driver.Wait(1);
        Assert.Equal(HomeMusic, Music.WantedPathName);
        Driver.Tap("Listen");
        Driver.View(nameof(RadioListenView));
        Driver.Expect("Skip");
        TakeRequests();
        var points = Points();
        Server.Switches.Set("lose radio/firstplay");
        Driver.Tap("Skip");
        StartAgain();
        Assert.Equal(points + 100, Points());
        Driver.Open(nameof(RadioView));
        Driver.ExpectNone("Listen/New");
        Driver.Tap("Listen");
        Driver.View(nameof(RadioListenView));
        Driver.Expect("Skip");
        Driver.Tap("Skip");
        Driver.View(nameof(RadioView));
        Assert.Equal(points + 100, Points());
        Assert.Single(TakeRequests("/api/"), "radio/firstplay");
        Driver.ExpectNoError();
    }

    [Fact]
    public void Whoever_leaves_as_a_show_begins_takes_nothing_along()
    {
        GoHome();
        Driver.Open(nameof(RadioListenView));
        var opened = Loop.Time.Frame;
        Driver.Expect("Skip");
        // The talk has music of its own, which begins in this frame.
        var frames = Loop.Time.Frame - opened;
        for (var early = 0; early < 8; early++)
        {
            Driver.Open(nameof(RadioListenView));
            Frames(frames - early);
            Driver.Press(KeyCode.Escape);
            Driver.View(nameof(RadioView));
            Driver.Wait(1);
            Assert.Equal((HomeMusic, false), (Music.WantedPathName, IsHeard));
        }
    }

    [Fact]
    public void A_show_that_has_ended_waits_for_what_lies_over_it()
    {
        GoHome();
        foreach (var end in (string[])[nameof(ItemAcceptPopupView), nameof(RadioView)])
        {
            Driver.Open(nameof(RadioListenView));
            Driver.Expect("Skip");
            Driver.Tap("Bar/Menu");
            Driver.View(nameof(HeaderMenuPopupView));
            ViewService.Instance.GetView<RadioListenView>()!.Skip();
            Driver.Wait(3);
            Assert.Equal([nameof(RadioListenView), nameof(HeaderMenuPopupView)],
                ViewService.Instance.GetViews<TivaneViewBase>().Select(static view => view.GetType().Name));
            Driver.Press(KeyCode.Escape);
            Driver.View(end);
        }
    }

    [Fact]
    public void A_show_without_voices_runs_to_its_end()
    {
        GoHome();
        foreach (var cue in BindoraService.Instance.VerdoIndex.CueIndex.Keys.Where(static cue => cue.StartsWith("730")).ToArray())
            BindoraService.Instance.VerdoIndex.CueIndex.Remove(cue);
        Driver.Open(nameof(RadioListenView));
        Driver.Expect("LeftTalk");
        Driver.Wait(1);
        Assert.False(IsHeard);
        Driver.Wait(2);
        Driver.Tap("Buttons/Pause");
        Driver.Wait(5);
        var lines = Lines();
        Driver.Wait(10);
        Assert.Equal(lines, Lines());
        Driver.Tap("Buttons/Play");
        Driver.View(nameof(ItemAcceptPopupView), 150);
        lines = Lines();
        Driver.Tap("\"OK\"");
        Driver.View(nameof(RadioView));
        // Whoever skips reads as many.
        Driver.Tap("Listen");
        Driver.View(nameof(RadioListenView));
        Driver.Tap("Skip");
        Assert.Equal(lines, Lines());
    }

    [Theory, InlineData("quiet"), InlineData("status 404")]
    public void A_show_begins_without_voices_that_don_t_come(string fault)
    {
        GoHome();
        Server.Switches.Set(fault + " voice-radio");
        Driver.Open(nameof(RadioListenView));
        Driver.Wait(13);
        Assert.InRange(Lines(), 1, 3);
        Assert.False(IsHeard);
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    private static int Speaking() => SoundUlvoService.Instance.GetSoundPlayers("Voice").Count(static player => player.IsPlaying);

    private static int Lines() => ViewService.Instance.GetView<RadioListenView>()!.Object.GetAllBelow<RadioTalk>().Count;

    private static int Points() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FriendPoint;

    private void Leave(string way)
    {
        if (way == "Escape") Driver.Press(KeyCode.Escape);
        else Driver.Tap(way);
    }
}
