using System.Collections;

namespace QIR.CORVANTE;

public static class CoroutineHelper
{
    /// <summary>
    /// Runs a step on the host component and then calls <paramref name="onEnd"/>. The callback is not called when the host is destroyed first.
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
