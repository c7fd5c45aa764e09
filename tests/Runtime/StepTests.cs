/*
 * Checks steps, which are iterators that a component runs across frames: when each wait ends, how
 * nested iterators are disposed, and what stops or suspends a step. `StartStep` runs the iterator
 * at once to its first wait, and `Frames` then carries it on. The routines write to `log`, and
 * `Cleanup` adds a line or an action on disposal, so the log shows both progress and end. The
 * constructor puts `host` into the test's scene before each test.
 */
using System.Collections;

namespace Tivane.Tests.Runtime;

public sealed class StepTests : GameTest
{
    private readonly List<string> log = [];
    private readonly Host host;

    public StepTests() => host = new SceneObject("Host", Scene).Add<Host>();

    [Fact]
    public void A_step_runs_at_once_to_its_first_wait_and_a_child_that_never_waits_takes_no_frame()
    {
        IEnumerator Child()
        {
            log.Add("child");
            yield break;
        }
        IEnumerator Parent()
        {
            log.Add("begin");
            yield return Child();
            log.Add("after child");
            yield return null;
            log.Add("next frame");
        }
        var step = host.StartStep(Parent());
        // No frame has run yet: the child ends without waiting, so its parent goes on within the
        // same call to `StartStep`.
        Assert.Equal(["begin", "child", "after child"], log);
        Frames();
        Assert.Equal("next frame", log[^1]);
        Assert.True(step.IsCompleted);
    }

    [Fact]
    public void Each_kind_of_wait_ends_in_the_right_frame()
    {
        var ready = false;
        var tests = 0;
        IEnumerator Road()
        {
            yield return Wait.Until(() => { tests++; return ready; });
            log.Add("condition");
            yield return Wait.Seconds(0.5);
            log.Add("seconds");
            yield return Wait.RealSeconds(0.5);
            log.Add("real seconds");
            yield return Wait.Until(() => true);
            log.Add("held already");
            yield return Wait.EndOfFrame;
            log.Add("end of frame");
        }
        host.StartStep(Road());
        Assert.Equal(1, tests);
        Frames(3);
        // The condition was tested once by `StartStep` and once in each of the three frames, which
        // gives 4.
        Assert.Equal(4, tests);
        ready = true;
        Frames();
        Assert.Equal("condition", log[^1]);
        Loop.Time.Scale = 0.5f;
        // At scale 0.5, half a second of game time takes one real second. That must not be over
        // after 55 frames but must be after 61.
        Frames(55);
        Assert.Equal("condition", log[^1]);
        Frames(6);
        Assert.Equal("seconds", log[^1]);
        Loop.Time.Scale = 0;
        // With the scale at 0, game time stands still but real seconds go on. The condition that
        // already holds and the end of frame follow without needing further frames.
        Frames(31);
        Assert.Equal(["condition", "seconds", "real seconds", "held already", "end of frame"], log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_step_continues_in_the_frame_in_which_the_step_it_awaits_ends(bool childFirst)
    {
        Step? child = null;
        IEnumerator Child()
        {
            yield return null;
            yield return null;
            log.Add($"child {Loop.Time.Frame}");
        }
        IEnumerator Parent()
        {
            yield return Wait.Until(() => child is not null);
            yield return child;
            log.Add($"parent {Loop.Time.Frame}");
        }
        if (childFirst) child = host.StartStep(Child());
        host.StartStep(Parent());
        // In the second case the child starts after its parent and so has its turn later in a
        // frame. The parent must still continue in frame 2, although its own turn came before the
        // child ended.
        child ??= host.StartStep(Child());
        Frames(4);
        Assert.Equal(["child 2", "parent 2"], log);
    }

    /// <summary>
    /// In the case "fail", the frame before the switch makes the inner iterator throw; in the
    /// others it is then waiting for 100 seconds. Disposal is checked before any further frame, so
    /// it must happen within the call that ends the step.
    /// </summary>
    [Theory]
    [InlineData("stop")]
    [InlineData("deactivate")]
    [InlineData("destroy")]
    [InlineData("fail")]
    public void The_end_of_a_step_disposes_its_nested_iterators_once_and_innermost_first(string cause)
    {
        IEnumerator Inner()
        {
            using var _ = new Cleanup(() => log.Add("inner"));
            yield return null;
            if (cause == "fail") throw new InvalidOperationException("broken");
            yield return Wait.Seconds(100);
        }
        IEnumerator Outer()
        {
            using var _ = new Cleanup(() => log.Add("outer"));
            yield return Inner();
            log.Add("never");
        }
        var step = host.StartStep(Outer());
        // The waiter lives on another object, so hiding or destroying the host does not end it. It
        // must go on even though the step it awaits was stopped or failed.
        var waiter = new SceneObject("Other", Scene).Add<Host>();
        var ended = false;
        IEnumerator Waiter()
        {
            yield return step;
            ended = true;
        }
        waiter.StartStep(Waiter());
        Frames();
        switch (cause)
        {
            case "stop": step.Stop(); break;
            case "deactivate": host.Object.Active = false; break;
            case "destroy": host.Object.Destroy(); break;
            default:
                var failure = TakeFailure();
                Assert.Contains("broken", failure.Text);
                Assert.Contains("StepTests", failure.Text);
                Assert.Contains("→", failure.Text);
                break;
        }
        Assert.Equal(["inner", "outer"], log);
        Assert.Equal(cause == "fail" ? StepState.Failed : StepState.Stopped, step.State);
        Frames(2);
        Assert.True(ended);
        // Still two lines after more frames: neither iterator was disposed again, and "never" was
        // not reached.
        Assert.Equal(2, log.Count);
        Assert.Equal(0, Loop.Steps.Count);
    }

    /// <summary>
    /// The iterator is in the middle of running when its object is destroyed, so its disposal has
    /// to wait until it yields. That puts "unlock" after "still running".
    /// </summary>
    [Fact]
    public void A_step_that_destroys_its_own_object_runs_on_to_its_next_wait_and_is_disposed_once()
    {
        IEnumerator Close()
        {
            using var _ = new Cleanup(() => log.Add("unlock"));
            yield return null;
            host.Object.Destroy();
            log.Add("still running");
            yield return null;
            log.Add("never");
        }
        host.StartStep(Close());
        Frames(3);
        Assert.Equal(["still running", "unlock"], log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_step_stopped_by_its_own_wait_condition_is_disposed_and_runs_no_further(bool atOnce)
    {
        var tests = 0;
        IEnumerator Inner()
        {
            using var _ = new Cleanup(() => log.Add("inner"));
            yield return Wait.Until(() =>
            {
                // With `atOnce` the condition hides the host during `StartStep` itself, before the
                // caller has the step. Otherwise the first test returns false and the hiding
                // happens in the next frame. The condition then returns true, yet the step must
                // not go on to "never".
                if (tests++ == 0 && !atOnce) return false;
                host.Object.Active = false;
                return true;
            });
            log.Add("never");
        }
        IEnumerator Outer()
        {
            using var _ = new Cleanup(() => log.Add("outer"));
            yield return Inner();
        }
        var step = host.StartStep(Outer());
        Frames(2);
        Assert.Equal(["inner", "outer"], log);
        Assert.Equal(StepState.Stopped, step.State);
    }

    /// <summary>
    /// `Look` ends without waiting, so the loop would never leave the first frame. The step must
    /// fail within `StartStep`, with a message that names the missing wait.
    /// </summary>
    [Fact]
    public void A_step_that_loops_without_waiting_fails_with_an_error()
    {
        IEnumerator Look()
        {
            yield break;
        }
        IEnumerator Poll()
        {
            while (true) yield return Look();
        }
        Assert.Equal(StepState.Failed, host.StartStep(Poll()).State);
        Assert.Contains("yield return null", TakeFailure().Text);
    }

    [Fact]
    public void The_disposal_of_a_step_may_destroy_a_sibling_object()
    {
        var parent = new SceneObject("Parent", Scene);
        var owner = new SceneObject("Owner", parent).Add<Host>();
        var beside = new SceneObject("Beside", parent);
        IEnumerator Hold()
        {
            using var _ = new Cleanup(beside.Destroy);
            yield return Wait.Seconds(100);
        }
        var step = owner.StartStep(Hold(), resumable: true);
        // Suspends the resumable step without disposing it, so the sibling still exists.
        // Destroying the parent then disposes the step, whose cleanup destroys a sibling while the
        // parent's children are being destroyed.
        parent.Active = false;
        Assert.False(beside.IsDestroyed);
        parent.Destroy();
        Assert.True(beside.IsDestroyed);
        Assert.Equal(StepState.Stopped, step.State);
    }

    [Fact]
    public void A_resumable_step_is_suspended_by_deactivation_and_continues_where_it_stopped()
    {
        IEnumerator Count()
        {
            using var _ = new Cleanup(() => log.Add("end"));
            for (var i = 1; i <= 3; i++)
            {
                log.Add($"{i}");
                yield return null;
            }
        }
        var step = host.StartStep(Count(), resumable: true);
        Frames();
        host.Object.Active = false;
        Frames(3);
        Assert.Equal(StepState.Suspended, step.State);
        // Continuing while the object is inactive is an error that is logged and leaves the step
        // suspended.
        step.Continue();
        TakeFailure();
        host.Object.Active = true;
        Frames();
        // Activation alone does not resume the step, so the log is unchanged after this frame.
        Assert.Equal(["1", "2"], log);
        step.Continue();
        // Hiding the object suspends the step again and cancels the `Continue` before it, so
        // another call is needed. Together they must give one "3", not two moves in a single
        // frame.
        host.Object.Active = false;
        host.Object.Active = true;
        step.Continue();
        Frames();
        Assert.Equal(["1", "2", "3"], log);
        Frames();
        Assert.Equal("end", log[^1]);
        Assert.True(step.IsCompleted);
    }

    [Fact]
    public void A_step_started_on_an_inactive_object_ends_at_once_with_an_error()
    {
        host.Object.Active = false;
        IEnumerator Never()
        {
            log.Add("never");
            yield break;
        }
        var step = host.StartStep(Never());
        Assert.Contains("Host", TakeFailure().Text);
        // The caller still gets a step object, one that has already ended, and the routine's body
        // has not run at all.
        Assert.True(step.HasEnded);
        Assert.Empty(log);
    }

    [Fact]
    public void A_step_started_in_an_update_continues_in_the_next_frame()
    {
        var frames = new List<int>();
        IEnumerator Record()
        {
            frames.Add(Loop.Time.Frame);
            yield return null;
            frames.Add(Loop.Time.Frame);
        }
        new SceneObject("Starter", Scene).Add<StartsInUpdate>(component => component.Routine = Record);
        Frames(4);
        // Steps have their turn after the updates of a frame. A step started by an update in frame
        // 1 must therefore skip that turn and go on in frame 2.
        Assert.Equal([1, 2], frames);
    }

    private sealed class Host : Component;

    private sealed class StartsInUpdate : Component, IUpdate
    {
        public Func<IEnumerator>? Routine;

        public void Update()
        {
            if (Routine is null) return;
            StartStep(Routine());
            // Cleared so that later updates start no second step.
            Routine = null;
        }
    }

    /// <summary>
    /// With `using var` in an iterator, this runs when the iterator ends, throws or is disposed at
    /// a wait.
    /// </summary>
    private sealed class Cleanup(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
