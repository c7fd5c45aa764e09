using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Players who hear the music later than others, or tap before it, in the whole game.</summary>
public sealed class CalibrationTests : PlayedGame
{
    private const double Frame = 1 / 240.0;

    /// <summary>Where a touch stops being perfect, and where it stops being great, in milliseconds.</summary>
    private const int Perfect = 55, Great = 100;

    [Theory]
    [InlineData(-80)]
    [InlineData(0)]
    [InlineData(60)]
    // Headphones without a cable.
    [InlineData(200), InlineData(300)]
    public void Once_calibrated_all_touches_are_perfect_also_after_a_restart(int lateness)
    {
        Server.Switches.Set("player newcomer");
        var (perfect, great, others) = Play(lateness);
        var all = perfect + great + others;
        Assert.InRange(all, 8, 20);
        Assert.Equal(Math.Abs(lateness) < Perfect ? (all, 0) : Math.Abs(lateness) < Great ? (0, all) : (0, 0), (perfect, great));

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
        Assert.Equal((all, 0, 0), Play(lateness));

        Restart();
        GoToTitle();
        Assert.Equal((all, 0, 0), Play(lateness));
    }

    [Theory]
    [InlineData("late", true), InlineData("random", false), InlineData("every beat", false), InlineData("once", false), InlineData("too soon", false),
        InlineData("between", false), InlineData("never", false)]
    public void Only_who_has_tapped_along_is_told_that_he_is_on_time(string player, bool isMeasured)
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
            // The first cymbal is still to come.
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
    public void Ordinary_fingers_are_measured_well_and_those_that_follow_no_beat_not_at_all()
    {
        var random = new Random(3);
        var (unmeasured, worst, believed) = (0, 0.0, 0);
        for (var player = 0; player < 2000; player++)
        {
            var (offset, measure, careless) = (random.NextDouble() * 0.4 - 0.1, new TapMeasure(), new TapMeasure());
            for (var accent = 0; accent < 10; accent++)
            {
                careless.Add(random.NextDouble() - 0.5);
                // One is left out now and then, and another tapped twice.
                for (var tap = random.Next(20) switch { 0 => 0, 1 => 2, _ => 1 }; tap > 0; tap--)
                    measure.Add(offset + (Enumerable.Range(0, 12).Sum(_ => random.NextDouble()) - 6) * 0.02 + (tap == 2 ? 0.1 : 0));
            }
            if (careless.Value is not null) believed++;
            // The judgement moves by 20 ms for each step.
            if (measure.Value is { } value) worst = Math.Max(worst, Math.Abs(offset + value / 50));
            else unmeasured++;
        }
        Assert.InRange(unmeasured, 0, 10);
        Assert.InRange(worst, 0, 0.045);
        Assert.InRange(believed, 0, 40);
    }

    /// <summary>How long ago the last accent of the metronome began to be heard, in milliseconds.</summary>
    private static long Heard() =>
        Beats().Where(static beat => beat.CueName == SoundHelper.GetSeCueName((int)SeId.SeAdjustCrash)).Sum(static beat => beat.AudioTime);

    private static List<SoundUlvoLiveSePlayer> Beats() =>
        ViewService.Instance.GetView<NotesHitAdjustmentPopupView>()!.Object.GetAllBelow<SoundUlvoLiveSePlayer>();

    /// <summary>Taps with some accents, as he hears them.</summary>
    private void TapAlong(int lateness)
    {
        for (var accent = 0; accent < 5; accent++)
        {
            FineUntil(static () => Heard() is > 0 and < 50);
            Frames((int)Math.Round(((lateness + 1000) % 1000 - Heard()) / 1000.0 / Frame), Frame);
            Driver.Tap("Pad");
        }
    }

    /// <summary>The first notes of a song, before any skill acts.</summary>
    private (int Perfect, int Great, int Others) Play(int lateness)
    {
        Driver.Open(nameof(LiveView));
        var hand = new Hand();
        var notes = LiveStage.ReadChart("610000001", DifficultyType.Easy).TakeWhile(static note => note.Time + note.Length < 11_500).ToList();
        foreach (var note in notes) hand.Touch(note.Time + lateness, note.Lane, note.Length);
        hand.Begin();
        var player = SoundGamePlayer.Instance;
        Until(static () => SoundGamePlayer.Instance.GetSoundTime() > 500);
        // Until the last one is judged, and the next can't be missed yet.
        var end = notes[^1].Time + notes[^1].Length + Math.Max(lateness, 0) + Great;
        while (player.GetSoundTime() < end)
        {
            hand.Move(Frame * 1000);
            Frames(1, Frame);
        }
        return (player.PerfectCount, player.GreatCount, player.GoodCount + player.MissCount);
    }

    private void FineUntil(Func<bool> isTrue)
    {
        for (var i = 0; !isTrue(); i++)
        {
            Assert.InRange(i, 0, 2000);
            Frames(1, Frame);
        }
    }
}
