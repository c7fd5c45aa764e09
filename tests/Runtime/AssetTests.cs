using System.Runtime.CompilerServices;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Runtime;

public sealed class AssetTests : SceneTest
{
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    private TextAsset? note;

    /// <summary>
    /// Views that close one after another each call ReleaseUnused, without waiting for the garbage collection that the previous call has started.
    /// </summary>
    [Fact]
    public void An_asset_dropped_during_a_release_of_unused_assets_is_freed_by_the_next_release()
    {
        Files["note.txt"] = "Back at nine.";
        var trace = Take();
        using ManualResetEventSlim isFound = new(), goesOn = new();
        LeaveBehind(isFound, goesOn);
        Loop.Assets.ReleaseUnused();
        Frames();
        Assert.True(isFound.Wait(timeout));

        // Occupies all threads of the thread pool, so that the second garbage collection can't begin before the first one has ended.
        var isBusy = new ManualResetEventSlim();
        for (var i = 0; i < 200; i++) _ = Task.Run(() => isBusy.Wait(timeout));
        note = null;
        Loop.Assets.ReleaseUnused();
        goesOn.Set();
        Frames();
        isBusy.Set();
        Frames();
        Assert.False(trace.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference Take() => new(note = Loop.Assets.Load<TextAsset>("note.txt"));

    /// <summary>
    /// Leaves an unreachable object behind. Its finalizer sets isFound, and blocks the first garbage collection until goesOn is set.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void LeaveBehind(ManualResetEventSlim isFound, ManualResetEventSlim goesOn)
    {
        var left = new Obstacle(isFound, goesOn);
        // After two collections the object is in the oldest generation, which only a full garbage collection examines.
        GC.Collect();
        GC.Collect();
        GC.KeepAlive(left);
    }

    private sealed class Obstacle(ManualResetEventSlim isFound, ManualResetEventSlim goesOn)
    {
        ~Obstacle()
        {
            isFound.Set();
            goesOn.Wait(timeout);
        }
    }
}
