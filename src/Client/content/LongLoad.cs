using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Waits for what a screen shows. When it opens and that takes longer than a moment, the loading screen comes up and counts what is there already,
/// until the new screen is open, or can't be.
/// </summary>
public static class LongLoad
{
    /// <param name="loads">They run side by side, each of them counts.</param>
    public static IEnumerator Wait(Step[] loads)
    {
        if (ViewService.Instance.IsOpening) LoadingService.Instance.StartStep(Show(loads));
        // Answers count, not loads that have ended: those may have failed. Silent requests fail a second later: a caller that stops its loads frees
        // their connections before that.
        yield return Patience.WaitFor(loads, Patience.OptionalSilence - 1, static () => HttpService.Instance.NewestAnswer);
    }

    private static int CountEnded(Step[] loads) => loads.Count(static load => load.HasEnded);

    private static IEnumerator Show(Step[] loads)
    {
        yield return Patience.WaitFor(loads, Patience.LoadingScreen);
        if (!ViewService.Instance.IsOpening || CountEnded(loads) == loads.Length) yield break;
        if (LoadingService.Instance.MiddleLoading is not { IsShow: false } screen) yield break;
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
