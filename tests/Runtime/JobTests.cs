using System.Collections;

namespace Tivane.Tests.Runtime;

public sealed class JobTests : GameTest
{
    /// <summary>However long the work really takes, a run must go the same way every time.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    public void With_the_manual_clock_a_result_arrives_in_its_frame(int milliseconds)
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
            Assert.Throws<InvalidOperationException>(() => job.Result);
            yield return job;
            frames.Add(Loop.Time.Frame);
            Assert.Equal(7, job.Result);
        }
        Frames();
        host.StartStep(Work());
        Frames(4);
        Assert.Equal([3], frames);
        Assert.Equal(0, Loop.Jobs.Count);
    }

    [Fact]
    public void Work_that_fails_hands_over_its_error_and_a_failing_listener_keeps_no_other_job_back()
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
    public void Time_stands_still_until_it_is_moved_and_chance_repeats()
    {
        var numbers = Enumerable.Range(0, 5).Select(_ => Loop.Random.Next()).ToList();
        var seeded = new Random(Loop.Options.RandomSeed);
        Assert.Equal(Enumerable.Range(0, 5).Select(_ => seeded.Next()), numbers);
        Frames(3, 0);
        Assert.Equal((3, 0, 0), (Loop.Time.Frame, Loop.Time.Now, Loop.Time.RealMoment));
        Loop.Time.Scale = 2;
        Frames(2, 0.25);
        Assert.Equal((0.5f, 0.25f, 1, 0.5), (Loop.Time.Delta, Loop.Time.RealDelta, Loop.Time.Now, Loop.Time.RealNow));
        Assert.Equal(new DateTimeOffset(2026, 4, 1, 12, 0, 0, 500, TimeSpan.Zero), Loop.Time.Source.GetUtcNow());
    }

    private sealed class Host : Component;
}
