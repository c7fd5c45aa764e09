/*
 * Checks how much of a long frame counts for tweens and animators that have just started or just
 * become visible. Frame moves a hand-driven clock forward and then runs the loop once, so a test
 * decides exactly how long each frame seems to take.
 */
using System.Collections;

namespace Tivane.Tests.Motion;

/// <summary>
/// The first frame that draws a new object may take long. Its animations must not skip that time, or the player would miss their beginning.
/// </summary>
public sealed class StallTests() : GameTest(new SteppedClock())
{
    [Fact]
    public void Animations_ignore_a_long_frame_right_after_their_start_but_no_later_one()
    {
        var animator = AddAnimator();
        var shown = 0f;
        Loop.Tweens.Create().Value(0, 1, 1).OnUpdate(value => shown = value);
        Frame(0.5);
        // Only 0.05 of the first 0.5 seconds counts. The state lasts one second, so its normalized
        // time equals seconds and compares directly with the tween.
        Assert.Equal(new { Tween = 0.05, Animator = 0.05 }, new { Tween = Math.Round(shown, 3), Animator = Math.Round(animator.NormalizedTime(), 3) });
        Frame(0.5);
        Assert.Equal(new { Tween = 0.55, Animator = 0.55 }, new { Tween = Math.Round(shown, 3), Animator = Math.Round(animator.NormalizedTime(), 3) });
    }

    [Fact]
    public void Animations_of_a_scene_start_after_the_long_frame_in_which_it_is_first_drawn()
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
            // Waiting here makes the scene appear during the first frame, so the 0.5 second frame
            // is the next one.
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

        /// <summary>
        /// Now.Ticks is returned as the timestamp, so the frequency must be ticks per second, or
        /// elapsed times would be scaled wrongly.
        /// </summary>
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Now.Ticks;
    }
}
