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
        Until(static () => Player.GetSoundTime() > 1000);
        // Two bars a round, whatever has held up the game.
        foreach (var stall in (double[])[0, 1, 0.3])
        {
            Frames(1, stall);
            Frames(3);
            Assert.All(Films(), static film => Assert.InRange(FramesApart(film), -2, 2));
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
        Player.Pause(true);
        Driver.Wait(3);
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
        var options = new UpdateUserOptionSettingsStruct { PlatformType = PlatformHelper.PlatformType, NotesSpeed = 3, LiveStagingType = LiveStagingType.Poor, ShouldDisplayLane = true };
        APIService.Instance.Send("setting/update", options, static _ => { });
        Driver.Wait(1);
        GoOnStage();
        Until(static () => Player.GetSoundTime() > 500);
        Assert.Equal((true, true, true, false), (Player.DisableMonitor, Player.DisableEffect, Player.DisableCyalume, Player.DisableMiniCharactor));
        Assert.Empty(Shown());
        Assert.DoesNotContain(Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<ParticleSystem>()), static particles => particles is { IsPlaying: true });
        var stills = Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<SpriteRenderer>()).Where(static still => still.Object.Name.StartsWith("Still") && still.Enabled).ToList();
        Assert.Equal(["StillA", "StillA", "StillA"], stills.Select(static still => still.Object.Name));
        Assert.All(stills, static still => Assert.NotNull(still.Sprite));
    }

    private void Begin()
    {
        GoToSongs();
        GoOnStage();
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
            APIService.Instance.Send("deck/edit", new UserDeckEditStruct { DeckIndex = 1, SlotIndex = 1, UserCardId = owned.ListData.Find(found => found.CardId == card)!.UserCardId }, static _ => { }));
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
            Player.Object.Scene.Roots.SelectMany(static root => root.GetAllBelow<SoundUlvoLiveVoicePlayer>()).Max(static voice => voice.IsPlaying ? voice.AudioTime : 0) / 1000.0,
            motion.NormalizedTime() * motion.CurrentState()!.Length,
        ];
    }

    private static IEnumerable<LiveMonitorManager.MonitorData> Films() => Monitors.MonitorDataList.Where(static monitor => monitor is { Render.Enabled: true, Melody: not LiveMonitorManager.AddvancedMelody.Skill });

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
