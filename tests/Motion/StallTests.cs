using System.Collections;

namespace Tivane.Tests.Motion;

/// <summary>What is drawn for the first time may take long, and then nobody would see how it opens.</summary>
public sealed class StallTests() : GameTest(new SteppedClock())
{
    [Fact]
    public void A_movement_leaves_out_the_stall_after_its_beginning_and_no_other()
    {
        var animator = AddAnimator();
        var shown = 0f;
        Loop.Tweens.Create().Value(0, 1, 1).OnUpdate(value => shown = value);
        Frame(0.5);
        Assert.Equal((0.05, 0.05), (Math.Round(shown, 3), Math.Round(animator.NormalizedTime(), 3)));
        Frame(0.5);
        Assert.Equal((0.55, 0.55), (Math.Round(shown, 3), Math.Round(animator.NormalizedTime(), 3)));
    }

    [Fact]
    public void What_moves_in_a_scene_begins_after_the_stall_of_its_first_picture()
    {
        var animator = AddAnimator();
        Scene.IsShown = false;
        animator.StartStep(Show());
        Frame(0.1);
        Assert.True(Scene.IsShown);
        Frame(0.5);
        Assert.Equal(0.05, animator.NormalizedTime(), 3);

        IEnumerator Show()
        {
            yield return null;
            Scene.IsShown = true;
        }
    }

    private Animator AddAnimator()
    {
        var controller = AnimatorController.Read("Test.anim", "<Animator><State name='Open' length='1' /></Animator>"u8.ToArray());
        return new SceneObject("View", Scene).Add<Animator>(it => it.Controller = controller);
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
