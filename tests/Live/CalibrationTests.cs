using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>A player whose fingers are always late, in the whole game.</summary>
public sealed class CalibrationTests : PlayedGame
{
    /// <summary>In milliseconds: just outside of what is perfect.</summary>
    private const int Lateness = 60;

    private const double Frame = 1 / 240.0;

    [Fact]
    public void Who_always_taps_late_gets_only_greats_and_once_calibrated_only_perfects_also_after_a_restart()
    {
        Server.Switches.Set("player newcomer");
        var (perfect, great, others) = PlayLate();
        Assert.Equal((0, 0), (perfect, others));
        Assert.InRange(great, 8, 20);

        Driver.Open(nameof(HomeView));
        (LocalDataService.Instance.Data!.IsMuteSe, LocalDataService.Instance.Data.IsMuteLiveSe) = (true, true);
        Driver.Open(nameof(OptionPopupView));
        Driver.Tap("Tabs/Tabs2");
        Driver.Wait(0.5);
        Driver.Tap("Adjust");
        Driver.View(nameof(NotesHitAdjustmentPopupView));
        Assert.All(Beats(), static beat => Assert.True(beat.Volume > 0));
        for (var accent = 0; accent < 5; accent++)
        {
            FineUntil(static () => Heard() is > 0 and < Lateness);
            FineUntil(static () => Heard() >= Lateness);
            Driver.Tap("Pad");
        }
        Driver.Tap("Decide");
        Driver.Wait(1);
        Assert.InRange(UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!.HitTestAdjustment, -32, -28);
        Assert.Equal((great, 0, 0), PlayLate());

        Restart();
        GoToTitle();
        Assert.Equal((great, 0, 0), PlayLate());
    }

    [Fact]
    public void Ordinary_fingers_end_a_calibration_better_than_they_began_it_and_careless_ones_change_nothing()
    {
        var random = new Random(3);
        var (worse, left) = (0, 0.0);
        for (var player = 0; player < 2000; player++)
        {
            var (offset, measure) = (random.NextDouble() * 0.08, new TapMeasure(0));
            for (var accent = 0; accent < 10; accent++)
                for (var tap = random.Next(20) switch { 0 => 0, 1 => 2, _ => 1 }; tap > 0; tap--)
                    measure.Add(offset + (Enumerable.Range(0, 12).Sum(_ => random.NextDouble()) - 6) * 0.02 + (tap == 2 ? 0.1 : 0));
            // The judgement moves by 20 ms for each step.
            var error = Math.Abs(offset + measure.Value / 50);
            left += error / 2000;
            if (error > offset) worse++;
        }
        Assert.InRange(worse, 0, 2000 * 3 / 100);
        Assert.InRange(left, 0, 0.012);

        var careless = new TapMeasure(-1);
        Assert.False(careless.Add(0.4));
        Assert.True(careless.Add(0.1) && careless.Add(-0.14));
        Assert.Equal(-1, careless.Value);
    }

    /// <summary>How long ago the last accent of the metronome began to be heard, in milliseconds.</summary>
    private static long Heard() => Beats().Where(static beat => beat.CueName == SoundHelper.GetSeCueName((int)SeId.SeAdjustCrash)).Sum(static beat => beat.AudioTime);

    private static List<SoundUlvoLiveSePlayer> Beats() => ViewService.Instance.GetView<NotesHitAdjustmentPopupView>()!.Object.GetAllBelow<SoundUlvoLiveSePlayer>();

    /// <summary>The first notes of a song, before any skill acts.</summary>
    private (int Perfect, int Great, int Others) PlayLate()
    {
        Driver.Open(nameof(LiveView));
        var hand = new Hand();
        var notes = LiveStage.ReadChart("610000001", DifficultyType.Easy).TakeWhile(static note => note.Time + note.Length < 12_000).ToList();
        foreach (var note in notes) hand.Touch(note.Time + Lateness, note.Lane, note.Length);
        hand.Begin();
        var player = SoundGamePlayer.Instance;
        Until(static () => SoundGamePlayer.Instance.GetSoundTime() > 500);
        while (player.GetSoundTime() < 12_000)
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
