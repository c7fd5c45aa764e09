using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Base of every screen and pop-up of the game. The player's input is locked while the closing animation plays.</summary>
public abstract class TivaneViewBase : ViewService.ViewBase, IViewWillRemoveHandler
{
    /// <summary>Whether the view is a pop-up. No view overrides this property, and no code reads it.</summary>
    public virtual bool IsPopup => false;

    /// <summary>Whether the view is open but shows no content yet.</summary>
    public virtual bool IsEmpty => false;

    /// <summary>Whether the player is waiting for a download in this view, although touches aren't locked.</summary>
    public virtual bool IsDownloading => false;

    /// <summary>
    /// Whether the view fills the whole screen even when it opens on top of others. Then it fades in and out, as if it replaced them.
    /// </summary>
    public virtual bool FillsScreen => false;

    public IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveEvent)
    {
        using var input = InputService.Instance.ScopeLock();
        if (FillsScreen) yield return ViewChangeEffectService.Instance.FadeOut(this);
        yield return OnViewRemoveEffectCoroutine(viewRemoveEvent);
    }

    /// <summary>Plays the closing animation. Some views also pass their result to the callbacks of their context here.</summary>
    public virtual IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield break;
    }
}
