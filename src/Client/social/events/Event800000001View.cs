using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lanterns for the Last Tram: the harbour at night, where the lanterns rise that its songs have lit.</summary>
public sealed class Event800000001View : EventTotalPointView
{
    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        yield return base.OnViewDidAdd(viewLoadEvent);
        if (Manager.Data is { IsInitial: false }) OnInitialized();
    }

    public sealed class Context : TivaneViewContext;
}
