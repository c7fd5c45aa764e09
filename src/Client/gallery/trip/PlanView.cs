/*
 * OnClose asks ViewService to remove the view, and TivaneViewBase keeps input locked until the
 * frame's closing animation has ended.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Opens over another screen, which is darkened meanwhile.</summary>
public sealed class PlanView : TivaneViewBase
{
    [FromScene] private Animator? frame;

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return frame!.PlayAndWait("Close");
    }

    private void OnClose() => ViewService.Instance.RemoveView(this);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>
        /// Overrides the default AlphaFade, which plays only when a view replaces all others.
        /// </summary>
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
