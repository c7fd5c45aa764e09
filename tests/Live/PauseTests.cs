using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Changes the volumes in the pause of a song, and then goes on or leaves.</summary>
public sealed class PauseTests : PlayedGame
{
    private static LocalData Data => LocalDataService.Instance.Data!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Volumes_from_the_pause_are_kept_whether_the_player_goes_on_or_leaves(bool leaves)
    {
        GoHome();
        (Data.IsMuteLiveBgm, Data.LiveBgmVolume) = (true, 7);
        Driver.Open(nameof(LivePausePopupView));
        Until(static () => SoundGamePlayer.IsValid && SoundGamePlayer.Instance.PauseFlag);
        // The music was muted and is turned up, then muted and switched on again.
        Move("Music", 3);
        Driver.Tap("Music/button");
        Assert.Equal(0, GaugeOf("Music").NowValue);
        Driver.Tap("Music/button");
        Assert.Equal(3, GaugeOf("Music").NowValue);
        Driver.Tap("Effects/button");
        // The voices are turned down to nothing. The mute button can bring them back.
        Move("Voices", 1);
        Move("Voices", 0);
        for (var i = 0; i < 2; i++) Driver.Tap("Voices/button");
        Assert.Equal(5, GaugeOf("Voices").NowValue);
        Move("Voices", 0);
        if (leaves)
        {
            Driver.Tap("Pane/Exit");
            Driver.View(nameof(CommonConfirmView));
            Driver.Tap("\"Leave\"");
            Driver.View(nameof(LiveSelectView));
        }
        else
        {
            Driver.Tap("Pane/Resume");
            Until(static () => !SoundGamePlayer.Instance.PauseFlag);
        }
        Assert.Equal(new { Music = 0.3f, Effects = 0f, Voices = 0f },
            new { Music = OptionHelper.GetVolume("LiveBgm"), Effects = OptionHelper.GetVolume("LiveSe"), Voices = OptionHelper.GetVolume("LiveVoice") });
        Assert.Equal(new { IsMuteLiveBgm = false, IsMuteLiveSe = true, LiveSeVolume = 5, IsMuteLiveVoice = false },
            new { Data.IsMuteLiveBgm, Data.IsMuteLiveSe, Data.LiveSeVolume, Data.IsMuteLiveVoice });
    }

    private static void Move(string row, int value) => GaugeOf(row).Slider.Value = value;

    private static Gauge GaugeOf(string row) =>
        ViewService.Instance.GetView<LivePausePopupView>()!.Object.GetAllBelow<Gauge>().Single(gauge => gauge.Name == row || gauge.Object.Parent!.Name == row);
}
