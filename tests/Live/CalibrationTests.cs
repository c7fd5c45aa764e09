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
        Driver.Open(nameof(OptionPopupView));
        Driver.Tap("Tabs/Tabs2");
        Driver.Wait(0.5);
        Driver.Tap("Adjust");
        Driver.View(nameof(NotesHitAdjustmentPopupView));
        for (var accent = 0; accent < 2; accent++)
        {
            FineUntil(static () => Heard() is > 0 and < Lateness);
            FineUntil(static () => Heard() >= Lateness);
            Driver.Tap("Pad");
        }
        Driver.Tap("Decide");
        Driver.Wait(1);
        Assert.InRange(UserService.Instance.StructCache.Get<UserOptionSettingsStruct>()!.HitTestAdjustment, -32, -28);
        Assert.Equal((great, 0, 0), PlayLate());

        Restart(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap());
        GoToTitle();
        Assert.Equal((great, 0, 0), PlayLate());
    }

    /// <summary>How long ago the last accent of the metronome began to be heard, in milliseconds.</summary>
    private static long Heard() => Game.Scenes.Open.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<SoundUlvoSePlayer>())
        .Where(static player => player.CueName == SoundHelper.GetSeCueName((int)SeId.SeAdjustCrash)).Select(static player => player.AudioTime).Where(static time => time > 0).DefaultIfEmpty().Min();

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
