using System.Runtime.CompilerServices;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Runtime;

public sealed class AssetTests : SceneTest
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    private TextAsset? note;

    /// <summary>Screens that close one after the other each have the memory looked through, and don't wait for one another.</summary>
    [Fact]
    public void What_is_let_go_while_the_memory_is_looked_through_is_released_by_the_next_look()
    {
        Files["note.txt"] = "Back at nine.";
        var trace = Take();
        using ManualResetEventSlim isFound = new(), goesOn = new();
        LeaveBehind(isFound, goesOn);
        Loop.Assets.ReleaseUnused();
        Frames();
        Assert.True(isFound.Wait(patience));

        // Nobody has time for the second look until the first is over.
        var isBusy = new ManualResetEventSlim();
        for (var i = 0; i < 200; i++) _ = Task.Run(() => isBusy.Wait(patience));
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

    /// <summary>Something that a look through all memory finds, and that holds it up.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void LeaveBehind(ManualResetEventSlim isFound, ManualResetEventSlim goesOn)
    {
        var left = new Obstacle(isFound, goesOn);
        // The oldest are looked at only with all the rest.
        GC.Collect();
        GC.Collect();
        GC.KeepAlive(left);
    }

    private sealed class Obstacle(ManualResetEventSlim isFound, ManualResetEventSlim goesOn)
    {
        ~Obstacle()
        {
            isFound.Set();
            goesOn.Wait(patience);
        }
    }
}
