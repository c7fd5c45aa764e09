using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>One transition: what it does at each event of the view stack, which waits for the step.</summary>
public abstract class ViewChangeEffect : Component
{
    public virtual IEnumerator OnViewWillAdd(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewDidLoad(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext) => Nothing();

    public virtual IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext) => Nothing();

    public virtual IEnumerator OnViewDidRemove(ViewRemoveContext viewRemoveContext) => Nothing();

    /// <summary>What it accompanied has broken off: whatever it has put over the screen goes away.</summary>
    public virtual IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext) => OnViewDidChange(viewLoadContext);

    private static IEnumerator Nothing()
    {
        yield break;
    }
}
