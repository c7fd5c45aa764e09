using System.Collections;

namespace Tivane;

/// <summary>
/// A book from the shelf. Its pages open when all that they show has come, but nobody waits longer than a few seconds: what comes later still finds its place.
/// </summary>
public abstract class BookView : OverHomeView
{
    /// <summary>Seconds after which what hasn't come counts as missing, and those that what lies on the device takes.</summary>
    [FromScene] private float patience = 3, readTime = 0.5f;

    /// <param name="loads">What is on its way.</param>
    /// <param name="since">When it was asked for.</param>
    protected IEnumerator WaitFor(IReadOnlyList<Step> loads, double since)
    {
        var end = Math.Max(since + patience, Game.Time.RealNow + readTime);
        yield return Wait.Until(() => loads.All(static load => load.HasEnded) || Game.Time.RealNow >= end);
    }

    protected IEnumerator WaitFor(params Step[] loads) => WaitFor(loads, Game.Time.RealNow);
}
