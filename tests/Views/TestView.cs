using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

/// <summary>Notes all that it is told. Its context says where it waits, and where it fails.</summary>
public sealed class TestView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler, IViewWillChangeHandler, IViewDidChangeHandler
{
    private Context context = new();

    /// <summary>Of the present test.</summary>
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
