/*
 * Runs two loads side by side under a limit of 3 seconds and measures in real time when the wait
 * for them ends.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Framework;

/// <summary>Tests of a wait for several loads, some of which may never end.</summary>
public sealed class TimeoutTests : GameTest
{
    /// <summary>
    /// The loads end the wait at 2, the limit ends it at 3, and a reply at 2 moves the limit to 2 +
    /// 3 = 5.
    /// </summary>
    [Theory]
    [InlineData(1, 2, null, 2)]
    [InlineData(1, 9, null, 3)]
    [InlineData(1, 9, 2.0, 5)]
    public void A_wait_ends_with_the_last_load_or_at_its_time_limit_which_a_reply_restarts(double first, double second, double? answer, double expected)
    {
        var host = new SceneObject("Host", Scene).Add<Image>();
        var begin = Game.Time.RealNow;
        Step[] loads = [host.StartStep(Load(first)), host.StartStep(Load(second))];
        var wait = host.StartStep(Timeouts.WaitFor(loads, 3, () => answer is { } at && Game.Time.RealNow >= begin + at ? begin + at : 0));
        FramesUntil(() => wait.HasEnded);
        Assert.Equal(expected, Game.Time.RealNow - begin, 0.05);
        // Reaching the limit ends only the wait. The load of 9 seconds is still running then.
        Assert.Equal(second <= expected, loads[1].HasEnded);

        static IEnumerator Load(double seconds)
        {
            yield return Wait.RealSeconds(seconds);
        }
    }
}
