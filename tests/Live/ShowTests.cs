/*
 * Starts real lives in the whole game and inspects the stage while the song runs. Most tests go
 * through Begin, which opens a fixed song for a player chosen on the server; some change the deck
 * or the settings between the two steps of Begin. They then wait for a position in the song, cause
 * an event such as a skill, a pause or a jump near the end, and compare what is visible or
 * audible. Shown, FramesApart, OffBeat and CutIn turn the state of monitors, dancers and voices
 * into values that can be compared.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Tests what the stage shows during a song, in the whole game: movies on the monitors, dancers, effects and pauses.</summary>
public sealed class ShowTests : PlayedGame
{
    /// <summary>Id of a card that has no skill movie.</summary>
    private const string Unfilmed = "100802";

    /// <summary>
    /// Player and Monitors exist only while a live is open, so they must not be used after the
    /// stage has closed.
    /// </summary>
    private static SoundGamePlayer Player => SoundGamePlayer.Instance;

    private static LiveMonitorManager Monitors => Player.Get<LiveMonitorManager>()!;

    [Fact]
    public void The_monitors_movies_follow_the_song_and_a_skill_movie_replaces_one_until_it_ends()
    {
        Begin();
        Assert.Empty(Shown());
        Assert.Equal("2", Player.LiveStartStruct!.LiveMusic!.LiveStage);
        Assert.Equal("2", Player.LiveStartStruct.LiveMusic.LiveFloor);
        Assert.Equal(9, Player.LiveStartStruct.MonitorMovieList!.ListData.Count);
        // Equal numbers mean that everything requested for the stage has been loaded by the time
        // the live begins.
        Assert.Equal(Player.GetLoadCallNum(), Player.GetLoadedCallNum());
        var (packages, packs) = (new List<string>(), new List<string>());
        // The dress of each idol in the unit has to be among the packages named for the live, or a
        // dancer could not be loaded.
        LiveHelper.GetUseLiveAssetNames(Player.LiveStartStruct, ref packages, ref packs);
        Assert.All(Player.LiveStartStruct.LiveUserDeck!.LiveUserDeckSlotList!.ListData, slot =>
            Assert.Contains(QIR.CORVANTE.AssetBundleService.Instance.GetAssetBundleName(MiniCharacterHelper.GetCharacterPath(slot.DressId)), packages));
        Until(static () => Player.GetSoundTime() > 1000);
        // The movies and the dancers must match the song again, even after a frame that took a second.
        foreach (var stall in (double[])[0, 1, 0.3])
        {
            // One frame of the given length, in seconds, and three ordinary ones in which movies
            // and dancers may catch up. After that, two movie frames and 20 milliseconds are the
            // most they may be off.
            Frames(1, stall);
            Frames(3);
            Assert.All(Films(), static film => Assert.InRange(FramesApart(film), -2, 2));
            Assert.All(Enumerable.Range(0, 6), static slot => Assert.InRange(OffBeat(Dancer(slot)), -20, 20));
        }
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());

        Monitors.OnSkillMonitor(0, 0);
        Frames(3);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        Assert.True(Player.IsNowUseSkillMonitor());
        Player.Pause(true);
        // The pause lasts longer than the 2.2 seconds after which the movie has ended below. If it
        // ran on during the pause, the card would be gone by now.
        Driver.Wait(3);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        Player.Pause(false);
        Driver.Wait(2.2);
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Assert.False(Player.IsNowUseSkillMonitor());
        // The song's movie must come back at the song's present position, not where it was
        // replaced.
        Assert.All(Films(), static film => Assert.InRange(FramesApart(film), -2, 2));

        // If the movie of a card's skill starts together with the song's next movie, the monitor shows the skill's movie. If the skill's movie is
        // already visible, the song's next movie replaces it. The monitor never becomes dark in between.
        Turn(LiveEffectRecorder.DataFlag.Chorus);
        Monitors.OnSkillMonitor(0, 0);
        // No frame has passed since the two calls, so the old movie must still be visible while
        // the new one gets ready.
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Frames(5);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        // Now the order is reversed: the skill movie is already showing when the song asks for its
        // next movie, and after three frames the song's movie wins.
        Turn(LiveEffectRecorder.DataFlag.Chorus);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        Frames(3);
        Assert.Equal(["Center calm", "Left lively", "Right calm"], Shown());
    }

    /// <summary>
    /// Guards against a queue that waits for a movie that never starts, which would hold up the
    /// song and the skills of the cards behind it.
    /// </summary>
    [Fact]
    public void A_card_without_a_skill_movie_changes_no_monitor_and_the_next_card_is_shown()
    {
        GoToSongs();
        // The deck must be changed before the live starts, because the unit comes with the data of
        // the live.
        Lead(Unfilmed);
        StartLive();
        // The leader's skill acts before the song begins. The song must not wait for a skill movie, because the leader's card has none.
        Until(static () => Player.GetSoundTime() > 1000 && !Player.IsNowPlayCutIn() && !Player.IsNowUseSkillMonitor());
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        // Two skills in a row, the first by the leader without a movie, the second by the next
        // card. After one frame the leader's dancer performs but no monitor changes; four frames
        // later the second card's movie is up.
        Player.EnqueueVoice("", 0, 0, 0);
        Player.EnqueueVoice("", 0, 1, 1);
        Frames(1);
        Assert.True(Dancer(0).PlaySkillFlag);
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Frames(4);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
    }

    [Fact]
    public void The_movie_voice_and_motion_of_a_skill_stop_in_a_pause_and_continue_together()
    {
        Begin();
        Until(static () => Player.GetSoundTime() > 1000 && !Player.IsNowPlayCutIn());
        Player.EnqueueVoice(Player.LiveStartStruct!.LiveUserDeck!.LeaderSkillVoiceId, 0, 0, 0);
        // Thirty frames are about half a second. The lower limit of 0.3 leaves room for the movie,
        // the voice and the motion to get going.
        Frames(30);
        var before = CutIn();
        Assert.All(before, static time => Assert.InRange(time, 0.3, 0.5));
        // Starts a sound effect right before the pause, so that the silence checked below covers
        // effects as well as the voice and the music.
        Player.PlaySe(SoundHelper.GetSeCueName((int)SeId.SeCheer));
        Frames(2);
        // Read again, because the two frames for the sound effect have moved all three on.
        before = CutIn();
        Player.Pause(true);
        Frames(3);
        var heard = Loop.Sound.Record();
        Driver.Wait(3);
        Loop.Sound.StopRecording();
        // Makes sure that there is a recording of more than half a second to judge. An empty one
        // would pass the check for silence as well.
        Assert.True(heard.Samples.Length > Sound.Rate);
        // Each sample has to be exactly zero; -1 means that no other value was found.
        Assert.Equal(-1, heard.Samples.IndexOfAnyExcept(0));
        Assert.All(CutIn().Zip(before), static time => Assert.Equal(time.First, time.Second, 0.01));
        Player.Pause(false);
        Frames(30);
        // All three must have advanced by the same half second since the pause began. One that
        // restarted or ran on during the pause would fall outside the range.
        Assert.All(CutIn().Zip(before), static time => Assert.InRange(time.First - time.Second, 0.4, 0.6));
    }

    /// <summary>
    /// The skill is called before the song's first movies appear, when no monitor shows anything.
    /// The skill movie therefore has nothing to return to, and must not stay on as a last picture.
    /// </summary>
    [Fact]
    public void A_monitor_without_a_movie_of_the_song_is_dark_again_after_a_skill_movie()
    {
        Begin();
        Monitors.OnSkillMonitor(0, 0);
        Frames(3);
        Assert.Equal(["Left card"], Shown());
        Driver.Wait(2.2);
        Assert.DoesNotContain("Left card", Shown());
        // Confirms the data that the tests rely on: the card called Unfilmed really has no movie,
        // while another card has one.
        Assert.Equal("", BindoraService.Instance.GetVerdoName(PathHelper.SkillUsmPath(Unfilmed)));
        Assert.NotEqual("", BindoraService.Instance.GetVerdoName(PathHelper.SkillUsmPath("110801")));
    }

    [Fact]
    public void With_simple_staging_the_monitors_show_still_pictures_and_there_are_no_particles()
    {
        GoToSongs();
        // The settings are sent after the songs are open but before the live starts, because the
        // stage is set up by them.
        var options = new UpdateUserOptionSettingsStruct
        {
            PlatformType = PlatformHelper.PlatformType,
            NotesSpeed = 3,
            LiveStagingType = LiveStagingType.Poor,
            ShouldDisplayLane = true,
        };
        APIService.Instance.Send("setting/update", options, static _ => { });
        Driver.Wait(1);
        StartLive();
        Until(static () => Player.GetSoundTime() > 500);
        // Single also checks that the stage is filmed by one camera of this name only. The size of
        // its target is the reduced picture of simple staging.
        var picture =
            Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<Camera>()).Single(static camera => camera.Name == "StageEye").Target!;
        Assert.Equal(new { Width = 826, Height = 480 }, new { picture.Width, picture.Height });
        // Dancers are the one thing that simple staging keeps.
        Assert.Equal(new { DisableMonitor = true, DisableEffect = true, DisableCyalume = true, DisableMiniCharactor = false },
            new { Player.DisableMonitor, Player.DisableEffect, Player.DisableCyalume, Player.DisableMiniCharactor });
        Assert.Empty(Shown());
        Assert.DoesNotContain(Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<ParticleSystem>()),
            static particles => particles is { IsPlaying: true });
        // Each of the three monitors has one still picture turned on, and with a sprite, so it
        // does not appear as an empty surface.
        var stills = Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<SpriteRenderer>())
            .Where(static still => still.Object.Name.StartsWith("Still") && still.Enabled).ToList();
        Assert.Equal(["StillA", "StillA", "StillA"], stills.Select(static still => still.Object.Name));
        Assert.All(stills, static still => Assert.NotNull(still.Sprite));
        // With simple staging, there are no particles for a full combo, and no confetti on the result screen.
        var finishes = Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<LiveSimpleEffect>(includeInactive: true))
            .Where(static finish => finish.Name is "FullCombo" or "AllPerfect").ToList();
        Assert.Equal(2, finishes.Count);
        // Nobody plays a full combo here, so the two effects are switched on by hand. Only then
        // would their particles be found, as the search below skips inactive objects.
        foreach (var finish in finishes) finish.Object.Active = true;
        Assert.Empty(finishes.SelectMany(static finish => finish.Object.GetAllBelow<ParticleSystem>()));
        Driver.Open(nameof(LiveResultView));
        Assert.DoesNotContain(ViewService.Instance.GetView<LiveResultView>()!.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<ParticleSystem>()),
            static particles => particles.Name == "Confetti");
    }

    /// <summary>
    /// Listens from the opening of the stage until the song's time passes zero, to find a gap
    /// between the sounds of the opening and the music.
    /// </summary>
    [Fact]
    public void There_is_no_silence_between_the_opening_of_the_stage_and_the_first_bar()
    {
        Begin();
        var heard = Loop.Sound.Record();
        Until(static () => Player.GetSoundTime() > 0);
        Loop.Sound.StopRecording();
        // The samples of two channels are interleaved, so five seconds have 5 × 2 × Rate samples.
        Assert.True(heard.Samples.Length > 5 * 2 * Sound.Rate);
        // Goes through the recording in steps of half a second, which is Rate samples for two
        // channels. Each step needs at least one sample louder than 0.002. What is left at the end
        // and too short for a step is not judged.
        for (var i = 0; i + Sound.Rate < heard.Samples.Length; i += Sound.Rate)
            Assert.True(heard.Samples.Slice(i, Sound.Rate).IndexOfAnyExceptInRange(-0.002f, 0.002f) >= 0, $"Silence after {i / 2.0 / Sound.Rate} s.");
    }

    [Fact]
    public void Each_rank_that_the_score_reaches_is_announced_and_stays_beside_the_score()
    {
        Begin();
        Until(static () => Player.GetSoundTime() > 500);
        Assert.Empty(Bursts());
        // Perfect notes are added until the gauge is just past the next mark, so each round
        // reaches one more rank. The letters of the earlier ranks must still be there, which is
        // why the expected list grows.
        for (var mark = 1; mark <= 3; mark++)
        {
            while (Player.GetLiveRankPar() <= Marks()[mark - 1]) Player.Taped(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
            Frames(2);
            Assert.Equal(((string[])["PassedB", "PassedA", "PassedS"])[..mark], Bursts());
            Driver.Expect("Fit/Rank");
        }

        // Computes where the ranks lie on the gauge, which is full at 1.25 times the score of rank
        // S. Rank S itself therefore lies at 1 / 1.25 = 0.8, and lower ranks in proportion to
        // their scores.
        static float[] Marks()
        {
            var ranks = Player.LiveStartStruct!.LiveMusic!.LiveScoreRankList!.ListData;
            var full = ranks.Find(static row => row.Rank == RankType.S)!.Score * 1.25f;
            return [.. ranks.Where(static row => row.Rank >= RankType.B).OrderBy(static row => row.Rank).Select(row => row.Score / full)];
        }

        static IEnumerable<string> Bursts() =>
            Player.Object.GetAllBelow<Animator>().Select(static burst => burst.Object.Name).Where(static name => name.StartsWith("Passed"));
    }

    [Fact]
    public void A_pause_hides_the_playing_field_and_all_animations_continue_where_they_stopped()
    {
        Begin();
        // Nobody taps, so the notes are missed on their own. This brings up the word of a miss,
        // one of the animations needed below.
        Until(static () => Player.MissCount > 3);
        // Starts four animations, which must stand still during a pause: the letter of a rank, the banner of a skill, the prompt to clap and the word
        // of a miss.
        while (Player.GetLiveRankPar() < 0.5f) Player.Taped(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
        var field = Player.Object.Find("Field")!;
        field.Find("Fit/Skill")!.Get<Animator>()!.SetBool("Fire", true);
        SoundGameSystem.Instance.EnableClap();
        // The second round shows that the animations still stand in the right place after having
        // been stopped and continued once.
        for (var pause = 0; pause < 2; pause++)
        {
            Frames(5);
            var before = Moving();
            // Checks that the four animations are really running; otherwise the comparison after
            // the pause could pass without them. Others may run as well.
            Assert.Superset(new HashSet<string> { "PassedB Show", "Skill Show", "Clap ClapTextIn", "TapResultObject LiveResultTextAnime" },
                before.Select(static shown => shown.State).ToHashSet());
            Driver.Press(KeyCode.Escape);
            Assert.True(Player.PauseFlag);
            Assert.Equal(0f, CanvasGroup.AlphaOf(field));
            Driver.Wait(1);
            Driver.Press(KeyCode.Escape);
            // The second press only starts a countdown. The playing field is already visible then,
            // but the game stays paused until the countdown ends.
            Assert.True(Player.PauseFlag);
            Assert.Equal(1f, CanvasGroup.AlphaOf(field));
            Until(static () => !Player.PauseFlag);
            // Compared in the first frame after the pause, so that hardly any time has been added.
            // The pairs rely on both lists coming from the scene in the same order.
            Assert.All(Moving().Zip(before), static pair =>
            {
                Assert.Equal(pair.Second.State, pair.First.State);
                Assert.Equal(pair.Second.Seconds, pair.First.Seconds, 0.05);
            });
        }

        // The pause button and the countdown are left out, because their animations start anew after each pause.
        static List<(string State, double Seconds)> Moving() =>
        [
            .. from root in Player.Object.Scene.Roots
               from animator in root.GetAllBelow<Animator>()
               where animator.Object.Name is not ("Pause" or "CountDown") && animator.CurrentState() is not null
               let state = animator.CurrentState()!
               select ($"{animator.Object.Name} {state.Name}", (double)animator.NormalizedTime() * state.Length),
        ];
    }

    /// <summary>
    /// Pauses while the closing of the live is due, to check that the interruption does not bring
    /// the playing field back for good.
    /// </summary>
    [Fact]
    public void After_a_pause_just_before_the_end_the_closing_still_hides_the_playing_field()
    {
        Begin();
        Until(static () => Player.GetSoundTime() > 1000);
        // The last note comes shortly before the end of the music, and the live ends a few seconds after the music.
        var cue = Player.LiveStartStruct!.LiveMusic!.SoundSource;
        var song = SoundUlvoService.Instance.GetCueSheet($"LiveMusic/{cue}.acb")!.LengthOf(cue);
        // The two ranges confirm the timing of the song that the jump below is built on: notes end
        // first, then the music, and the live last.
        Assert.InRange(song - Player.NotesRecorder.GetEndTime(), 200, 4000);
        Assert.InRange(Player.GetSoundMaxTime() - song, 2000, 4500);
        // Jumps to 1.5 seconds before the end and pauses when less than 0.3 seconds are left, well
        // after the music has ended.
        Player.SetBgmTime(Player.GetSoundMaxTime() - 1500);
        Until(static () => Player.GetSoundTime() > Player.GetSoundMaxTime() - 300);
        Driver.Press(KeyCode.Escape);
        Assert.True(Player.PauseFlag);
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        // Both are fetched while the live is still open, because the loop below goes on until its
        // scene has closed.
        var (live, field) = (Player.Object.Scene, Player.Object.GetAllBelow<LiveScoreCounter>()[0].Object.Parent!);
        Until(static () => Player.Get<LiveDirectedManager>()!.NowPhase == LiveDirectedManager.Phase.Result);
        // The three monitors must not become dark before the result screen opens.
        Assert.Equal(3, live.Roots.SelectMany(static root => root.GetAllBelow<MovieController>()).Count(static film => film.Get<MeshRenderer>()!.Enabled));
        // Looks at each frame until the scene closes, since a field that flashes up for a moment
        // would be a failure too. The field may be destroyed before the scene is gone, so its
        // existence is checked first.
        for (; Game.Scenes.Open.Contains(live); Frames(1)) Assert.False(field.Exists() && field.IsActive);
        Driver.View(nameof(LiveResultView));
    }

    /// <summary>
    /// The first chart gives four notes from three rows, so one row can count for more than one
    /// note. In the second, a row with too few values, one with control characters, a time too
    /// large for 64 bits and a negative value are all skipped, which leaves one note. An empty
    /// chart still plays to its end.
    /// </summary>
    [Theory]
    [InlineData("3000,0,0,0,\n3500,1,400,0,\n4000,2,0,9,\n", 4)]
    [InlineData("3000,0,0,0,\n-,\n\u0000\u0001,5,\n99999999999999999999,1,0,0,\n3500,-1,0,0,\n", 1)]
    [InlineData("", 0)]
    public void A_developers_own_chart_is_played_without_its_unreadable_rows(string chart, int notes)
    {
        Driver.Open(nameof(DebugSceneView));
        var file = $"{Loop.Storage.Folder}{LiveCommonRecorder.ResDir}610000001/notes_3.csv";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, chart);
        Driver.Tap("Charts");
        Driver.Tap("\"610000001/notes_3\"");
        Driver.Tap("Start");
        // At 5 seconds, all notes of the charts are over, the last being at 4 seconds. Nobody
        // taps, so the number of misses is the number of notes that were read.
        Until(static () => SoundGamePlayer.IsValid && Player.GetSoundTime() > 5000);
        Assert.Equal(notes, Player.MissCount);
        Assert.Equal(LiveDirectedManager.FinishType.Normal, Player.GetFinishType());
        Player.SetBgmTime(Player.GetSoundMaxTime() - 500);
        Driver.View(nameof(DebugSceneView), 60);
        Driver.Expect($"\"0 Perfect, 0 Great, 0 Good, {notes} Miss, Combo 0\"");
    }

    private void Begin()
    {
        GoToSongs();
        StartLive();
    }

    /// <summary>Makes the left monitor change to the movie for another part of the song.</summary>
    private static void Turn(LiveEffectRecorder.DataFlag melody)
    {
        // Hands the monitors a row made for the present moment, as if it came from the song's own
        // list of effects, so the test need not wait for the next part of the song.
        var row = new LiveEffectRecorder.LiveEffectAtom { Time = Player.GetSoundTime() };
        row.SetFlag((uint)(LiveEffectRecorder.DataFlag.Monitor | LiveEffectRecorder.DataFlag.Left | LiveEffectRecorder.DataFlag.On | melody), 0);
        Monitors.EffectCall(row);
    }

    /// <summary>Returns how many milliseconds a dancer's motion is behind the song.</summary>
    private static double OffBeat(DanceMiniCharacter dancer)
    {
        var dance = new DanceRecorder();
        // The dance belongs to the song that GoToSongs opens; the two ids have to be changed
        // together.
        dance.LoadDance(Game.Assets.Load<TextAsset>(LiveHelper.GetDanceDataName("610000003")).Bytes);
        dance.FitTurns();
        DanceRecorder.DanceAtom? now = null;
        // Finds the last row that the song has reached. The song must have passed the first row,
        // or there is nothing to compare with.
        for (var i = 0; dance.GetDanceArom(i, out var row) && row.Time <= Player.GetSoundTime(); i++) now = row;
        // Time since the row began, less the time that the motion has covered. With a row at
        // 10,000 ms that lasts 2000 ms, a song at 11,000 ms and a motion at 0.49, that is 1000 -
        // 980 = 20 ms behind.
        return Player.GetSoundTime() - now!.Time - dancer.anime!.NormalizedTime() * now.TurnTime;
    }

    private void GoToSongs()
    {
        Server.Switches.Set("player rich");
        Driver.Open("LiveSelectView MuiscId=610000003");
        Driver.Wait(1);
    }

    /// <summary>Makes a card the leader of the first unit.</summary>
    private void Lead(string card)
    {
        // The deck needs the id of the player's own copy, which is looked up among the owned
        // cards. The player must own the card, or Find returns null and the callback fails.
        APIHelper.SendOrFindCache("card/collect", new UserCardList(), owned =>
            APIService.Instance.Send("deck/edit",
                new UserDeckEditStruct { DeckIndex = 1, SlotIndex = 1, UserCardId = owned.ListData.Find(found => found.CardId == card)!.UserCardId },
                static _ => { }));
        Driver.Wait(1);
    }

    private static DanceMiniCharacter Dancer(int slot) => Player.Get<DanceCharacterEventBundle>()!.MiniCharacterList[slot]!;

    /// <summary>Returns for how many seconds the movie, the voice and the motion of the leader's skill have been playing.</summary>
    private static double[] CutIn()
    {
        var motion = Dancer(0).anime!;
        // All values are in seconds and in a fixed order, so that two calls can be paired up. The
        // movie has 24 frames per second, the voice counts in milliseconds, and a motion's place
        // is a fraction of its length. A voice that is not playing counts as 0.
        return
        [
            Monitors.MonitorDataList[(int)LiveMonitorManager.SkillMonitor.Left].MovieController!.ShownFrame / 24.0,
            Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<SoundUlvoLiveVoicePlayer>())
                .Max(static voice => voice.IsPlaying ? voice.AudioTime : 0) / 1000.0,
            motion.NormalizedTime() * motion.CurrentState()!.Length,
        ];
    }

    /// <summary>
    /// Skill movies are left out because they run from their own start and not in step with the
    /// song.
    /// </summary>
    private static IEnumerable<LiveMonitorManager.MonitorData> Films() =>
        Monitors.MonitorDataList.Where(static monitor => monitor is { Render.Enabled: true, Melody: not LiveMonitorManager.AddvancedMelody.Skill });

    /// <summary>
    /// Names each lit monitor with the kind of its movie, judged by the movie's name. Sorting by
    /// the monitor's name gives Center, Left, Right, whatever the order in the list. Dark monitors
    /// are left out, so an empty result means a dark stage.
    /// </summary>
    private static string[] Shown() =>
    [
        .. from monitor in Monitors.MonitorDataList
           where monitor.Render?.Enabled == true
           let kind = monitor.MovieName.Contains("Skill") ? "card" : monitor.MovieName.Contains("calm") ? "calm" : "lively"
           orderby monitor.Type.ToString()
           select $"{monitor.Type} {kind}",
    ];

    /// <summary>Returns how many frames a monitor's movie is behind the song. The movie repeats every 8 beats, at 84 beats per minute.</summary>
    private static double FramesApart(LiveMonitorManager.MonitorData film)
    {
        // One round lasts 8 × 60 / 84 = 5.71 seconds, or 137.1 frames, which is rounded up to 138.
        const double Round = 8 * 60 / 84.0;
        var count = Math.Ceiling((float)Round * 24);
        var apart = Player.GetSoundTime() / 1000.0 / Round % 1 * count - film.MovieController!.ShownFrame;
        // Takes the shorter way around the loop. If the song is at frame 1 and the movie still at
        // 137, the difference of -136 becomes 2: the movie is two frames behind, not far ahead.
        return apart > count / 2 ? apart - count : apart < -count / 2 ? apart + count : apart;
    }
}
