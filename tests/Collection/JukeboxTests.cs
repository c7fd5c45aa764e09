/*
 * Slows the downloads of songs and listens to the recorded sound while the jukebox changes, pauses
 * and seeks them. Play is tapped during the download, so the song must arrive paused; moving the
 * seek knob then starts it.
 */
using QIR.CORVANTE;
using Tivane.Tests.Sounds;

namespace Tivane.Tests.Collection;

/// <summary>Tests the player of the jukebox with songs that take long to download.</summary>
public sealed class JukeboxTests : PlayedGame
{
    [Fact]
    public void The_next_song_of_the_jukebox_stops_the_old_one_at_once_and_can_be_paused_while_it_loads()
    {
        Server.Switches.Set("player rich");
        GoHome();
        Driver.Open(nameof(JukeBoxMusicDetailView));
        Driver.Wait(2);
        var recording = Loop.Sound.Record();
        var record = ViewService.Instance.GetView<JukeBoxMusicDetailView>()!.Object.GetBelow<TurningRecord>()!.Transform;
        Server.Switches.Set("slow 4 Pack/");
        Driver.Tap("Buttons/Next");
        Driver.Wait(1.5);
        // The download isn't finished after 1.5 seconds, so silence here means that the old song
        // was stopped without waiting for the new one.
        Assert.InRange(Loudness(), 0, 0.001);
        Driver.ExpectNone("Side/Length");
        Driver.Tap("Buttons/Play");
        Driver.Wait(4);
        Driver.ExpectText("Side/Length", "01:48");
        Assert.InRange(Loudness(), 0, 0.001);
        var angle = record.Angles;
        Driver.Wait(1);
        // The record turns only with the music, so an unchanged angle confirms the pause.
        Assert.Equal(angle, record.Angles);

        Driver.Drag("Seek/Way/Knob", "1130,390");
        Driver.Wait(1);
        Assert.InRange(Loudness(), 0.03, 1);
        Driver.ExpectText("Side/Time", "01:33");
        Assert.NotEqual(angle, record.Angles);

        // If the player skips songs quickly, only the last one is downloaded.
        TakeRequests();
        for (var i = 0; i < 2; i++) Driver.Tap("Buttons/Next");
        Driver.Wait(1);
        Assert.Single(TakeRequests(), static path => path.Contains("livemusic"));

        // Measures only the last 0.2 seconds, so earlier sounds don't count.
        float Loudness() => Tone.Peak(recording.Samples, recording.Seconds - 0.2, 0.2);
    }
}
