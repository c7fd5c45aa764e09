using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The screen of the event "Lanterns for the Last Tram", in which players collect points.</summary>
public sealed class Event800000001View : EventTotalPointView
{
    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        yield return base.OnViewDidAdd(viewLoadEvent);
        // On the first visit, the base class calls OnInitialized after the event's story and rules.
        if (Manager.Data is { IsInitial: false }) OnInitialized();
    }

    public sealed class Context : TivaneViewContext;
}
