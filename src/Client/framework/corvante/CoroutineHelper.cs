using System.Collections;

namespace QIR.CORVANTE;

public static class CoroutineHelper
{
    /// <summary>
    /// Runs a step on the host component and then calls <paramref name="onEnd"/>. The callback is not called when the step ends early: because the
    /// host is destroyed, the step is stopped, or it fails.
    /// </summary>
    public static Step StartCoroutineOnEndAction(Component host, IEnumerator routine, Action? onEnd)
    {
        IEnumerator Run()
        {
            yield return routine;
            onEnd?.Invoke();
        }
        return host.StartStep(Run());
    }
}
