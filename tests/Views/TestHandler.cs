using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>Records when its view has loaded. This handler has no execution order of its own.</summary>
internal class TestHandler : Component, IViewDidLoadHandler
{
    public virtual IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        TestView.Journal.Add(Name);
        yield break;
    }
}

internal sealed class EarlyHandler : TestHandler
{
    [ViewEventExecutionOrder(-5)] public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent) => base.OnViewDidLoad(viewLoadEvent);
}

internal class LateHandler : TestHandler
{
    [ViewEventExecutionOrder(3), ViewEventExecutionOrder(9)]
    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent) => base.OnViewDidLoad(viewLoadEvent);
}

/// <summary>Inherits the execution order of the method that it overrides.</summary>
internal sealed class LateHeir : LateHandler
{
    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent) => base.OnViewDidLoad(viewLoadEvent);
}
