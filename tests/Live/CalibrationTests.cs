using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Tests the timing calibration, in the whole game, for players who tap too late (because they hear the music late) or too early.</summary>
public sealed class CalibrationTests : PlayedGame
{
    private const double Frame = 1 / 240.0;

    /// <summary>Largest distances between a touch and its note, in milliseconds, at which the note is judged as perfect and as great.</summary>
    private const int Perfect = 55, Great = 100;

    [Theory]
    [InlineData(-80)]
    [InlineData(0)]
    [InlineData(60)]
    // Typical delays of wireless headphones.
    [InlineData(200), InlineData(300)]
    public void After_the_calibration_all_touches_are_judged_perfect_even_after_a_restart(int lateness)
    {
        Server.Switches.Set("player newcomer");
        var uncalibrated = Play(lateness);
        var all = uncalibrated.Perfect + uncalibrated.Great + uncalibrated.Others;
        Assert.InRange(all, 8, 20);
        Assert.Equal(Math.Abs(lateness) < Perfect ? new(all, 0, 0) : Math.Abs(lateness) < Great ? new(0, all, 0) : new Judgements(0, 0, all), uncalibrated);

        Driver.Open(nameof(HomeView));
        (LocalDataService.Instance.Data!.IsMuteSe, LocalDataService.Instance.Data.IsMuteLiveSe) = (true, true);
        Driver.Open(nameof(OptionPopupView));
        Driver.Tap("Tabs/Tabs2");
        Driver.Wait(0.5);
        Driver.Tap("Adjust");
        Driver.View(nameof(NotesHitAdjustmentPopupView));
        Assert.All(Beats(), static beat => Assert.True(beat.Volume > 0));
        TapAlong(lateness);
        Driver.Tap("Decide");
        Driver.Wait(1);
        Assert.InRange(UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!.HitTestAdjustment, -lateness / 2 - 2, -lateness / 2 + 2);
        Assert.Equal(new Judgements(all, 0, 0), Play(lateness));

        Restart();
        GoToTitle();
        Assert.Equal(new Judgements(all, 0, 0), Play(lateness));
    }

    [Theory]
    [InlineData("late", true), InlineData("random", false), InlineData("every beat", false), InlineData("once", false), InlineData("too soon", false),
        InlineData("between", false), InlineData("never", false)]
    public void Only_players_who_tap_to_the_beat_are_told_that_their_timing_was_measured(string player, bool isMeasured)
    {
        Driver.Open(nameof(TutorialLiveAdjustView));
        for (var message = 0; message < 2; message++)
        {
            Driver.Wait(3);
            Driver.Tap("Guide");
        }
        Driver.View(nameof(NotesHitAdjustmentPopupView));
        switch (player)
        {
            case "late": TapAlong(200); break;
            case "between": TapAlong(420); break;
            case "random": Tap(0.5, 0.3, 1.1, 0.7, 0.2, 0.9, 0.4, 1.3); break;
            case "every beat": Tap([.. Enumerable.Repeat(0.25, 9)]); break;
            case "once": Tap(1.3); break;
            // These taps come before the first accented beat, and are therefore ignored.
            case "too soon": Tap(0.1, 0.1, 0.1); break;
        }
        Driver.Tap("Decide");
        Driver.Expect(isMeasured ? "\"Measured! From now on, you are on time.\"" : "\"Two minutes to noon. On stage, now!\"");
        Assert.Equal(isMeasured ? -100 : 0, UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!.HitTestAdjustment, 3.0);

        void Tap(params double[] waits)
        {
            foreach (var wait in waits)
            {
                Driver.Wait(wait);
                Driver.Tap("Pad");
            }
        }
    }

    [Fact]
    public void Uneven_taps_to_the_beat_give_the_right_timing_offset_and_random_taps_give_none()
    {
        var random = new Random(3);
        var (unmeasured, worst, believed) = (0, 0.0, 0);
        for (var player = 0; player < 2000; player++)
        {
            var (offset, measure, careless) = (random.NextDouble() * 0.4 - 0.1, new TapMeasure(), new TapMeasure());
            for (var accent = 0; accent < 10; accent++)
            {
                careless.Add(random.NextDouble() - 0.5);
                // On average, one accented beat in twenty gets no tap, and another one in twenty gets two.
                for (var tap = random.Next(20) switch { 0 => 0, 1 => 2, _ => 1 }; tap > 0; tap--)
                    measure.Add(offset + (Enumerable.Range(0, 12).Sum(_ => random.NextDouble()) - 6) * 0.02 + (tap == 2 ? 0.1 : 0));
            }
            if (careless.Value is not null) believed++;
            // The measured value is the timing offset with the opposite sign, in steps of 20 ms. So this sum is the error of the measurement in
            // seconds.
            if (measure.Value is { } value) worst = Math.Max(worst, Math.Abs(offset + value / 50));
            else unmeasured++;
        }
        Assert.InRange(unmeasured, 0, 10);
        Assert.InRange(worst, 0, 0.045);
        Assert.InRange(believed, 0, 40);
    }

    /// <summary>Returns for how many milliseconds the metronome's last accented beat has been audible.</summary>
    private static long Heard() =>
        Beats().Where(static beat => beat.CueName == SoundHelper.GetSeCueName((int)SeId.SeAdjustCrash)).Sum(static beat => beat.AudioTime);

    private static List<SoundUlvoLiveSePlayer> Beats() =>
        ViewService.Instance.GetView<NotesHitAdjustmentPopupView>()!.Object.GetAllBelow<SoundUlvoLiveSePlayer>();

    /// <summary>Taps on five accented beats of the metronome, each time <paramref name="lateness"/> milliseconds after the beat.</summary>
    private void TapAlong(int lateness)
    {
        for (var accent = 0; accent < 5; accent++)
        {
            FineUntil(static () => Heard() is > 0 and < 50);
            Frames((int)Math.Round(((lateness + 1000) % 1000 - Heard()) / 1000.0 / Frame), Frame);
            Driver.Tap("Pad");
        }
    }

    /// <summary>
    /// Plays the first notes of a song, before any skill acts, with touches that are all <paramref name="lateness"/> milliseconds late. Returns how
    /// they were judged.
    /// </summary>
    private Judgements Play(int lateness)
    {
        Driver.Open(nameof(LiveView));
        var hand = new Hand();
        var notes = LiveStage.ReadChart("610000001", DifficultyType.Easy).TakeWhile(static note => note.Time + note.Length < 11_500).ToList();
        foreach (var note in notes) hand.Touch(note.Time + lateness, note.Lane, note.Length);
        hand.Begin();
        var player = SoundGamePlayer.Instance;
        Until(static () => SoundGamePlayer.Instance.GetSoundTime() > 500);
        // Time of the song at which the last of these notes has been judged, and the next one can't be counted as missed yet.
        var end = notes[^1].Time + notes[^1].Length + Math.Max(lateness, 0) + Great;
        while (player.GetSoundTime() < end)
        {
            hand.Move(Frame * 1000);
            Frames(1, Frame);
        }
        return new(player.PerfectCount, player.GreatCount, player.GoodCount + player.MissCount);
    }

    private void FineUntil(Func<bool> isTrue)
    {
        for (var i = 0; !isTrue(); i++)
        {
            Assert.InRange(i, 0, 2000);
            Frames(1, Frame);
        }
    }

    private sealed record Judgements(int Perfect, int Great, int Others);
}
