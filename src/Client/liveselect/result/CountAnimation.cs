using System.Collections;

namespace Tivane;

/// <summary>An animated number that counts to its final value, with a ticking sound at each whole number.</summary>
internal static class CountAnimation
{
    /// <summary>Runs the animation. It always ends exactly with the final value. Stopping the step that runs it also stops the animation.</summary>
    /// <param name="place">The component that plays the ticking sounds; null for no sound.</param>
    /// <param name="from">The first value.</param>
    /// <param name="to">The final value.</param>
    /// <param name="seconds">The duration.</param>
    /// <param name="show">Called in each frame with the current value.</param>
    public static IEnumerator Run(Component? place, double from, double to, float seconds, Action<double> show)
    {
        var shown = (int)from;
        // The tween animates a fraction from 0 to 1 instead of the value itself, as a float can't represent every whole number above 16 million.
        var run = Game.Tweens.Create().Timer(from == to ? 0 : seconds).OnUpdate(share =>
        {
            var now = share == 1 ? to : from + (to - from) * share;
            show(now);
            if ((int)now == shown) return;
            shown = (int)now;
            if (place is not null) SoundHelper.PlaySeOneShot(place, (int)SeId.SeCount);
        });
        try
        {
            yield return run;
        }
        finally
        {
            run.Cancel();
        }
    }
}
