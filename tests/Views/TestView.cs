using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>Records all events that the view gets. Its context specifies during which event the view waits or fails.</summary>
public sealed class TestView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler, IViewWillChangeHandler, IViewDidChangeHandler
{
    private Context context = new();

    /// <summary>The events that have been recorded in the current test.</summary>
    public static List<string> Journal { get; set; } = [];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>();
        return Note("loads");
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent) => Note("added");

    public IEnumerator OnViewWillChange(ViewLoadContext nextViewLoadEvent) => Note($"makes way for {nextViewLoadEvent.Path}");

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent) => Note("changed to");

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) => Note("closes");

    private IEnumerator Note(string what)
    {
        Journal.Add($"{Path} {what}");
        if (what == context.FailsWhere) throw new InvalidOperationException($"{Path} failed");
        if (what == context.WaitsWhere) yield return Wait.Until(() => context.GoesOn);
    }

    public sealed class Context : TivaneViewContext
    {
        public string? FailsWhere;
        public string? WaitsWhere;
        public bool GoesOn;
    }
}
