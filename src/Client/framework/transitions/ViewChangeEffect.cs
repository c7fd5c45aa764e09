using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of the visual effects that accompany the opening and closing of views. Each method handles the event of <see cref="ViewService"/> with the
/// same name, which waits for the returned step.
/// </summary>
public abstract class ViewChangeEffect : Component
{
    public virtual IEnumerator OnViewWillAdd(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewDidLoad(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext) => Nothing();

    public virtual IEnumerator OnViewDidRemove(ViewRemoveContext viewRemoveContext) => Nothing();

    /// <summary>Called when a view couldn't be opened. Removes everything with which the effect has covered the screen.</summary>
    public virtual IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext) => OnViewDidChange(viewLoadContext);

    protected static IEnumerator Nothing()
    {
        yield break;
    }
}
