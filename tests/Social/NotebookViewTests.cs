/*
 * Opens and leaves the jukebox, the feed and the radio at awkward moments and checks what is
 * heard, shown and saved afterwards. Most tests go home first, because the home music must return
 * when a program is left. Sound is judged by the music that the music service wants, by the number
 * of voices playing and by the number of sounds in the loop. Lines and Player read the screens
 * directly, so the radio show or the jukebox must be open when they are used. Rewards are checked
 * through the friend points in the client's cache.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Social;

/// <summary>Tests the programs of the laptop on the home screen (jukebox, feed and radio) with a player in a hurry.</summary>
public sealed class NotebookViewTests : PlayedGame
{
    private const string HomeMusic = "Bgm/651000011";

    private static BgmService Music => BgmService.Instance;

    /// <summary>
    /// The player belongs to the jukebox, not to the song's details, so it can be reached while the
    /// details lie on top, and it goes on after they close.
    /// </summary>
    private static JukeboxPlayer Player => ViewService.Instance.GetView<JukeboxView>()!.Get<JukeboxPlayer>()!;

    /// <summary>Whether a voice is playing.</summary>
    private static bool IsHeard => Speaking() > 0;

    [Theory, InlineData("Ways/Home"), InlineData("Ways/Back"), InlineData("Escape")]
    public void Leaving_the_jukebox_restarts_the_home_music(string way)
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
        // The second tap follows at once, so song 610000002 is passed over before it has really
        // been played. The checks below expect the third song, and only one sound playing.
        Driver.Tap("Buttons/Next");
        Driver.Wait(1);
        Assert.Equal("LiveMusic/610000003", Music.WantedPathName);
        Assert.Equal(1, Loop.Sound.PlayingCount);
        Driver.ExpectText("Side/Title", "Letters to the Moon");
        // The home button leaves the details and the jukebox in one step, while the two ways back
        // need a step for each.
        if (way != "Ways/Home")
        {
            // The first step back closes the song's details. In the jukebox below, the song goes on.
            Leave(way);
            Driver.ExpectNone(nameof(JukeBoxMusicDetailView));
            Driver.Wait(0.5);
            Assert.True(Player.Position > 1);
        }
        Leave(way);
        Driver.View(nameof(HomeView));
        Driver.Wait(1);
        Assert.Equal((HomeMusic, true), (Music.WantedPathName, Music.IsLoop));
        // About a second has passed since home appeared, so a position between 0.5 and 3 seconds
        // shows that the music has begun anew.
        Assert.InRange(Music.Player.Time, 0.5f, 3);
        Assert.Contains("jukebox/play", TakeRequests("/api/"));
        Driver.Open(nameof(JukeboxView));
        // The first and third songs have been played, so they are no longer new. The second was
        // only passed over and must still be new.
        Assert.Equal([false, true, false], Player.Object.GetAllBelow<JukeboxMusicObject>().Take(3).Select(static jacket => jacket.IsNew));
        Driver.ExpectNoError();
    }

    [Fact]
    public void A_song_of_the_jukebox_is_paused_while_the_timing_calibration_is_open()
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
        // After one second of playing, the song must be about one second further. Had it run on
        // silently during the pause of five seconds, it would be far beyond the upper limit of 2.
        Assert.InRange(Player.Position, place + 0.5f, place + 2);
        // Objects of the same anonymous type are compared by their values, so one assertion checks
        // all three and a failure shows them together.
        Assert.Equal(new { IsPlay = true, IsStarted = true, PlayingCount = 1 }, new { Player.State.IsPlay, Player.State.IsStarted, Loop.Sound.PlayingCount });
    }

    /// <summary>
    /// The music is paused because the manual clock decodes it on the main thread. The memory that this allocates must not be counted.
    /// </summary>
    [Theory]
    [InlineData(nameof(NotePCView)), InlineData(nameof(JukeboxView)), InlineData(nameof(JukeBoxMusicDetailView)), InlineData(nameof(RadioView))]
    public void The_laptops_programs_allocate_no_memory_while_they_wait_for_the_player(string view)
    {
        GoHome();
        Driver.Open(view);
        // Memory allocated while the screen opens doesn't matter here, so the measurement waits
        // until that is over.
        Driver.Wait(2);
        Music.Player.Pause();
        Driver.Wait(2);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(10)));
    }

    [Fact]
    public void The_explanation_of_the_laptop_is_shown_only_at_the_first_visit()
    {
        GoHome();
        // The first tap on the laptop must lead to the explanation, while the second one further
        // down must open the laptop itself.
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
        // After a visit to the feed, the laptop's badge must count only what is still new.
        Driver.Tap("Feed");
        Driver.View(nameof(SNSView));
        Driver.Tap("Ways/Back");
        Driver.View(nameof(HomeView));
        Assert.Equal(2, UserService.Instance.StructCache.Get<MenuNoticeList>()!.ListData.Find(static notice => notice.Type == MenuType.NotePc)!.Count);
        Driver.ExpectNoError();
    }

    [Fact]
    public void After_a_restart_a_song_once_played_is_not_new_and_a_liked_post_is_still_liked()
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
        // After the restart the client knows only what the server has saved, so the checks below
        // prove that playing and liking were both reported.
        Restart();
        GoHome();
        Driver.Open(nameof(JukeboxView));
        // Only the first song has been played this time, so the second and third are still new.
        Assert.Equal([false, true, true], Player.Object.GetAllBelow<JukeboxMusicObject>().Take(3).Select(static jacket => jacket.IsNew));
        Driver.Open(nameof(SNSView));
        Driver.Expect("Post1");
        // Post1 is the second post in the list, so only the middle value is true.
        Assert.Equal([false, true, false],
            ViewService.Instance.GetView<SNSView>()!.Object.GetAllBelow<SnsContentObject>().Take(3).Select(static post => post.IsPressed));
    }

    [Fact]
    public void Only_one_post_of_the_feed_is_read_out_at_a_time_and_none_after_leaving_the_feed()
    {
        GoHome();
        Driver.Open(nameof(SNSView));
        Driver.Tap("Post1/Icon");
        Driver.Tap("Voice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        // Moving on to the next post doesn't stop the voice of the one before. Only the tap on
        // Voice below replaces it, and if both were heard, the count would be 2.
        Driver.Tap("Next");
        Assert.Equal(1, Speaking());
        Driver.Tap("Voice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        // Liking a post must not disturb the voice that is reading it.
        Driver.Tap("Nice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        Driver.Tap("Voice");
        Driver.Wait(1);
        Assert.Equal(1, Speaking());
        // The first press of the back key closes the opened post. In the feed below, the voice goes on.
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone("Reader");
        Assert.True(IsOpen<SNSView>());
        Assert.Equal(1, Speaking());
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Assert.Equal(0, Speaking());
    }

    [Fact]
    public void A_letter_to_the_radio_needs_text_and_can_be_sent_from_Monday_to_Saturday()
    {
        GoHome();
        Driver.Open(nameof(RadioPostView));
        // The letter is still empty, so it can't be sent.
        Assert.False(IsUsable());
        // Spaces are text too.
        Driver.Tap("Letter");
        Driver.Type(" ");
        Assert.True(IsUsable());
        Driver.Press(KeyCode.Backspace);
        Assert.False(IsUsable());
        // Four days later it is Sunday, when no letters can be sent.
        Server.Switches.Set("skip 345600");
        Driver.Open(nameof(RadioView));
        Driver.Expect("Closed");
        Driver.ExpectNone("Posted");

        static bool IsUsable() =>
            ViewService.Instance.GetView<RadioPostView>()!.Object.GetAllBelow<StandardButton>().Single(static button => button.Name == "Send").Interactable;
    }

    [Fact]
    public void A_radio_show_left_early_stays_new_and_gives_its_reward_only_once()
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
        // The server gives the reward, but its reply is lost. After the restart the points must
        // have risen by 100 all the same, and not by 200.
        Server.Switches.Set("lose radio/firstplay");
        Driver.Tap("Skip");
        RestartAfterError();
        Assert.Equal(points + 100, Points());
        Driver.Open(nameof(RadioView));
        Driver.ExpectNone("Listen/New");
        Driver.Tap("Listen");
        Driver.View(nameof(RadioListenView));
        Driver.Expect("Skip");
        Driver.Tap("Skip");
        Driver.View(nameof(RadioView));
        Assert.Equal(points + 100, Points());
        // Both uses of Skip are covered, because the earlier requests were taken away before the
        // first one. The second time, the client already knows that the show has been heard and
        // asks for no reward.
        Assert.Single(TakeRequests("/api/"), "radio/firstplay");
        Driver.ExpectNoError();
    }

    /// <summary>
    /// A show that isn't adopted ends with the list of rewards, even an empty one. An adopted one
    /// without a reward returns straight to the radio.
    /// </summary>
    [Theory]
    [InlineData(false, nameof(ItemAcceptPopupView))]
    [InlineData(true, nameof(RadioView))]
    public void The_first_listening_without_a_reward_ends_with_an_empty_list_or_with_no_prize(bool isAdopted, string end)
    {
        GoHome();
        Driver.Open(nameof(RadioListenView));
        Driver.Expect("Skip");
        // This is the client's own copy of the show. It is changed before the show ends, because
        // its end decides by these values what to open.
        var show = UserService.Instance.StructCache.Get<RadioPlayStruct>()!;
        show.IsAdopted = isAdopted;
        show.Present.PresentGoodsList.ListData.Clear();
        Driver.Tap("Skip");
        Driver.View(end);
        Driver.Wait(1);
        if (!isAdopted) Driver.Tap("\"OK\"");
        Driver.View(nameof(RadioView));
    }

    [Fact]
    public void Leaving_a_radio_show_as_it_begins_stops_its_voices_and_restores_the_home_music()
    {
        GoHome();
        Driver.Open(nameof(RadioListenView));
        var opened = Loop.Time.Frame;
        Driver.Expect("Skip");
        // Number of frames until the radio show's own music begins. The test leaves the show in each of the last frames before that.
        var frames = Loop.Time.Frame - opened;
        // If the music begins after 200 frames, for example, the rounds leave the show after 200,
        // 199 and so on down to 193 frames.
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
    public void A_radio_show_that_ends_below_a_pop_up_stays_open_until_the_pop_up_is_closed()
    {
        GoHome();
        // The order matters: the first time, the show ends with its reward, and the second time
        // the reward has already been given, so it leads straight back to the radio.
        foreach (var end in (string[])[nameof(ItemAcceptPopupView), nameof(RadioView)])
        {
            Driver.Open(nameof(RadioListenView));
            Driver.Expect("Skip");
            Driver.Tap("Bar/Menu");
            Driver.View(nameof(HeaderMenuPopupView));
            // The menu covers the Skip button, so the show is ended by calling its method.
            ViewService.Instance.GetView<RadioListenView>()!.Skip();
            Driver.Wait(3);
            // The views are listed from the bottom to the top. The show must still be open below
            // the menu, and nothing may have opened above it.
            Assert.Equal([nameof(RadioListenView), nameof(HeaderMenuPopupView)],
                ViewService.Instance.GetViews<TivaneViewBase>().Select(static view => view.GetType().Name));
            Driver.Press(KeyCode.Escape);
            Driver.View(end);
        }
    }

    [Fact]
    public void A_radio_show_without_voices_runs_to_its_end()
    {
        GoHome();
        // The matching names are copied to an array first, so that the loop doesn't remove entries
        // from the collection it is going through.
        foreach (var cue in BindoraService.Instance.VerdoIndex.CueIndex.Keys.Where(static cue => cue.StartsWith("730")).ToArray())
            BindoraService.Instance.VerdoIndex.CueIndex.Remove(cue);
        Driver.Open(nameof(RadioListenView));
        // The talk also waits if the player pauses it before its first line.
        Driver.Tap("Buttons/Pause");
        Driver.Wait(5);
        Assert.Equal(0, Lines());
        Driver.Tap("Buttons/Play");
        Driver.Expect("LeftTalk");
        Driver.Wait(1);
        Assert.False(IsHeard);
        Driver.Wait(2);
        Driver.Tap("Buttons/Pause");
        Driver.Wait(5);
        // A line that was already due has had five seconds to appear. From here on, the number
        // must not change during ten more seconds of the pause.
        var lines = Lines();
        Driver.Wait(10);
        Assert.Equal(lines, Lines());
        Driver.Tap("Buttons/Play");
        Driver.View(nameof(ItemAcceptPopupView), 150);
        // The whole talk has been shown now, so this is the number that skipping must also
        // produce.
        lines = Lines();
        Driver.Tap("\"OK\"");
        Driver.View(nameof(RadioView));
        // A player who skips the radio show gets the same number of lines to read.
        Driver.Tap("Listen");
        Driver.View(nameof(RadioListenView));
        Driver.Tap("Skip");
        Assert.Equal(lines, Lines());
    }

    [Theory, InlineData("quiet"), InlineData("status 404")]
    public void A_radio_show_begins_even_if_its_voices_cannot_be_downloaded(string fault)
    {
        GoHome();
        Server.Switches.Set(fault + " voice-radio");
        Driver.Open(nameof(RadioListenView));
        Driver.Wait(13);
        // The talk must have begun after 13 seconds despite the failed downloads, but it must not
        // have rushed through its lines for lack of voices.
        Assert.InRange(Lines(), 1, 3);
        Assert.False(IsHeard);
        // The failed downloads are expected to log warnings, so these are removed. Entries of any
        // other kind stay.
        Entries.RemoveAll(static entry => entry.Kind == LogKind.Warning);
    }

    private static int Speaking() => SoundUlvoService.Instance.GetSoundPlayers("Voice").Count(static player => player.IsPlaying);

    /// <summary>
    /// Each line of the talk is an object of its own below the view, so their number shows how far
    /// the talk has come.
    /// </summary>
    private static int Lines() => ViewService.Instance.GetView<RadioListenView>()!.Object.GetAllBelow<RadioTalk>().Count;

    private static int Points() => UserService.Instance.StructCache.Get<UserMoneyStruct>()!.FriendPoint;

    /// <summary>
    /// "Escape" stands for the back key, and any other value is the name of a button to tap.
    /// </summary>
    private void Leave(string way)
    {
        if (way == "Escape") Driver.Press(KeyCode.Escape);
        else Driver.Tap(way);
    }
}
