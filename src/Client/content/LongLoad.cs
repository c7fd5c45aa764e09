using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Waits until the content of a screen is loaded, or until no data has arrived for almost <see cref="Timeouts.OptionalSilence"/> seconds. Some
/// content may then still be missing. If a screen is being opened and the loads take longer than <see cref="Timeouts.LoadingScreen"/>, the loading
/// screen shows their progress until the opening has ended.
/// </summary>
public static class LongLoad
{
    /// <param name="loads">Steps that are already running. The loading screen counts those that have ended.</param>
    public static IEnumerator Wait(Step[] loads)
    {
        if (ViewService.Instance.IsOpening) LoadingService.Instance.StartStep(Show(loads));
        // The time limit starts anew whenever data arrives. Ended loads don't extend it, because they may have failed. The limit is one second
        // shorter than the timeout of optional requests, so that a caller can stop its loads and free their connections before they fail.
        yield return Timeouts.WaitFor(loads, Timeouts.OptionalSilence - 1, static () => HttpService.Instance.LastArrival);
    }

    private static int CountEnded(Step[] loads) => loads.Count(static load => load.HasEnded);

    private static IEnumerator Show(Step[] loads)
    {
        yield return Timeouts.WaitFor(loads, Timeouts.LoadingScreen);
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
        // The new screen is ready and doesn't wait for the rest of the opening animation.
        opening.Stop();
        yield return screen.EndLoading();
    }
}
