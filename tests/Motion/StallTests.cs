namespace Tivane.Tests.Motion;

/// <summary>What is drawn for the first time may take long, and then nobody would see how it opens.</summary>
public sealed class StallTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-test-").FullName;
    private readonly Clock clock = new();
    private readonly GameLoop loop;

    public StallTests() => loop = new(new() { Clock = clock, ProfileFolder = folder });

    public void Dispose()
    {
        loop.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_movement_leaves_out_the_stall_after_its_beginning_and_no_other()
    {
        var controller = AnimatorController.Read("Test.anim", "<Animator><State name='Open' length='1' /></Animator>"u8.ToArray());
        var animator = new SceneObject("View", loop.Scenes.Create("Test")).Add<Animator>(it => it.Controller = controller);
        var shown = 0f;
        loop.Tweens.Create().Value(0, 1, 1).OnUpdate(value => shown = value);
        Frame(0.5);
        Assert.Equal((0.05, 0.05), (Math.Round(shown, 3), Math.Round(animator.NormalizedTime(), 3)));
        Frame(0.5);
        Assert.Equal((0.55, 0.55), (Math.Round(shown, 3), Math.Round(animator.NormalizedTime(), 3)));
    }

    private void Frame(double seconds)
    {
        clock.Now += TimeSpan.FromSeconds(seconds);
        loop.RunFrame();
    }

    private sealed class Clock : TimeProvider
    {
        public TimeSpan Now { get; set; }

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Now.Ticks;
    }
}
