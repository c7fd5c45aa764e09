using System.Collections;

namespace QIR.CORVANTE;

public static class CoroutineHelper
{
    /// <summary>Runs a step on a component and then an action, which is left out when the component goes first.</summary>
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
