/*
 * Checks the rules of the view service with small sample scenes: the order of events, the input
 * lock, waiting, failures and removal. Entries of the journal in brackets come from the service's
 * events, the others from the view or its handlers, and TakeJournal returns them and empties the
 * journal. Tests start an operation, advance a few frames and then compare the journal or the
 * state of the returned step. The context given to a TestView makes it wait or fail at a chosen
 * event, and setting GoesOn lets a waiting view continue.
 */
using System.Runtime.CompilerServices;
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

public sealed class ViewServiceTests : ViewTest
{
    [Fact]
    public void An_opened_view_gets_its_events_between_those_of_the_services()
    {
        var view = Add("A");
        Assert.Equal("[will add A], [did load A], A loads, A added, [did add A]", TakeJournal());
        Assert.True(view.IsLoaded);
        Assert.Same(view, Views.GetView("A"));
        // Paths are compared with regard to case.
        Assert.Null(Views.GetView("a"));
        Views.RemoveView(view);
        Frames(3);
        Assert.Equal("A closes, [will remove A], [did remove A]", TakeJournal());
        Assert.True(view.IsDestroyed);
        Assert.Null(Views.GetView<TestView>());
        Assert.Empty(Views.GetViews<TivaneViewBase>());
    }

    [Fact]
    public void A_change_removes_all_views_starting_with_the_newest_and_then_opens_the_next()
    {
        Add("A");
        Add("B");
        // Drops the entries of the two openings, so that only those of the change are compared.
        TakeJournal();
        var change = Views.ChangeView("C", null);
        Assert.False(change.HasEnded);
        Frames(12);
        Assert.True(change.IsCompleted);
        // Each old view is told and removed completely before the next one, and the new view is
        // added only when none is left.
        Assert.Equal("[will change C], B makes way for C, B closes, [will remove B], [did remove B], A makes way for C, A closes, [will remove A], [did remove A], "
            + "[will add C], [did load C], C loads, C added, [did add C], C changed to, [did change C]", TakeJournal());
        Assert.Equal("C", Assert.Single(Views.GetViews<TestView>()).Path);
    }

    /// <summary>All assets without references are released at that moment. A reference to the removed view would keep its assets in memory.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_removed_view_is_no_longer_referenced_when_services_are_notified(bool isChange)
    {
        // Only a weak reference is kept, since a local variable with the view would itself keep it
        // alive.
        var view = AddUnheld();
        // Stays null if the handler never runs, and the final assertion fails for null as well.
        bool? isHeld = null;
        Views.OnViewDidRemove += _ => Look();
        if (isChange) Views.ChangeView("B", null);
        else RemoveUnheld();
        Frames(12);
        Assert.False(isHeld);

        System.Collections.IEnumerator Look()
        {
            // Collects at the very moment of the notification. If the target survives, something
            // still refers to the view.
            GC.Collect();
            isHeld = view.TryGetTarget(out TestView? _);
            yield break;
        }
    }

    [Fact]
    public void View_event_handlers_run_by_their_execution_order_and_then_by_their_place_in_the_scene()
    {
        // Aside lies outside the view's object, so its handler gets no event. Early runs first
        // with -5 although it is inactive. The view, First and Second have no order of their own
        // and run by their place. Heir and Late share the same orders, so Heir comes first by its
        // place.
        Files["A.scene"] = """
            <Scene><Object name="Aside"><TestHandler /></Object><Object name="View"><TestView />
              <Object name="Heir"><LateHeir /></Object><Object name="Late"><LateHandler /></Object><Object name="First"><TestHandler /></Object>
              <Object name="Early" active="false"><EarlyHandler /></Object><Object name="Second"><TestHandler /></Object></Object></Scene>
            """;
        Add("A");
        Assert.Equal("[will add A], [did load A], Early, A loads, First, Second, Heir, Late, A added, [did add A]", TakeJournal());
    }

    [Fact]
    public void A_view_is_found_by_its_context_and_gets_a_default_context_if_none_is_given()
    {
        Files["UI/TestView.scene"] = Files["A.scene"];
        Views.AddView(new TestView.Context());
        Frames(6);
        Assert.Equal("TestView", Views.GetView<TestView>()!.Path);
        var load = new ViewLoadContext();
        // The default context is created once and then kept, so that all handlers of a load share
        // it.
        Assert.Same(load.GetContext<TestView.Context>(), load.GetContext<TestView.Context>());
        Assert.Equal(TransitionType.AlphaFade, load.GetContext<TestView.Context>().TransitionType);
        // For a plain ViewContext the path follows from the namespace and the class that encloses
        // the context.
        Assert.Equal("Tivane/Tests/Views/ViewServiceTests.scene", new Context().GetViewPath());
    }

    [Fact]
    public void Views_that_open_at_the_same_time_are_listed_in_order_and_a_scene_can_be_open_twice()
    {
        var slow = new TestView.Context { WaitsWhere = "loads" };
        Views.AddView("A", slow);
        Views.AddView("B", null);
        Views.AddView("B", null);
        Frames(6);
        // The order is that of the calls, although A is still loading when both copies of B have
        // finished.
        Assert.Equal(["A", "B", "B"], Views.GetViews<TestView>().Select(view => view.Path));
        Assert.Equal([false, true, true], Views.GetViews<TestView>().Select(view => view.IsLoaded));
        // The lock is held until the last view has opened, so B alone doesn't release it.
        Assert.True(Input.IsLocked);
        slow.GoesOn = true;
        Frames();
        Assert.True(Views.GetView("A")!.IsLoaded);
        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void Removing_a_view_waits_until_it_has_loaded_and_a_second_removal_waits_for_the_first()
    {
        var slow = new TestView.Context { WaitsWhere = "loads" };
        var view = Add("A", slow);
        // The view still waits in its load event, so this removal can't begin yet.
        var first = Views.RemoveView(view);
        Frames(3);
        Assert.True(view.Exists());
        slow.GoesOn = true;
        // Joins the running removal instead of starting another, which the single journal entry
        // below confirms.
        var second = Views.RemoveView(view);
        Frames(4);
        Assert.True(first.IsCompleted && second.IsCompleted);
        Assert.Equal(1, Journal.Count(entry => entry == "[did remove A]"));
        // Removing a view that has been removed already succeeds at once.
        Assert.True(Views.RemoveView(view).IsCompleted);
        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void A_change_continues_when_one_of_the_old_views_is_removed_meanwhile()
    {
        var old = Add("A");
        // The change starts with B as the newest view and gets stuck in its closing event.
        // Meanwhile A is removed separately, so the change finds it gone when it continues.
        var slow = new TestView.Context { WaitsWhere = "closes" };
        Add("B", slow);
        var change = Views.ChangeView("C", null);
        Views.RemoveView(old);
        Frames(6);
        slow.GoesOn = true;
        Frames(8);
        Assert.True(change.IsCompleted);
        Assert.Equal("C", Assert.Single(Views.GetViews<TestView>()).Path);
        Assert.False(Input.IsLocked);
    }

    [Theory]
    [InlineData("loads")]
    [InlineData("added")]
    [InlineData("changed to")]
    [InlineData("nowhere")]
    [InlineData("empty")]
    [InlineData("will add")]
    [InlineData("did add")]
    [InlineData("will change")]
    [InlineData("did change")]
    public void A_failed_change_unlocks_the_input_and_the_next_change_works(string where)
    {
        Files["Empty.scene"] = "<Scene><Object name=\"Nothing\" /></Scene>";
        Add("A");
        // Counted with one view open. The test ends with one view open too, so equal numbers mean
        // that the failure left nothing behind.
        var (scenes, steps) = (Loop.Scenes.Open.Count, Loop.Steps.Count);
        var told = new List<string>();
        Views.OnViewBrokenOff += load => Tell(told, load.Path);
        // Throws only once, so that the same subscriber doesn't break the later opening of C.
        var subscriber = FailsOnce();
        if (where == "will add") Views.OnViewWillAdd += subscriber;
        if (where == "did add") Views.OnViewDidAdd += subscriber;
        if (where == "will change") Views.OnViewWillChange += subscriber;
        if (where == "did change") Views.OnViewDidChange += subscriber;
        // The two broken paths fail by themselves. In the other cases B opens, and either the view
        // or the subscriber fails.
        var path = where switch { "nowhere" => "Nowhere", "empty" => "Empty", _ => "B" };
        var change = Views.ChangeView(path, new TestView.Context { FailsWhere = where });
        Frames(12);
        Assert.Equal(StepState.Failed, change.State);
        Assert.Contains(where is "nowhere" or "empty" ? $"Viewの読み込みに失敗しました: {path}" : "failed", TakeFailure().Text);
        // Subscribers are told exactly once that the change has broken off, and with the path of
        // the new view.
        Assert.Equal([path], told);
        Assert.False(Input.IsLocked);
        // Depending on where the change failed, its new view may still be open.
        foreach (var view in Views.GetViews<TestView>()) Views.RemoveView(view);
        Frames(6);
        Assert.Empty(Views.GetViews<TestView>());
        Add("C");
        Assert.Equal(new { Scenes = scenes, Steps = steps }, new { Scenes = Loop.Scenes.Open.Count, Steps = Loop.Steps.Count });
        Assert.False(Input.IsLocked);
    }

    [Theory]
    [InlineData("closes")]
    [InlineData("will remove")]
    [InlineData("did remove")]
    public void The_removal_of_a_view_is_completed_even_if_a_handler_fails(string where)
    {
        var view = Add("A", new() { FailsWhere = where });
        // Throws when it is called, before there is a step that could fail.
        ViewRemoveDelegate subscriber = _ => throw new InvalidOperationException("failed");
        if (where == "will remove") Views.OnViewWillRemove += subscriber;
        if (where == "did remove") Views.OnViewDidRemove += subscriber;
        Assert.False(Views.RemoveView(view).HasEnded);
        Frames(4);
        Assert.Contains("failed", TakeFailure().Text);
        Assert.True(view.IsDestroyed);
        // The service announces the removal even after a failure, so that other subscribers can
        // still clean up.
        Assert.Contains("[did remove A]", Journal);
        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void A_scene_without_a_view_class_can_be_opened_by_its_name()
    {
        Files["Tivane/View/Debug/Sketch.scene"] = "<Scene><Object name=\"Sketch\" /></Scene>";
        ViewByName.Open("Sketch");
        Frames(4);
        Assert.NotNull(Loop.Scenes.Find("Sketch"));
        // An unknown name throws at once and suggests the most similar one.
        Assert.Contains("did you mean 'Sketch'?", Assert.Throws<FormatException>(static () => ViewByName.Open("Scetch")).Message);
    }

    [Fact]
    public void Removing_a_view_that_is_null_is_an_error()
    {
        // The error is reported through a failed step and the log, not thrown at the caller.
        Assert.Equal(StepState.Failed, Views.RemoveView(null).State);
        Assert.Contains("削除対象のviewが存在しません", TakeFailure().Text);
    }

    private static ViewAddDelegate FailsOnce()
    {
        var calls = 0;
        // The counter is 0 at the first call, which throws. Later calls get an empty enumerator, a
        // step that ends at once.
        return _ => calls++ > 0 ? Array.Empty<object>().GetEnumerator() : throw new InvalidOperationException("failed");
    }

    private static System.Collections.IEnumerator Tell(List<string> told, string path)
    {
        told.Add(path);
        yield break;
    }

    /// <summary>
    /// Must not be inlined: the strong reference to the view has to vanish with this method's stack
    /// frame, or the collection couldn't free the view.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<TestView> AddUnheld() => new(Add("A"));

    /// <summary>
    /// Kept separate for the same reason, as the looked-up view would otherwise stay referenced by
    /// the test method.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void RemoveUnheld() => Views.RemoveView(Views.GetView("A"));

    private sealed class Context : ViewContext;
}
