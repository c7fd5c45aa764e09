using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Base of every screen and pop-up of the game. Nothing can be touched while its closing effect plays.</summary>
public abstract class TivaneViewBase : ViewService.ViewBase, IViewWillRemoveHandler
{
    public virtual bool IsPopup => false;

    /// <summary>The view is open, but its content isn't visible yet.</summary>
    public virtual bool IsBare => false;

    public IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveEvent)
    {
        using var input = InputService.Instance.ScopeLock();
        yield return OnViewRemoveEffectCoroutine(viewRemoveEvent);
    }

    /// <summary>The closing effect: an animation, or the callbacks of the context that tell a result.</summary>
    public virtual IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield break;
    }
}
