/*
 * Sets up a scene with the view services for derived tests and records view events as text. The
 * constructor adds the services, runs frames and then subscribes to the events; a test calls Add
 * to show a view and TakeJournal to read what was recorded.
 */
using QIR.CORVANTE;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Views;

/// <summary>Base class with the services that views need, and a journal of all events of the views.</summary>
public abstract class ViewTest : SceneTest
{
    protected ViewTest()
    {
        SceneTypes.Register(typeof(ViewService).Assembly);
        var services = new SceneObject("Services", Scene);
        services.Add<AssetBundleService>();
        Views = services.Add<ViewService>();
        services.Add<ViewProvideService>();
        services.Add<SortingService>();
        Input = services.Add<InputService>();
        // Static, so each new test instance redirects it to its own list.
        TestView.Journal = Journal;
        Frames();
        Views.OnViewWillAdd += load => Note("will add", load.Path);
        Views.OnViewDidLoad += load => Note("did load", load.Path);
        Views.OnViewDidAdd += load => Note("did add", load.Path);
        Views.OnViewWillChange += load => Note("will change", load.Path);
        Views.OnViewDidChange += load => Note("did change", load.Path);
        Views.OnViewWillRemove += remove => Note("will remove", remove.Path);
        Views.OnViewDidRemove += remove => Note("did remove", remove.Path);
        Files["A.scene"] = Files["B.scene"] = Files["C.scene"] = "<Scene><Object name=\"View\"><TestView /></Object></Scene>";
    }

    protected ViewService Views { get; }

    protected InputService Input { get; }

    protected List<string> Journal { get; } = [];

    protected TestView Add(string name, TestView.Context? context = null)
    {
        Views.AddView(name, context);
        Frames(6);
        // Last throws if no view has this path after the six frames.
        return (TestView)Views.GetViews<TestView>().Last(view => view.Path == name);
    }

    /// <summary>Returns the events that were recorded since the last call.</summary>
    protected string TakeJournal()
    {
        var text = string.Join(", ", Journal);
        // Cleared in place because TestView.Journal refers to this same list.
        Journal.Clear();
        return text;
    }

    /// <summary>
    /// As an iterator, it adds the entry, such as "[will add A.scene]", only once the returned
    /// enumerator is advanced.
    /// </summary>
    private System.Collections.IEnumerator Note(string what, string path)
    {
        Journal.Add($"[{what} {path}]");
        yield break;
    }
}
