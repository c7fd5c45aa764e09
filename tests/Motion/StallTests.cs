namespace Tivane.Tests.Motion;

/// <summary>What is drawn for the first time may take long, and then nobody would see how it opens.</summary>
public sealed class StallTests() : GameTest(new SteppedClock())
{
    [Fact]
    public void A_movement_leaves_out_the_stall_after_its_beginning_and_no_other()
    {
        var controller = AnimatorController.Read("Test.anim", "<Animator><State name='Open' length='1' /></Animator>"u8.ToArray());
        var animator = new SceneObject("View", Scene).Add<Animator>(it => it.Controller = controller);
        var shown = 0f;
        Loop.Tweens.Create().Value(0, 1, 1).OnUpdate(value => shown = value);
        Frame(0.5);
        Assert.Equal((0.05, 0.05), (Math.Round(shown, 3), Math.Round(animator.NormalizedTime(), 3)));
        Frame(0.5);
        Assert.Equal((0.55, 0.55), (Math.Round(shown, 3), Math.Round(animator.NormalizedTime(), 3)));
    }

    private void Frame(double seconds)
    {
        ((SteppedClock)Loop.Options.Clock).Now += TimeSpan.FromSeconds(seconds);
        Loop.RunFrame();
    }

    private sealed class SteppedClock : TimeProvider
    {
        public TimeSpan Now { get; set; }

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Now.Ticks;
    }
}
