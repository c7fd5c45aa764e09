using System.Collections;

namespace Tivane;

/// <summary>Numbers that run to where they belong, with a tick at each whole one.</summary>
internal static class Counting
{
    /// <summary>Ends with the target exactly. Who stops the step that waits for it ends the running too.</summary>
    /// <param name="place">Where the ticks come from; none for a silent count.</param>
    /// <param name="from">Shown before.</param>
    /// <param name="to">Shown last.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="show">Gets each number in between.</param>
    public static IEnumerator Run(Component? place, double from, double to, float seconds, Action<double> show)
    {
        var shown = (int)from;
        // The tween counts a share and not the numbers: its floats miss whole ones beyond 16 millions.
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
