using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Never arrives: shows what a player sees when a view can't be loaded.</summary>
public sealed class MysteryTourView : TivaneViewBase, IViewDidLoadHandler
{
    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return null;
        throw new InvalidOperationException("The bus has broken down.");
    }

    public sealed class Context : TivaneViewContext;
}
