/*
 * Covers two parts of the general-purpose sound code: the conversion between volume and decibels,
 * and single-clip players that share a mixer group. The second test sets up a service that allows
 * the group two playing sounds, then starts, stops and destroys three players. The volumes are
 * read at set frame counts, so the order and length of the Frames calls matter.
 */
using QIR.CORVANTE;
using Tivane.Tests.Scenes;
using Decibels = QIR.CORVANTE.SoundHelper;

namespace Tivane.Tests.Sounds;

/// <summary>The general-purpose sound players, which play single clips instead of the game's cue sheets.</summary>
public sealed class FrameworkSoundTests : SceneTest
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.1f, -20)]
    [InlineData(0, -80)]
    [InlineData(-1, -80)]
    public void Volumes_are_converted_to_decibels_and_back(float volume, float decibels)
    {
        // A tenth of the volume is 20 decibels less; zero and negative volumes both end at the
        // floor of -80.
        Assert.Equal(decibels, Decibels.DecibelByVolume(volume), 0.001f);
        // Both 0 and -1 become -80 decibels, so the way back is checked only for positive volumes.
        if (volume > 0) Assert.Equal(volume, Decibels.VolumeByDecibel(decibels), 0.0001f);
    }

    [Fact]
    public void A_mixer_group_limits_its_playing_sounds_and_cross_fades_its_music()
    {
        SceneTypes.Register(typeof(SoundService).Assembly);
        Files["Music.asset"] = "<AudioMixerGroup />";
        Open("""<Object name="Service"><SoundService><maxPlayings AudioMixerGroup="Music.asset" PlayNum="2" /></SoundService></Object>""");
        var group = Loop.Assets.Load<AudioMixerGroup>("Music.asset");
        var players = Enumerable.Range(0, 3).Select(_ => new SceneObject("Player", Scene).Add<SoundBgmPlayer>()).ToArray();
        // Without a group and a clip, Play refuses and returns false.
        Assert.False(players[0].Play());
        foreach (var player in players) (player.AudioMixerGroup, player.AudioClip, player.Loop) = (group, Tone.Make(480, 1), true);
        Assert.Equal(players, SoundService.Instance.GetSoundPlayers(group));
        Assert.True(players[0].Play());
        Frames(150);
        Assert.Equal(new { Volume = 1f, IsPlaying = true }, new { players[0].Volume, players[0].IsPlaying });
        Assert.True(players[1].Play());
        // Two players already use the group's two places, so the third is refused.
        Assert.False(players[2].Play());
        Frames(60);
        // After 60 frames both volumes are near 0.5; 90 frames later the first has reached 0 and
        // the second 1.
        Assert.Equal(new { First = 0.5, Second = 0.5 }, new { First = (double)players[0].Volume, Second = (double)players[1].Volume },
            (one, other) => Math.Abs(one.First - other.First) + Math.Abs(one.Second - other.Second) < 0.05);
        Frames(90);
        Assert.Equal(new { FirstVolume = 0f, SecondVolume = 1f }, new { FirstVolume = players[0].Volume, SecondVolume = players[1].Volume });
        // Stopping the faded-out player frees its place, which lets the third one start.
        players[0].Stop();
        Assert.True(players[2].Play());
        players[2].Object.Destroy();
        Frames(3);
        // A destroyed player leaves the group's list and its sound ends, so only the second player
        // is still heard.
        Assert.Equal(2, SoundService.Instance.GetSoundPlayers(group).Count);
        Assert.Equal(1, Loop.Sound.PlayingCount);
    }
}
