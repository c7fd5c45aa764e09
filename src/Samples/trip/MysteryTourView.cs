using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Sample of a screen that can't be loaded. Shows what the player sees then.</summary>
public sealed class MysteryTourView : TivaneViewBase, IViewDidLoadHandler
{
    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return null;
        throw new InvalidOperationException("The bus has broken down.");
    }

    public sealed class Context : TivaneViewContext;
}
