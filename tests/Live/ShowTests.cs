using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>What the stage shows during a song, in the whole game.</summary>
public sealed class ShowTests : PlayedGame
{
    /// <summary>Has no film.</summary>
    private const string Unfilmed = "100802";

    private static SoundGamePlayer Player => SoundGamePlayer.Instance;

    private static LiveMonitorManager Monitors => Player.Get<LiveMonitorManager>()!;

    [Fact]
    public void Films_keep_to_the_song_and_a_card_is_seen_at_her_side_until_hers_is_over()
    {
        Begin();
        Assert.Empty(Shown());
        Assert.Equal(("2", "2", 9),
            (Player.LiveStartStruct!.LiveMusic!.LiveStage, Player.LiveStartStruct.LiveMusic.LiveFloor,
                Player.LiveStartStruct.MonitorMovieList!.ListData.Count));
        Assert.Equal(Player.GetLoadCallNum(), Player.GetLoadedCallNum());
        var (packages, packs) = (new List<string>(), new List<string>());
        LiveHelper.GetUseLiveAssetNames(Player.LiveStartStruct, ref packages, ref packs);
        Assert.All(Player.LiveStartStruct.LiveUserDeck!.LiveUserDeckSlotList!.ListData, slot =>
            Assert.Contains(QIR.CORVANTE.AssetBundleService.Instance.GetAssetBundleName(MiniCharacterHelper.GetCharacterPath(slot.DressId)), packages));
        Until(static () => Player.GetSoundTime() > 1000);
        // Two bars a round, whatever has held up the game.
        foreach (var stall in (double[])[0, 1, 0.3])
        {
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
        Driver.Wait(3);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        Player.Pause(false);
        Driver.Wait(2.2);
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Assert.False(Player.IsNowUseSkillMonitor());
        Assert.All(Films(), static film => Assert.InRange(FramesApart(film), -2, 2));

        // A card that comes with the song's next film covers it; one that is there already makes room. No monitor is dark meanwhile.
        Turn(LiveEffectRecorder.DataFlag.Chorus);
        Monitors.OnSkillMonitor(0, 0);
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Frames(5);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        Turn(LiveEffectRecorder.DataFlag.Chorus);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
        Frames(3);
        Assert.Equal(["Center calm", "Left lively", "Right calm"], Shown());
    }

    [Fact]
    public void A_card_without_a_film_leaves_the_monitor_as_it_is_and_the_next_one_has_her_turn()
    {
        GoToSongs();
        Lead(Unfilmed);
        GoOnStage();
        // Her skill as the leader acts before the song, which must not wait for a film.
        Until(static () => Player.GetSoundTime() > 1000 && !Player.IsNowPlayCutIn() && !Player.IsNowUseSkillMonitor());
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Player.EnqueueVoice("", 0, 0, 0);
        Player.EnqueueVoice("", 0, 1, 1);
        Frames(1);
        Assert.True(Dancer(0).PlaySkillFlag);
        Assert.Equal(["Center calm", "Left calm", "Right calm"], Shown());
        Frames(4);
        Assert.Equal(["Center calm", "Left card", "Right calm"], Shown());
    }

    [Fact]
    public void In_a_pause_a_cards_film_her_voice_and_the_dance_wait_and_then_go_on_together()
    {
        Begin();
        Until(static () => Player.GetSoundTime() > 1000 && !Player.IsNowPlayCutIn());
        Player.EnqueueVoice(Player.LiveStartStruct!.LiveUserDeck!.LeaderSkillVoiceId, 0, 0, 0);
        Frames(30);
        var before = CutIn();
        Assert.All(before, static time => Assert.InRange(time, 0.3, 0.5));
        Player.PlaySe(SoundHelper.GetSeCueName((int)SeId.SeCheer));
        Frames(2);
        before = CutIn();
        Player.Pause(true);
        Frames(3);
        var heard = Loop.Sound.Record();
        Driver.Wait(3);
        Loop.Sound.StopRecording();
        Assert.True(heard.Samples.Length > Sound.Rate);
        Assert.Equal(-1, heard.Samples.IndexOfAnyExcept(0));
        Assert.All(CutIn().Zip(before), static time => Assert.Equal(time.First, time.Second, 0.01));
        Player.Pause(false);
        Frames(30);
        Assert.All(CutIn().Zip(before), static time => Assert.InRange(time.First - time.Second, 0.4, 0.6));
    }

    [Fact]
    public void Before_the_first_film_a_monitor_is_dark_again_after_a_card()
    {
        Begin();
        Monitors.OnSkillMonitor(0, 0);
        Frames(3);
        Assert.Equal(["Left card"], Shown());
        Driver.Wait(2.2);
        Assert.DoesNotContain("Left card", Shown());
        Assert.Equal("", BindoraService.Instance.GetVerdoName(PathHelper.SkillUsmPath(Unfilmed)));
        Assert.NotEqual("", BindoraService.Instance.GetVerdoName(PathHelper.SkillUsmPath("110801")));
    }

    [Fact]
    public void A_simple_stage_has_stills_and_neither_light_show_nor_crowd()
    {
        GoToSongs();
        var options = new UpdateUserOptionSettingsStruct
        {
            PlatformType = PlatformHelper.PlatformType,
            NotesSpeed = 3,
            LiveStagingType = LiveStagingType.Poor,
            ShouldDisplayLane = true,
        };
        APIService.Instance.Send("setting/update", options, static _ => { });
        Driver.Wait(1);
        GoOnStage();
        Until(static () => Player.GetSoundTime() > 500);
        var picture =
            Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<Camera>()).Single(static camera => camera.Name == "StageEye").Target!;
        Assert.Equal((826, 480), (picture.Width, picture.Height));
        Assert.Equal((true, true, true, false), (Player.DisableMonitor, Player.DisableEffect, Player.DisableCyalume, Player.DisableMiniCharactor));
        Assert.Empty(Shown());
        Assert.DoesNotContain(Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<ParticleSystem>()),
            static particles => particles is { IsPlaying: true });
        var stills = Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<SpriteRenderer>())
            .Where(static still => still.Object.Name.StartsWith("Still") && still.Enabled).ToList();
        Assert.Equal(["StillA", "StillA", "StillA"], stills.Select(static still => still.Object.Name));
        Assert.All(stills, static still => Assert.NotNull(still.Sprite));
        // Nothing bursts for a full combo, and nothing falls while the result is read.
        var finishes = Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<LiveSimpleEffect>(includeInactive: true))
            .Where(static finish => finish.Name is "FullCombo" or "AllPerfect").ToList();
        Assert.Equal(2, finishes.Count);
        foreach (var finish in finishes) finish.Object.Active = true;
        Assert.Empty(finishes.SelectMany(static finish => finish.Object.GetAllBelow<ParticleSystem>()));
        Driver.Open(nameof(LiveResultView));
        Assert.DoesNotContain(ViewService.Instance.GetView<LiveResultView>()!.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<ParticleSystem>()),
            static particles => particles.Name == "Confetti");
    }

    [Fact]
    public void From_the_first_look_at_the_stage_to_the_first_bar_there_is_something_to_hear()
    {
        Begin();
        var heard = Loop.Sound.Record();
        Until(static () => Player.GetSoundTime() > 0);
        Loop.Sound.StopRecording();
        Assert.True(heard.Samples.Length > 5 * 2 * Sound.Rate);
        for (var i = 0; i + Sound.Rate < heard.Samples.Length; i += Sound.Rate)
            Assert.True(heard.Samples.Slice(i, Sound.Rate).IndexOfAnyExceptInRange(-0.002f, 0.002f) >= 0, $"Silence after {i / 2.0 / Sound.Rate} s.");
    }

    [Fact]
    public void Each_rank_that_the_score_passes_bursts_out_and_stays_beside_it()
    {
        Begin();
        Until(static () => Player.GetSoundTime() > 500);
        Assert.Empty(Bursts());
        for (var mark = 1; mark <= 3; mark++)
        {
            while (Player.GetLiveRankPar() <= Marks()[mark - 1]) Player.Taped(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
            Frames(2);
            Assert.Equal(((string[])["PassedB", "PassedA", "PassedS"])[..mark], Bursts());
            Driver.Expect("Fit/Rank");
        }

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
    public void A_pause_hides_the_field_and_everything_goes_on_from_where_it_was()
    {
        Begin();
        Until(static () => Player.MissCount > 3);
        // A rank's letter, a skill's banner, the cue to clap and the word of a miss are all on their way.
        while (Player.GetLiveRankPar() < 0.5f) Player.Taped(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
        var field = Player.Object.Find("Field")!;
        field.Find("Fit/Skill")!.Get<Animator>()!.SetBool("Fire", true);
        SoundGameSystem.Instance.EnableClap();
        for (var pause = 0; pause < 2; pause++)
        {
            Frames(5);
            var before = Moving();
            Assert.Superset(new HashSet<string> { "PassedB Show", "Skill Show", "Clap ClapTextIn", "TapResultObject LiveResultTextAnime" },
                before.Select(static shown => shown.State).ToHashSet());
            Driver.Press(KeyCode.Escape);
            Assert.Equal((true, 0f), (Player.PauseFlag, CanvasGroup.AlphaOf(field)));
            Driver.Wait(1);
            Driver.Press(KeyCode.Escape);
            Assert.Equal((true, 1f), (Player.PauseFlag, CanvasGroup.AlphaOf(field)));
            Until(static () => !Player.PauseFlag);
            Assert.All(Moving().Zip(before), static pair =>
            {
                Assert.Equal(pair.Second.State, pair.First.State);
                Assert.Equal(pair.Second.Seconds, pair.First.Seconds, 0.05);
            });
        }

        // The button appears anew when it answers again.
        static List<(string State, double Seconds)> Moving() =>
        [
            .. from root in Player.Object.Scene.Roots
               from animator in root.GetAllBelow<Animator>()
               where animator.Object.Name is not ("Pause" or "CountDown") && animator.CurrentState() is not null
               let state = animator.CurrentState()!
               select ($"{animator.Object.Name} {state.Name}", (double)animator.NormalizedTime() * state.Length),
        ];
    }

    [Fact]
    public void A_pause_in_the_last_moment_holds_the_closing_and_what_that_has_put_away_stays_away()
    {
        Begin();
        Until(static () => Player.GetSoundTime() > 1000);
        // The song itself ends with its last sound, the show a moment later.
        var cue = Player.LiveStartStruct!.LiveMusic!.SoundSource;
        var song = SoundUlvoService.Instance.GetCueSheet($"LiveMusic/{cue}.acb")!.LengthOf(cue);
        Assert.InRange(song - Player.NotesRecorder.GetEndTime(), 200, 4000);
        Assert.InRange(Player.GetSoundMaxTime() - song, 2000, 4500);
        Player.SetBgmTime(Player.GetSoundMaxTime() - 1500);
        Until(static () => Player.GetSoundTime() > Player.GetSoundMaxTime() - 300);
        Driver.Press(KeyCode.Escape);
        Assert.True(Player.PauseFlag);
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        var (live, field) = (Player.Object.Scene, Player.Object.GetAllBelow<LiveScoreCounter>()[0].Object.Parent!);
        Until(static () => Player.Get<LiveDirectedManager>()!.NowPhase == LiveDirectedManager.Phase.Result);
        // Nor does the stage go dark before the result has come.
        Assert.Equal(3, live.Roots.SelectMany(static root => root.GetAllBelow<MovieController>()).Count(static film => film.Get<MeshRenderer>()!.Enabled));
        for (; Game.Scenes.Open.Contains(live); Frames(1)) Assert.False(field.Exists() && field.IsActive);
        Driver.View(nameof(LiveResultView));
    }

    [Theory]
    [InlineData("3000,0,0,0,\n3500,1,400,0,\n4000,2,0,9,\n", 4)]
    [InlineData("3000,0,0,0,\n-,\n\u0000\u0001,5,\n99999999999999999999,1,0,0,\n3500,-1,0,0,\n", 1)]
    [InlineData("", 0)]
    public void A_chart_of_ones_own_is_played_as_far_as_it_can_be_read(string chart, int notes)
    {
        Driver.Open(nameof(DebugSceneView));
        var file = $"{Loop.Storage.Folder}{LiveCommonRecorder.ResDir}610000001/notes_3.csv";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, chart);
        Driver.Tap("Charts");
        Driver.Tap("\"610000001/notes_3\"");
        Driver.Tap("Start");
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
        GoOnStage();
    }

    /// <summary>The left monitor is to show another film.</summary>
    private static void Turn(LiveEffectRecorder.DataFlag melody)
    {
        var row = new LiveEffectRecorder.LiveEffectAtom { Time = Player.GetSoundTime() };
        row.SetFlag((uint)(LiveEffectRecorder.DataFlag.Monitor | LiveEffectRecorder.DataFlag.Left | LiveEffectRecorder.DataFlag.On | melody), 0);
        Monitors.EffectCall(row);
    }

    /// <summary>How many milliseconds a dancer is behind the song.</summary>
    private static double OffBeat(DanceMiniCharacter dancer)
    {
        var dance = new DanceRecorder();
        dance.LoadDance(Game.Assets.Load<TextAsset>(LiveHelper.GetDanceDataName("610000003")).Bytes);
        dance.FitTurns();
        DanceRecorder.DanceAtom? now = null;
        for (var i = 0; dance.GetDanceArom(i, out var row) && row.Time <= Player.GetSoundTime(); i++) now = row;
        return Player.GetSoundTime() - now!.Time - dancer.anime!.NormalizedTime() * now.TurnTime;
    }

    private void GoToSongs()
    {
        Server.Switches.Set("player rich");
        Driver.Open("LiveSelectView MuiscId=610000003");
        Driver.Wait(1);
    }

    /// <summary>Puts a card in the middle of the first unit.</summary>
    private void Lead(string card)
    {
        APIHelper.SendOrFindCache("card/collect", new UserCardList(), owned =>
            APIService.Instance.Send("deck/edit",
                new UserDeckEditStruct { DeckIndex = 1, SlotIndex = 1, UserCardId = owned.ListData.Find(found => found.CardId == card)!.UserCardId },
                static _ => { }));
        Driver.Wait(1);
    }

    private static DanceMiniCharacter Dancer(int slot) => Player.Get<DanceCharacterEventBundle>()!.MiniCharacterList[slot]!;

    /// <summary>How many seconds the leader's film, voice and motion have got on.</summary>
    private static double[] CutIn()
    {
        var motion = Dancer(0).anime!;
        return
        [
            Monitors.MonitorDataList[(int)LiveMonitorManager.SkillMonitor.Left].MovieController!.ShownFrame / 24.0,
            Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<SoundUlvoLiveVoicePlayer>())
                .Max(static voice => voice.IsPlaying ? voice.AudioTime : 0) / 1000.0,
            motion.NormalizedTime() * motion.CurrentState()!.Length,
        ];
    }

    private static IEnumerable<LiveMonitorManager.MonitorData> Films() =>
        Monitors.MonitorDataList.Where(static monitor => monitor is { Render.Enabled: true, Melody: not LiveMonitorManager.AddvancedMelody.Skill });

    private static string[] Shown() =>
    [
        .. from monitor in Monitors.MonitorDataList
           where monitor.Render?.Enabled == true
           let kind = monitor.MovieName.Contains("Skill") ? "card" : monitor.MovieName.Contains("calm") ? "calm" : "lively"
           orderby monitor.Type.ToString()
           select $"{monitor.Type} {kind}",
    ];

    /// <summary>How many pictures a film is behind the song, whose tempo is 84.</summary>
    private static double FramesApart(LiveMonitorManager.MonitorData film)
    {
        const double Round = 8 * 60 / 84.0;
        var count = Math.Ceiling((float)Round * 24);
        var apart = Player.GetSoundTime() / 1000.0 / Round % 1 * count - film.MovieController!.ShownFrame;
        return apart > count / 2 ? apart - count : apart < -count / 2 ? apart + count : apart;
    }
}
