/*
 * Grows a small tree of objects for each of 600 seeds and applies 18 random changes to it. Change
 * picks an object and an action and notes them in the history; the test then runs a frame,
 * describes the tree as text, rebuilds the whole layout and describes it again. The two
 * descriptions must match, and a failure names the seed and the changes that led to it.
 */
using System.Numerics;

namespace Tivane.Tests.Controls;

/// <summary>
/// After a change, only the objects that it may affect are laid out again. These tests make random changes, and compare the result with a layout of
/// all objects.
/// </summary>
public sealed class LayoutHistoryTests : GameTest
{
    private readonly List<string> history = [];
    private Random random = new(0);

    [Fact]
    public void A_partial_layout_after_random_changes_equals_a_complete_layout()
    {
        for (var seed = 0; seed < 600; seed++)
        {
            // The same seed repeats the same changes, so a reported failure can be replayed. An
            // additional random draw anywhere in Change alters what each seed does.
            random = new(seed);
            history.Clear();
            var root = new SceneObject("Root", Scene);
            root.Transform.Size = new(500, 400);
            for (var change = 0; change < 18; change++)
            {
                Change(root);
                // The first six changes run no frame, so the tree can grow and the first
                // comparison covers seven changes at once.
                if (change < 6) continue;
                Frames();
                // Must be read before the rebuild, which replaces the positions and sizes that the
                // partial layout has left.
                var kept = Describe(root);
                Loop.Layout.Rebuild(root);
                var anew = Describe(root);
                Assert.True(kept == anew, $"Seed {seed}: partial layout {kept}\ncomplete layout {anew}\nafter {string.Join(", ", history)}");
            }
            root.Destroy();
        }
    }

    /// <summary>
    /// Numbers are rounded to one decimal, so tiny differences between floating-point sums don't
    /// fail the test.
    /// </summary>
    private static string Describe(SceneObject item) =>
        $"{item.Name} {item.Transform.LocalPosition.X:0.#} {item.Transform.LocalPosition.Y:0.#} {item.Transform.Size:0.#} ({string.Join(", ", item.Children.Select(Describe))})";

    /// <summary>
    /// The list begins with the object itself and is therefore never empty, which the random index
    /// in Change needs.
    /// </summary>
    private static List<SceneObject> All(SceneObject at) => [at, .. at.Children.SelectMany(All)];

    private void Change(SceneObject root)
    {
        var all = All(root);
        var (item, other, number) = (all[random.Next(all.Count)], all[random.Next(all.Count)], random.Next(10, 100));
        // The root gets only the actions 0 to 5. The others include deactivating, moving and
        // destroying the object, which would take away the tree under test.
        var action = random.Next(item == root ? 6 : 12);
        // Noted before the action, because the action may move or destroy the object. An action
        // whose condition fails is noted too, although it changes nothing.
        history.Add($"{action} {item.PathInScene}");
        switch (action)
        {
            // With 12 objects the tree stops growing, and these actions do nothing.
            case 0 or 1 or 2 when all.Count < 12:
                new SceneObject($"{all.Count}", item).Add<SizedThing>(it => it.Wanted = new(number, 20));
                break;
            case 3 when item.Get<LayoutGroup>() is { } group: group.Enabled = !group.Enabled; break;
            // Different divisors mix the settings: 30 turns on all three and gives a spacing of 2,
            // while 35 turns on only ExpandHeight and gives 0.
            case 3: item.Add<VerticalGroup>(it =>
                (it.ControlWidth, it.ControlHeight, it.ExpandHeight, it.Spacing) = (number % 2 == 0, number % 3 == 0, number % 5 == 0, number % 7)); break;
            case 4 when item.Get<LayoutGroup>() is { } group: group.Destroy(); break;
            case 4: item.Add<GridGroup>(it => it.CellSize = new(number, 30)); break;
            case 5: item.Transform.Size = new(number * 3, 200); break;
            case 6 when item.Get<ContentFitter>() is { } fitter: fitter.Vertical = fitter.Vertical == FitMode.None ? FitMode.Preferred : FitMode.None; break;
            case 6: item.Add<ContentFitter>(it => (it.Horizontal, it.Vertical) = (FitMode.Preferred, FitMode.Preferred)); break;
            case 7: item.Active = !item.Active; break;
            case 8: item.SiblingIndex = number % 4; break;
            // An object can't become a child of itself or of something below it, as that would
            // close a loop in the tree.
            case 9 when other != item && !other.IsBelow(item): item.SetParent(other); break;
            case 10: item.Destroy(); break;
            case 11 when item.Get<SizedThing>() is { } thing:
                thing.Wanted = new(number, number);
                // Wanted is a plain property that tells nobody of its change, so the layout has to
                // be notified here; otherwise the frame could keep the old size.
                Loop.Layout.Changed(thing);
                break;
        }
    }

    /// <summary>An element with a preferred size. If it is narrower than 50, it prefers twice the height, like a text that wraps.</summary>
    private sealed class SizedThing : Component, ILayoutSource
    {
        public Vector2 Wanted { get; set; }
        public float PreferredWidth => Wanted.X;
        /// <summary>
        /// The height depends on the width already assigned, so a layout must settle widths first.
        /// With a wanted height of 20, a width of 40 gives 40 and a width of 50 gives 20.
        /// </summary>
        public float PreferredHeight => Transform.Size.X < 50 ? Wanted.Y * 2 : Wanted.Y;
    }
}
