/*
 * Counts the particles of a system after fixed numbers of frames, at 60 frames per second.
 * Particles live for one second unless the settings say otherwise, so a steady rate of 20 levels
 * off at 20.
 */
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Stage;

public sealed class ParticleTests : SceneTest
{
    /// <summary>
    /// In the last case, bursts come at 0 and 0.7 s of each round of 1.5 s, and particles live 0.6
    /// s. After 4 s, the third round is 1 s old: its first 5 are gone, its later 3 remain.
    /// </summary>
    [Theory]
    // The last value lists the numbers of particles after 0.5, 1, 2 and 4 seconds.
    [InlineData("rate='20'", "10 20 20 20")]
    [InlineData("rate='20' loop='false' duration='1.02'", "10 20 0 0")]
    [InlineData("rate='20' delay='0.75'", "0 5 20 20")]
    [InlineData("rate='20' prewarm='true'", "20 20 20 20")]
    [InlineData("rate='20' limit='7'", "7 7 7 7")]
    [InlineData("rate='20' emits='false'", "0 0 0 0")]
    [InlineData("rate='20' playsAtOnce='false'", "0 0 0 0")]
    [InlineData("rate='0' duration='1.5' life='0.6'><bursts time='0' count='5' /><bursts time='0.7' count='3' /", "5 3 5 3")]
    public void A_particle_system_emits_as_many_particles_as_its_settings_say(string settings, string expected)
    {
        // The bracket after the settings also closes the last burst element, which is left open in
        // its row.
        var sparks = Open($"<Object name='Sparks'><ParticleSystem {settings}></ParticleSystem></Object>").Get<ParticleSystem>()!;
        var counts = new List<int>();
        foreach (var frames in new[] { 30, 30, 60, 120 })
        {
            Frames(frames);
            counts.Add(sparks.Count);
        }
        Assert.Equal(expected, string.Join(' ', counts));
    }

    [Fact]
    public void A_particle_system_can_be_paused_stopped_and_cleared()
    {
        var sparks = Open("<Object name='Sparks'><ParticleSystem rate='60' /></Object>").Get<ParticleSystem>()!;
        Frames(60);
        sparks.Pause();
        Frames(60);
        Assert.False(sparks.IsPlaying);
        Assert.Equal(60, sparks.Count);
        sparks.Play();
        // Stopping only ends the emission. The 60 particles, emitted evenly over a second, die out
        // in the same rhythm, so about 30 are left after half a second. Clear, in contrast,
        // removes them at once.
        sparks.Stop();
        Frames(30);
        Assert.True(sparks.IsPlaying);
        Assert.InRange(sparks.Count, 28, 32);
        Frames(32);
        Assert.False(sparks.IsPlaying);
        Assert.Equal(0, sparks.Count);
        sparks.Play();
        Frames(10);
        sparks.Clear();
        Assert.False(sparks.IsPlaying);
        Assert.Equal(0, sparks.Count);
    }
}
