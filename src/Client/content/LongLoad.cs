using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Waits for what a screen shows. When it opens and that takes longer than a moment, the loading screen comes up and counts what is there already,
/// until the new screen is open, or can't be.
/// </summary>
public static class LongLoad
{
    /// <summary>In seconds. The small sign that something comes will do for so long.</summary>
    private const float Moment = 1.5f;

    /// <summary>
    /// Seconds without any answer after which a screen goes on without the loads that are left. Silent requests fail a second later: a caller that stops
    /// its loads frees their connections before that.
    /// </summary>
    private const float Patience = AssetBundleService.SecondTryWithin - 1;

    /// <param name="loads">They run side by side, each of them counts.</param>
    public static IEnumerator Wait(Step[] loads)
    {
        var begin = Game.Time.RealNow;
        var isTold = !ViewService.Instance.IsOpening;
        // Answers count, not loads that have ended: those may have failed.
        while (CountEnded(loads) < loads.Length && Game.Time.RealNow - Math.Max(begin, HttpService.Instance.NewestAnswer) < Patience)
        {
            if (!isTold && Game.Time.RealNow - begin > Moment && LoadingService.Instance.MiddleLoading is { IsShow: false } screen)
            {
                isTold = true;
                LoadingService.Instance.StartStep(Show(screen, loads));
            }
            yield return null;
        }
    }

    private static int CountEnded(Step[] loads) => loads.Count(static load => load.HasEnded);

    private static IEnumerator Show(MiddleLoading screen, Step[] loads)
    {
        using var input = InputService.Instance.ScopeLock();
        var opening = LoadingService.Instance.StartStep(screen.StartLoading());
        screen.MaxValue = loads.Length;
        while (ViewService.Instance.IsOpening)
        {
            screen.Value = CountEnded(loads);
            yield return null;
        }
        yield return opening;
        yield return screen.EndLoading();
    }
}
