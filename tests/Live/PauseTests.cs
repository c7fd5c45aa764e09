/*
 * Works the volume gauges of the pause pop-up in a running game, once for a player who resumes and
 * once for one who leaves. The test seeds a muted music volume, changes three gauges, and then
 * reads the settings back through Data. What it expects at the end depends on the order of the
 * slider moves and taps in between.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Changes the volumes in the pause of a song, and then goes on or leaves.</summary>
public sealed class PauseTests : PlayedGame
{
    private static LocalData Data => LocalDataService.Instance.Data!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Volumes_from_the_pause_are_saved_if_the_player_goes_on_but_not_if_they_leave(bool leaves)
    {
        GoHome();
        (Data.IsMuteLiveBgm, Data.LiveBgmVolume) = (true, 7);
        Driver.Open(nameof(LivePausePopupView));
        Until(static () => SoundGamePlayer.IsValid && SoundGamePlayer.Instance.PauseFlag);
        // A muted sound returns to its saved volume, whatever its gauge shows.
        Assert.Equal(0, GaugeOf("Music").NowValue);
        // Moving the slider of a muted sound must not replace the saved 7, so the tap below brings
        // back 7 and not 3.
        GaugeOf("Music").Slider.Value = 3;
        Driver.Tap("Music/button");
        Assert.Equal(7, GaugeOf("Music").NowValue);
        Driver.Tap("Effects/button");
        Assert.Equal(0, GaugeOf("Effects").NowValue);
        GaugeOf("Voices").Slider.Value = 2;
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
        Assert.Equal((leaves, 7), (Data.IsMuteLiveBgm, Data.LiveBgmVolume));
        // The mute leaves the volume of 5 untouched in both cases.
        Assert.Equal((!leaves, 5), (Data.IsMuteLiveSe, Data.LiveSeVolume));
        Assert.Equal((false, leaves ? 5 : 2), (Data.IsMuteLiveVoice, Data.LiveVoiceVolume));
        Assert.Equal(leaves ? 0 : 0.7f, OptionHelper.GetVolume("LiveBgm"));
    }

    private static Gauge GaugeOf(string row) =>
        ViewService.Instance.GetView<LivePausePopupView>()!.Object.GetAllBelow<Gauge>().Single(gauge => gauge.Name == row || gauge.Object.Parent!.Name == row);
}
