namespace Tivane.Tests;

/// <summary>
/// A game on a manual clock, or on the given one, with a scene to put objects in. An entry in the log that a player would be stopped by fails the test.
/// </summary>
public abstract class GameTest : IDisposable
{
    /// <summary>Players' folders have all kinds of names.</summary>
    private readonly string folder = Directory.CreateTempSubdirectory("tivane #%41 test-").FullName;

    protected GameTest(TimeProvider? clock = null, Func<GameOptions, GameOptions>? change = null)
    {
        var options = new GameOptions { Clock = clock ?? Clock, ProfileFolder = folder, BuiltInFolder = Path.Combine(folder, "builtin") };
        Loop = Begin(change?.Invoke(options) ?? options);
        Scene = Loop.Scenes.Create("Test");
    }

    protected ManualClock Clock { get; } = new();

    protected GameLoop Loop { get; private set; }

    protected Scene Scene { get; }

    /// <summary>Everything logged so far; a test that expects a failure takes it out.</summary>
    protected List<LogEntry> Entries { get; } = [];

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
        Loop.Dispose();
        Desktop.ProgramFolders.Remove(folder);
        GC.SuppressFinalize(this);
        Assert.DoesNotContain(Entries, IsFailure);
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
