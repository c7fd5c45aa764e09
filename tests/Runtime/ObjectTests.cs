using System.Collections;
using System.Numerics;

namespace Tivane.Tests.Runtime;

public sealed class ObjectTests : GameTest
{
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
        log.Clear();
        Frames(1, 0.02);
        Assert.Equal(["start A", "fixed A", "update A", "step", "late A", "end of frame", "disable A", "destroy A"], log);
    }

    [Fact]
    public void All_of_a_scene_is_created_before_any_starts_and_the_load_reports_after_the_starts()
    {
        Loop.Assets.Mount(new OneFile("Two.scene"));
        Loop.Assets.Add((path, _) => new SceneFile
        {
            Path = path,
            Build = scene =>
            {
                new SceneObject("A", scene).Add<Recorder>();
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
            var missing = Loop.Scenes.Load("Missing.scene");
            yield return missing;
            log.Add(missing.Scene is null ? "none" : "?");
        }
        host.StartStep(Load());
        Frames(3, 0);
        Assert.Equal(["create A", "create B", "enable A", "enable B", "start A", "start B"], log.Where(line => !line.EndsWith("Host") && !line.StartsWith("update") && !line.StartsWith("late")).Take(6));
        Assert.True(log.IndexOf("start B") < log.IndexOf("loaded Two"));
        Frames(3, 0);
        Assert.Equal("none", log.Last(line => !line.Contains(' ') || line == "none"));
        TakeFailure();
    }

    [Fact]
    public void A_scene_that_replaces_all_others_is_created_after_their_ends()
    {
        Loop.Assets.Mount(new OneFile("Next.scene"));
        Loop.Assets.Add((path, _) => new SceneFile { Path = path, Build = scene => new SceneObject("New", scene).Add<Recorder>() });
        new SceneObject("Old", Scene).Add<Recorder>();
        Loop.Scenes.Load("Next.scene", SceneMode.Replace);
        Frames(3);
        Assert.True(log.IndexOf("destroy Old") < log.IndexOf("create New"));
        Assert.Equal(["Next"], Loop.Scenes.Open.Select(scene => scene.Name));
    }

    [Fact]
    public void Inactive_objects_run_nothing_and_are_created_when_first_activated()
    {
        var parent = new SceneObject("Parent", Scene, active: false);
        var child = new SceneObject("Child", parent).Add<Recorder>();
        Frames(2);
        Assert.Empty(log);
        Assert.Null(Scene.Get<Recorder>());
        Assert.Same(child, Scene.Get<Recorder>(includeInactive: true));
        parent.Active = true;
        Assert.Equal(["create Child", "enable Child"], log);
        parent.Active = false;
        parent.Active = true;
        Assert.Equal(["create Child", "enable Child", "disable Child", "enable Child"], log);
        Frames();
        Assert.Single(log, "start Child");
    }

    [Fact]
    public void Destroying_takes_effect_at_once_for_searches_and_at_the_frames_end_for_components()
    {
        var parent = new SceneObject("Parent", Scene);
        var child = new SceneObject("Child", parent).Add<Recorder>();
        new SceneObject("Sleeper", parent, active: false).Add<Recorder>();
        Frames();
        log.Clear();
        parent.Destroy();
        Assert.False(child.Exists());
        Assert.Null(Scene.Find("Parent"));
        Assert.Equal(["disable Child"], log);
        Frames();
        Assert.Equal(["disable Child", "destroy Child"], log);
    }

    [Fact]
    public void One_component_that_throws_does_not_keep_the_others_from_running()
    {
        new SceneObject("Bad", Scene).Add<Thrower>();
        new SceneObject("Good", Scene).Add<Recorder>();
        Frames(1, 0);
        Assert.Contains("Thrower on Bad", TakeFailure().Text);
        Assert.Contains("update Good", log);
    }

    [Fact]
    public void Updates_follow_their_order_and_then_their_arrival()
    {
        new SceneObject("Late", Scene).Add<UpdatesLast>();
        new SceneObject("First", Scene).Add<Recorder>();
        new SceneObject("Second", Scene).Add<Recorder>();
        Frames(1, 0);
        Assert.Equal(["update First", "update Second", "update last"], log.Where(line => line.StartsWith("update")));
    }

    [Fact]
    public void Required_components_come_along()
    {
        var item = new SceneObject("A", Scene).Add<NeedsRecorder>();
        Assert.NotNull(item.Get<Recorder>());
    }

    [Fact]
    public void Places_follow_parents_anchors_and_sizes()
    {
        var parent = new SceneObject("Parent", Scene).Transform;
        parent.Size = new(400, 200);
        parent.Position = new(100, 50, 0);
        parent.Angles = new(0, 0, 90);
        var corner = new SceneObject("Corner", parent.Object).Transform;
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        corner.Position = new(-10, -20, 0);
        corner.Size = new(50, 30);
        Assert.Equal(new Vector3(190, 80, 0), corner.LocalPosition);
        AssertNear(new(100 - 80, 50 + 190, 0), corner.WorldPosition);
        var pane = new SceneObject("Pane", parent.Object).Transform;
        pane.Stretch(40, 30, 20, 10);
        Assert.Equal(new Vector2(340, 160), pane.Size);
        Assert.Equal(new Vector3(10, 10, 0), pane.LocalPosition);
        parent.Size = new(500, 300);
        Assert.Equal(new Vector2(440, 260), pane.Size);
        Assert.Equal(new Vector3(240, 130, 0), corner.LocalPosition);

        var moved = new SceneObject("Moved", Scene);
        moved.Transform.Position = new(7, 8, 9);
        moved.SetParent(parent.Object, keepPlace: true);
        AssertNear(new(7, 8, 9), moved.Transform.WorldPosition);
        AssertNear(Vector3.Zero, moved.Transform.Angles + parent.Angles);
    }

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

    private sealed class Thrower : Component, IUpdate
    {
        public void Update() => throw new InvalidOperationException("thrown on purpose");
    }

    private sealed class OneFile(string path) : IAssetSource
    {
        public IEnumerable<string> Paths => [path];
        public bool Has(string asked) => asked == path;
        public byte[] Read(string asked) => [];
    }
}
