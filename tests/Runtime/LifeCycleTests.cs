/*
 * Runs 1000 seeded random scenarios against the component life cycle and checks the state after
 * each frame. `Make` builds objects whose `Living` component reports each callback through
 * `Happened`, which writes to the history and calls `Act`, so one callback can set off others
 * inside itself. `Living` tracks its own state and keeps the first wrong transition, and `Check`
 * compares that state with what the engine says about the component. The test, `Make` and `Act`
 * share one random generator, one list of components and one budget of actions.
 */
using System.Collections;

namespace Tivane.Tests.Runtime;

/// <summary>
/// Components destroy, hide, show, move and create objects at random in their own callbacks. Whatever they do, each component must get its callbacks
/// in the right order.
/// </summary>
public sealed class LifeCycleTests : GameTest
{
    private readonly List<Living> all = [];
    private readonly List<string> history = [];
    private Random random = new(0);
    /// <summary>
    /// Limits how many actions callbacks may still take. Without this budget, actions that trigger
    /// callbacks that act again might not come to an end.
    /// </summary>
    private int actionsLeft;

    [Fact]
    public void Components_get_their_life_cycle_callbacks_in_order_whatever_these_callbacks_do()
    {
        for (var seed = 0; seed < 1000; seed++)
        {
            (random, actionsLeft) = (new(seed), 0);
            // The generator is seeded again and the lists are emptied for each seed, so a failure
            // can be repeated from the seed in its message. With no actions left, the six first
            // objects are built without interference.
            all.Clear();
            history.Clear();
            var scene = Loop.Scenes.Create($"Seed {seed}");
            for (var i = 0; i < 6; i++) Make(scene);
            for (var frame = 0; frame < 6; frame++)
            {
                actionsLeft = 12;
                // The count must restart before each frame, since `Check` takes more than one
                // update as a mistake.
                foreach (var living in all) living.Updates = 0;
                for (var i = 0; i < 3; i++) Act(scene);
                Frames();
                Check(seed);
            }
            Loop.Scenes.Unload(scene);
            Frames();
            Check(seed);
            Assert.All(all, living => Assert.True(living.State is "new" or "gone"));
        }
    }

    /// <summary>
    /// Reports the first problem that applies, starting with a wrong transition. After that, a
    /// component must be "on" exactly when it is enabled, not destroyed and on an active object:
    /// one that is "off" under these conditions gives "is off". A destroyed component may still be
    /// "new", because an object that was never active gets no OnCreate and so no OnDestroy.
    /// </summary>
    private void Check(int seed)
    {
        foreach (var living in all)
        {
            var isOn = living is { IsDestroyed: false, Enabled: true, Object.IsActive: true };
            var wrong =
                living.Mistake ??
                (living.State == "on" != isOn ? $"is {living.State}" :
                living.Updates > 1 ? $"was updated {living.Updates} times in a frame" :
                living.IsDestroyed && living.State is not ("new" or "gone") ? "was destroyed without OnDestroy" :
                living.Step is { HasEnded: false } && !living.Object.IsActive ? "is inactive and has a running step" : null);
            Assert.True(wrong is null, $"Seed {seed}: {living.Name} {wrong}. What happened:\n{string.Join('\n', history)}");
        }
    }

    /// <summary>
    /// Picks an existing object as parent about two times in three, and makes one object in four
    /// inactive. If the chosen parent is already destroyed, the new object becomes a root of the
    /// scene instead.
    /// </summary>
    private void Make(Scene scene)
    {
        var parent = random.Next(3) > 0 && all.Count > 0 ? all[random.Next(all.Count)].Object : null;
        var (name, isActive) = ($"{all.Count}", random.Next(4) > 0);
        var made = parent is { IsDestroyed: false } ? new SceneObject(name, parent, isActive) : new SceneObject(name, scene, isActive);
        made.Add<Living>(living =>
        {
            living.Happened = what =>
            {
                history.Add($"{name} {what}");
                Act(scene);
            };
            all.Add(living);
        });
    }

    private void Act(Scene scene)
    {
        if (actionsLeft-- <= 0) return;
        var (living, other) = (all[random.Next(all.Count)], all[random.Next(all.Count)].Object);
        var item = living.Object;
        var action = random.Next(8);
        // Written before the action runs, so that the callbacks it causes stand below it in the
        // history. An action whose guard fails is listed too, though it does nothing.
        history.Add($"  {new[] { "destroy", "hide", "show", "take off", "switch", "make", "move", "start a step of" }[action]} {living.Name}");
        switch (action)
        {
            case 0: item.Destroy(); break;
            case 1: item.Active = false; break;
            case 2: item.Active = true; break;
            case 3: living.Destroy(); break;
            case 4: living.Enabled = !living.Enabled; break;
            case 5: Make(scene); break;
            // An object must not become its own parent or the child of an object below it, as that
            // would close a circle.
            case 6 when other != item && !other.IsBelow(item) && !other.IsDestroyed: item.SetParent(other); break;
            case 7 when !living.IsDestroyed && item.IsActive && living.Step is null: living.Step = living.StartStep(living.Run()); break;
        }
    }

    private sealed class Living : Component, IUpdate
    {
        public Action<string> Happened { get; set; } = _ => { };
        public string State { get; private set; } = "new";
        public string? Mistake { get; private set; }
        public int Updates { get; set; }
        public Step? Step { get; set; }

        public void Update()
        {
            Updates++;
            Enter("on", "on", "updates");
        }

        public IEnumerator Run()
        {
            using var _ = new Ending(() => Happened("cleans up"));
            // The condition raises the count and holds at even numbers, so each wait asks twice:
            // false at 1, true at 2. After five rounds the count is 10 and the step ends.
            for (var questions = 0; questions < 10;)
            {
                yield return Wait.Until(() =>
                {
                    Happened("asks");
                    return ++questions % 2 == 0;
                });
                yield return null;
            }
        }

        protected override void OnCreate() => Enter("new", "off", "is created");
        protected override void OnEnable() => Enter("off", "on", "is enabled");
        protected override void OnStart() => Enter("on", "on", "starts");
        protected override void OnDisable() => Enter("on", "off", "is disabled");
        protected override void OnDestroy() => Enter("off", "gone", "ends");

        private void Enter(string from, string to, string what)
        {
            // The first mistake is kept, as later ones may just follow from it. The state must
            // change before `Happened`, because that call can trigger the next callback of this
            // same component.
            if (State != from) Mistake ??= $"{what} though it is {State}";
            State = to;
            Happened(what);
        }
    }

    private sealed class Ending(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
