namespace Tivane.Tests;

/// <summary>
/// A game on a manual clock, or on the given one, with a scene to put objects in. An entry in the log that a player would be stopped by fails the test.
/// </summary>
public abstract class GameTest : IDisposable
{
    /// <summary>What ends the running test, the last first.</summary>
    private static readonly Stack<Action> endings = [];

    protected GameTest(TimeProvider? clock = null, Func<GameOptions, GameOptions>? change = null)
    {
        EndAbandoned();
        // Players' folders have all kinds of names.
        var folder = Directory.CreateTempSubdirectory("tivane #%41 test-").FullName;
        AtEnd(() => Desktop.ProgramFolders.Remove(folder));
        var options = new GameOptions { Clock = clock ?? Clock, ProfileFolder = folder, BuiltInFolder = Path.Combine(folder, "builtin") };
        Loop = Begin(change?.Invoke(options) ?? options);
        AtEnd(() => Loop.Dispose());
        Scene = Loop.Scenes.Create("Test");
    }

    protected ManualClock Clock { get; } = new();

    protected GameLoop Loop { get; private set; }

    protected Scene Scene { get; }

    /// <summary>Everything logged so far; a test that expects a failure takes it out.</summary>
    protected List<LogEntry> Entries { get; } = [];

    /// <summary>Ends what a test has begun, such as a server: also when a constructor fails, after which nobody disposes of the test.</summary>
    protected static void AtEnd(Action end) => endings.Push(end);

    /// <summary>Runs frames of a sixtieth of a second, or of the given length.</summary>
    protected void Frames(int count = 1, double seconds = 1 / 60.0)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(seconds);
            Loop.RunFrame();
        }
    }

    /// <summary>Runs frames until something has come true, on either clock.</summary>
    protected void FramesUntil(Func<bool> isTrue)
    {
        var begin = Environment.TickCount64;
        for (var frame = 0; !isTrue(); frame++)
        {
            Assert.True(frame < 1000 || Environment.TickCount64 - begin < 10_000, "It never came true.");
            if (Loop.Options.Clock is not ManualClock) Thread.Sleep(1);
            Frames();
        }
    }

    /// <summary>The one failure that the test has provoked, taken out of the log.</summary>
    protected LogEntry TakeFailure()
    {
        var failure = Assert.Single(Entries, IsFailure);
        Entries.Remove(failure);
        return failure;
    }

    /// <summary>The program ends in this frame, whatever it is busy with, and is started again.</summary>
    protected virtual void Kill()
    {
        Loop.Dispose();
        Loop = Begin(Loop.Options);
    }

    public virtual void Dispose()
    {
        End();
        GC.SuppressFinalize(this);
        Assert.DoesNotContain(Entries, IsFailure);
    }

    /// <summary>Ends the game of an earlier test whose constructor has failed. One game runs at a time.</summary>
    internal static void EndAbandoned()
    {
        try
        {
            End();
        }
        catch (Exception)
        {
            // The abandoned test has failed already.
        }
    }

    private static void End()
    {
        if (!endings.TryPop(out var end)) return;
        try
        {
            end();
        }
        finally
        {
            End();
        }
    }

    private GameLoop Begin(GameOptions options)
    {
        var loop = new GameLoop(options);
        loop.Log.IsOutputOn = false;
        loop.Log.Received += Entries.Add;
        return loop;
    }

    private static bool IsFailure(LogEntry entry) => entry.Kind is LogKind.Error or LogKind.Assert or LogKind.Exception;
}
