/*
 * Checks how scene objects and their components behave over frames: order of callbacks,
 * activation, destruction, update order, scene loading and placement. `Recorder` writes a line to
 * the shared `log` in each callback, and `Actor` runs an action that the test has set for a
 * callback, which lets a test change the scene in the middle of the engine's work. Most tests
 * build objects, clear the log of the lines from setup, run frames and compare the rest. Creation
 * and enabling happen as soon as an object is active, while starting and updating need a frame.
 */
using System.Collections;
using System.Numerics;

namespace Tivane.Tests.Runtime;

public sealed class ObjectTests : GameTest
{
    /// <summary>
    /// Static because the nested components write to it without a reference to the test. The
    /// constructor empties it, since xUnit makes a new instance for each test and lines of the
    /// previous one would remain.
    /// </summary>
    private static readonly List<string> log = [];

    public ObjectTests() => log.Clear();

    [Fact]
    public void A_frame_runs_its_phases_in_order()
    {
        var item = new SceneObject("A", Scene).Add<Recorder>();
        IEnumerator Step()
        {
            yield return null;
            log.Add("step");
            yield return Wait.EndOfFrame;
            log.Add("end of frame");
            item.Object.Destroy();
        }
        item.StartStep(Step());
        // Drops "create A" and "enable A", which were written when the component was added. The
        // step has already run to its first wait and goes on in the coming frame.
        log.Clear();
        // The step destroys the object in the end-of-frame phase, and the frame still delivers
        // both OnDisable and OnDestroy. With 0.02 seconds there is one fixed update, which comes
        // before the normal one.
        Frames(1, 0.02);
        Assert.Equal(["start A", "fixed A", "update A", "step", "late A", "end of frame", "disable A", "destroy A"], log);
    }

    [Fact]
    public void All_components_of_a_scene_are_created_before_any_starts_and_the_load_ends_after_that()
    {
        Loop.Assets.Mount(new OneFile("Two.scene"));
        Loop.Assets.Add((path, _) => new SceneFile
        {
            Path = path,
            Build = scene =>
            {
                new SceneObject("A", scene).Add<Recorder>();
                // B sits one level deeper than A, so the expected order also shows that nested
                // objects are created before anything is enabled or started.
                new SceneObject("B", new SceneObject("Parent", scene)).Add<Recorder>();
            },
        });
        var host = new SceneObject("Host", Scene).Add<Recorder>();
        log.Clear();
        IEnumerator Load()
        {
            var load = Loop.Scenes.Load("Two.scene");
            yield return load;
            log.Add($"loaded {load.Scene}");
            // The mounted source has just "Two.scene", so this load must end without a scene
            // rather than keep the step waiting.
            var missing = Loop.Scenes.Load("Missing.scene");
            yield return missing;
            log.Add(missing.Scene is null ? "none" : "?");
        }
        host.StartStep(Load());
        Frames(3, 0);
        // Lines of the host and of the running updates are left out, because they mix with those
        // of the new scene.
        Assert.Equal(["create A", "create B", "enable A", "enable B", "start A", "start B"],
            log.Where(line => !line.EndsWith("Host") && !line.StartsWith("update") && !line.StartsWith("late")).Take(6));
        Assert.True(log.IndexOf("start B") < log.IndexOf("loaded Two"));
        Frames(3, 0);
        // Lines of recorders and "loaded Two" contain a space, so this finds the single word that
        // the step wrote about the missing scene.
        Assert.Equal("none", log.Last(line => !line.Contains(' ') || line == "none"));
        TakeFailure();
    }

    [Fact]
    public void A_scene_that_replaces_all_others_is_created_after_they_are_destroyed()
    {
        Loop.Assets.Mount(new OneFile("Next.scene"));
        Loop.Assets.Add((path, _) => new SceneFile { Path = path, Build = scene => new SceneObject("New", scene).Add<Recorder>() });
        new SceneObject("Old", Scene).Add<Recorder>();
        Loop.Scenes.Load("Next.scene", SceneMode.Replace);
        Frames(3);
        Assert.True(log.IndexOf("destroy Old") < log.IndexOf("create New"));
        // Replacing closes the test's own `Scene` as well, so the new one is the sole open scene.
        Assert.Equal(["Next"], Loop.Scenes.Open.Select(scene => scene.Name));
    }

    [Fact]
    public void Inactive_objects_run_nothing_and_their_components_are_created_on_first_activation()
    {
        var parent = new SceneObject("Parent", Scene, active: false);
        var child = new SceneObject("Child", parent).Add<Recorder>();
        Frames(2);
        Assert.Empty(log);
        Assert.Null(Scene.Get<Recorder>());
        Assert.Same(child, Scene.Get<Recorder>(includeInactive: true));
        parent.Active = true;
        // Both callbacks run inside the setter, before it returns. OnStart waits for the next
        // frame, and later activations repeat OnEnable but not OnCreate.
        Assert.Equal(["create Child", "enable Child"], log);
        parent.Active = false;
        parent.Active = true;
        Assert.Equal(["create Child", "enable Child", "disable Child", "enable Child"], log);
        Frames();
        Assert.Single(log, "start Child");
    }

    [Fact]
    public void A_destroyed_object_is_not_found_any_more_and_gets_OnDestroy_at_the_end_of_the_frame()
    {
        var parent = new SceneObject("Parent", Scene);
        var child = new SceneObject("Child", parent).Add<Recorder>();
        // This object was never active, so its component was not created. It must therefore add no
        // "destroy Sleeper" to the expected lines.
        new SceneObject("Sleeper", parent, active: false).Add<Recorder>();
        Frames();
        log.Clear();
        parent.Destroy();
        // Destruction has two stages. At once the object counts as gone, can't be found and gets
        // OnDisable; OnDestroy follows in the next frame that runs.
        Assert.False(child.Exists());
        Assert.Null(Scene.Find("Parent"));
        Assert.Equal(["disable Child"], log);
        Frames();
        Assert.Equal(["disable Child", "destroy Child"], log);
    }

    [Theory]
    [InlineData("create")]
    [InlineData("enable")]
    public void An_object_that_destroys_itself_in_a_callback_does_not_stop_the_callbacks_of_others(string callback)
    {
        // The parent starts inactive so that a single activation creates and enables all the
        // components below it in one pass, which the callbacks then disturb.
        var parent = new SceneObject("Parent", Scene, active: false);
        var first = new SceneObject("First", parent);
        // Here just the component destroys itself, so the recorder on the same object must still
        // get its callbacks. The object "Passing" goes further and destroys itself as a whole
        // between two others.
        first.Add<Actor>(it => it.On[callback] = it.Destroy);
        first.Add<Recorder>();
        new SceneObject("Passing", parent).Add<Actor>(it => it.On[callback] = it.Object.Destroy);
        new SceneObject("Last", parent).Add<Recorder>();
        parent.Active = true;
        Assert.Equal(["create First", "create Last", "enable First", "enable Last"], log);
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("hidden")]
    [InlineData("moved")]
    public void Objects_destroyed_hidden_or_moved_while_their_parent_is_deactivated_still_get_OnDisable(string how)
    {
        // The pool is inactive, so an object moved there must not become active again and still
        // owes its OnDisable.
        var (parent, pool) = (new SceneObject("Parent", Scene), new SceneObject("Pool", Scene, active: false));
        var closing = new SceneObject("Closing", parent).Add<Actor>();
        var steps = Enumerable.Range(1, 3).Select(i => new SceneObject($"{i}", parent).Add<Recorder>()).Select(it => it.StartStep(Endless())).ToList();
        var second = parent.Find("2")!;
        // Runs while the parent is passing its deactivation down. It removes the first child and
        // changes the second, so a plain walk over the list of children could skip one of them.
        closing.On["disable"] = () =>
        {
            closing.Object.Destroy();
            if (how == "destroyed") second.Destroy();
            else if (how == "hidden") second.Active = false;
            else second.SetParent(pool);
        };
        Frames();
        log.Clear();
        parent.Active = false;
        Assert.All(steps, step => Assert.Equal(StepState.Stopped, step.State));
        // Sorted, because the test asks for one OnDisable per object and not for a certain order
        // among them.
        Assert.Equal(["disable 1", "disable 2", "disable 3"], log.Order());
        log.Clear();
        Frames();
        Assert.DoesNotContain(log, line => line.StartsWith("update"));
    }

    [Fact]
    public void Components_that_destroy_each_other_get_OnDestroy_only_once()
    {
        var scene = Loop.Scenes.Create("Closing");
        var ends = new List<string>();
        var actors = new[] { "A", "B", "C" }.Select(name => new SceneObject(name, scene).Add<Actor>()).ToList();
        // A second component on the object of A, so "A" is expected twice among the ends: once for
        // each component.
        var beside = actors[0].Object.Add<Actor>();
        foreach (var actor in actors.Append(beside))
            actor.On["destroy"] = () =>
            {
                ends.Add(actor.Name);
                // Each OnDestroy asks again for the destruction of all four components, including
                // the one that is just ending. None may get a second OnDestroy from this.
                beside.Destroy();
                actors.ForEach(other => other.Destroy());
            };
        // Destroys all three objects while the scene is already unloading them, which makes two
        // destructions overlap.
        actors[2].On["disable"] = () => actors.ForEach(other => other.Object.Destroy());
        Loop.Scenes.Unload(scene);
        Frames(2);
        Assert.Equal(["A", "A", "B", "C"], ends.Order());
        Assert.Empty(scene.Roots);
        Assert.Throws<InvalidOperationException>(() => new SceneObject("Late", actors[0].Object));
    }

    [Theory]
    [InlineData("enable")]
    [InlineData("start")]
    public void A_component_that_disables_and_enables_itself_is_updated_once_a_frame(string callback)
    {
        var updates = 0;
        var actor = new SceneObject("A", Scene).Add<Actor>(it => it.On["update"] = () => updates++);
        actor.On[callback] = () =>
        {
            // The action must be removed first, because enabling the component again calls
            // "enable" and would otherwise run this action without end. The tuple then assigns
            // from left to right: off, then on.
            actor.On.Remove(callback);
            (actor.Enabled, actor.Enabled) = (false, true);
        };
        // The object was active when the action was set, so its first OnEnable had passed. Hiding
        // and showing it brings another one; OnStart is still to come in the first frame.
        actor.Object.Active = false;
        actor.Object.Active = true;
        Frames(3);
        // Three frames must give three updates. A component entered twice in the list of updates
        // would give more, and one lost by switching off and on would give fewer.
        Assert.Equal(3, updates);
    }

    [Fact]
    public void A_component_that_throws_does_not_stop_others_and_logs_a_repeated_exception_once()
    {
        var bad = new SceneObject("Bad", Scene).Add<Actor>();
        new SceneObject("Good", Scene).Add<Recorder>();
        void Fail() => throw new InvalidOperationException("thrown on purpose");
        bad.On["update"] = Fail;
        Frames(5, 0);
        Assert.Contains("Actor on Bad", TakeFailure().Text);
        Assert.Equal(5, log.Count(line => line == "update Good"));
        // A frame without the exception ends the repetition, so the same exception must be logged
        // again when it returns.
        bad.On.Remove("update");
        Frames();
        bad.On["update"] = Fail;
        Frames(2);
        TakeFailure();
        // Exceptions from OnParentChanged must be logged too, and not reach the caller of
        // `SetParent`.
        bad.On["parent"] = Fail;
        bad.Object.SetParent(Scene.Find("Good"));
        TakeFailure();
    }

    [Fact]
    public void Components_update_by_their_UpdateOrder_and_then_in_the_order_of_activation()
    {
        // Added first but expected last: its UpdateOrder of 10 outweighs the order of activation,
        // which decides between the two recorders.
        new SceneObject("Late", Scene).Add<UpdatesLast>();
        new SceneObject("First", Scene).Add<Recorder>();
        new SceneObject("Second", Scene).Add<Recorder>();
        Frames(1, 0);
        Assert.Equal(["update First", "update Second", "update last"], log.Where(line => line.StartsWith("update")));
    }

    [Fact]
    public void Adding_a_component_adds_the_components_it_requires()
    {
        var item = new SceneObject("A", Scene).Add<NeedsRecorder>();
        Assert.NotNull(item.Get<Recorder>());
    }

    [Fact]
    public void The_position_of_an_object_follows_its_parent_anchors_and_sizes()
    {
        var parent = new SceneObject("Parent", Scene).Transform;
        parent.Size = new(400, 200);
        parent.Position = new(100, 50, 0);
        parent.Angles = new(0, 0, 90);
        var corner = new SceneObject("Corner", parent.Object).Transform;
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        corner.Position = new(-10, -20, 0);
        corner.Size = new(50, 30);
        // The anchor is the parent's upper right corner, (200, 100) from its centre. Adding the
        // position (-10, -20) gives (190, 80).
        Assert.Equal(new Vector3(190, 80, 0), corner.LocalPosition);
        // The parent's turn of 90 degrees maps (x, y) to (-y, x), so (190, 80) becomes (-80, 190),
        // to which the parent's position (100, 50) is added.
        AssertNear(new(100 - 80, 50 + 190, 0), corner.WorldPosition);
        var pane = new SceneObject("Pane", parent.Object).Transform;
        // The distances are taken from the sides at low x, low y, high x and high y. The width is
        // 400 - 40 - 20 = 340 and the height 200 - 30 - 10 = 160; the centre moves by (40 - 20) /
        // 2 = 10 and (30 - 10) / 2 = 10.
        pane.Stretch(40, 30, 20, 10);
        Assert.Equal(new Vector2(340, 160), pane.Size);
        Assert.Equal(new Vector3(10, 10, 0), pane.LocalPosition);
        // Nothing is set on the children here. The pane grows by the same 100 in both directions,
        // and the corner follows its anchor to (250 - 10, 150 - 20).
        parent.Size = new(500, 300);
        Assert.Equal(new Vector2(440, 260), pane.Size);
        Assert.Equal(new Vector3(240, 130, 0), corner.LocalPosition);

        var moved = new SceneObject("Moved", Scene);
        moved.Transform.Position = new(7, 8, 9);
        moved.SetParent(parent.Object, keepPlace: true);
        AssertNear(new(7, 8, 9), moved.Transform.WorldPosition);
        // Angles are relative to the parent, so keeping the place under a parent turned by 90
        // degrees needs -90, and the sum is zero.
        AssertNear(Vector3.Zero, moved.Transform.Angles + parent.Angles);
    }

    /// <summary>
    /// Allows a small distance, since turning by an angle in floating point seldom gives exact
    /// numbers.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}.");

    private class Recorder : Component, IUpdate, ILateUpdate, IFixedUpdate
    {
        protected override void OnCreate() => log.Add($"create {Name}");
        protected override void OnEnable() => log.Add($"enable {Name}");
        protected override void OnStart() => log.Add($"start {Name}");
        protected override void OnDisable() => log.Add($"disable {Name}");
        protected override void OnDestroy() => log.Add($"destroy {Name}");
        public void Update() => log.Add($"update {Name}");
        public void LateUpdate() => log.Add($"late {Name}");
        public void FixedUpdate() => log.Add($"fixed {Name}");
    }

    [Requires(typeof(Recorder))]
    private sealed class NeedsRecorder : Component;

    [UpdateOrder(10)]
    private sealed class UpdatesLast : Component, IUpdate
    {
        public void Update() => log.Add("update last");
    }

    /// <summary>
    /// Has no end of its own, so a test can tell that something else stopped it.
    /// </summary>
    private static IEnumerator Endless()
    {
        while (true) yield return null;
    }

    /// <summary>Runs, in each of its callbacks, the action that the test has set in <see cref="On"/>.</summary>
    private sealed class Actor : Component, IUpdate
    {
        public Dictionary<string, Action> On { get; } = [];
        protected override void OnCreate() => Act("create");
        protected override void OnEnable() => Act("enable");
        protected override void OnStart() => Act("start");
        protected override void OnDisable() => Act("disable");
        protected override void OnDestroy() => Act("destroy");
        protected internal override void OnParentChanged() => Act("parent");
        public void Update() => Act("update");
        /// <summary>
        /// A callback without an action does nothing. The action is looked up before it runs, so it
        /// may remove its own entry.
        /// </summary>
        private void Act(string callback) => On.GetValueOrDefault(callback)?.Invoke();
    }

    private sealed class OneFile(string path) : IAssetSource
    {
        public IEnumerable<string> Paths => [path];
        public bool Has(string asked) => asked == path;
        /// <summary>
        /// Empty content is enough, because the loaders in these tests ignore the bytes and build
        /// the scene in code.
        /// </summary>
        public byte[] Read(string asked) => [];
    }
}
