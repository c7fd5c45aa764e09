namespace Tivane.Tests;

/// <summary>
/// A test with a game of its own on a manual clock, or on the given one, and an empty scene. The test fails if the log contains an error, a failed
/// assertion or an exception, because each of them would stop the player.
/// </summary>
public abstract class GameTest : IDisposable
{
    /// <summary>Clean-up actions of the running test. The last one added runs first.</summary>
    private static readonly Stack<Action> endings = [];

    protected GameTest(TimeProvider? clock = null, Func<GameOptions, GameOptions>? change = null)
    {
        EndAbandoned();
        // A profile may be in any folder: spaces, # and % in its path must not matter.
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

    /// <summary>Everything that the game has logged. A test that expects a failure has to remove its entry.</summary>
    protected List<LogEntry> Entries { get; } = [];

    /// <summary>
    /// Registers a clean-up action for the end of the test, such as stopping a server. It runs even if the test's constructor fails, in which case
    /// xUnit never calls <see cref="Dispose"/>.
    /// </summary>
    protected static void AtEnd(Action end) => endings.Push(end);

    /// <summary>Runs frames of the given length in seconds.</summary>
    protected void Frames(int count = 1, double seconds = 1 / 60.0)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.Advance(seconds);
            Loop.RunFrame();
        }
    }

    /// <summary>Runs frames until the condition is true, with a manual or a real clock. Fails if that takes too long.</summary>
    protected void FramesUntil(Func<bool> isTrue)
    {
        var begin = Environment.TickCount64;
        for (var frame = 0; !isTrue(); frame++)
        {
            Assert.True(frame < 1000 || Environment.TickCount64 - begin < 10_000, "The condition never became true.");
            if (Loop.Options.Clock is not ManualClock) Thread.Sleep(1);
            Frames();
        }
    }

    /// <summary>Removes the only failure from the log and returns it. For tests that provoke one.</summary>
    protected LogEntry TakeFailure()
    {
        var failure = Assert.Single(Entries, IsFailure);
        Entries.Remove(failure);
        return failure;
    }

    /// <summary>Ends the game in the middle of whatever it does, and starts it again with the same profile.</summary>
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

    /// <summary>Ends the game of an earlier test whose constructor has failed, because only one game can run at a time.</summary>
    internal static void EndAbandoned()
    {
        try
        {
            End();
        }
        catch (Exception)
        {
            // The earlier test has already failed, so errors in its clean-up don't matter.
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
