using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>Takes part in the load of its view, without an order of its own.</summary>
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

/// <summary>Keeps the order of the method that it replaces.</summary>
internal sealed class LateHeir : LateHandler
{
    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent) => base.OnViewDidLoad(viewLoadEvent);
}
