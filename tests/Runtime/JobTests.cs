/*
 * Checks background jobs, the game clock and random numbers by running a set number of frames and
 * comparing the state afterwards. Frame numbers start at 0 and grow by one with each frame run, so
 * the expected numbers follow from the calls to `Frames`. Finished jobs are handed over by the
 * loop, so the tests run frames between starting a job and reading its result.
 */
using System.Collections;

namespace Tivane.Tests.Runtime;

public sealed class JobTests : GameTest
{
    /// <summary>A run with a manual clock must be the same every time, however long the background work really takes.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    public void With_a_manual_clock_a_job_ends_in_a_fixed_frame_however_long_it_takes(int milliseconds)
    {
        var host = new SceneObject("Host", Scene).Add<Host>();
        var frames = new List<int>();
        IEnumerator Work()
        {
            var job = Loop.Jobs.Run(() =>
            {
                Thread.Sleep(milliseconds);
                return 7;
            });
            // Even work that sleeps 0 milliseconds has no readable result here, because no frame
            // has handed it over yet.
            Assert.Throws<InvalidOperationException>(() => job.Result);
            yield return job;
            frames.Add(Loop.Time.Frame);
            Assert.Equal(7, job.Result);
        }
        // This first frame makes the job start in frame 1, so its step must continue in frame 3
        // for both delays.
        Frames();
        host.StartStep(Work());
        Frames(4);
        Assert.Equal([3], frames);
        Assert.Equal(0, Loop.Jobs.Count);
    }

    [Fact]
    public void A_failed_job_returns_its_exception_and_a_throwing_callback_delays_no_other_job()
    {
        var (failed, next) = (Loop.Jobs.Run<int>(() => throw new FormatException("torn")), Loop.Jobs.Run(() => "fine"));
        failed.Done += job => throw job.Error!;
        Frames(2);
        Assert.Contains("torn", TakeFailure().Text);
        Assert.IsType<FormatException>(failed.Error);
        Assert.Throws<FormatException>(() => failed.Result);
        Assert.Equal("fine", next.Result);
    }

    [Fact]
    public void Time_follows_the_manual_clock_and_random_numbers_follow_the_seed()
    {
        var numbers = Enumerable.Range(0, 5).Select(_ => Loop.Random.Next()).ToList();
        var seeded = new Random(Loop.Options.RandomSeed);
        Assert.Equal(Enumerable.Range(0, 5).Select(_ => seeded.Next()), numbers);
        Frames(3, 0);
        Assert.Equal(new { Frame = 3, Now = 0d, RealMoment = 0d }, new { Loop.Time.Frame, Loop.Time.Now, Loop.Time.RealMoment });
        Loop.Time.Scale = 2;
        Frames(2, 0.25);
        // Two frames of 0.25 seconds at scale 2 give a Delta of 0.25 × 2 = 0.5 and a Now of 2 ×
        // 0.5 = 1, while the real values ignore the scale.
        Assert.Equal(new { Delta = 0.5f, RealDelta = 0.25f, Now = 1d, RealNow = 0.5 },
            new { Loop.Time.Delta, Loop.Time.RealDelta, Loop.Time.Now, Loop.Time.RealNow });
        Assert.Equal(new DateTimeOffset(2026, 4, 1, 12, 0, 0, 500, TimeSpan.Zero), Loop.Time.Source.GetUtcNow());
    }

    private sealed class Host : Component;
}
