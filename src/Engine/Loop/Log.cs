namespace Tivane.Engine;

public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Line = 3,
    Exception = 4,
}

public readonly record struct LogEntry(LogKind Kind, string Text, string Trace);

/// <summary>
/// The engine's log. Receivers are called on the main thread. An error is for what the game can't live with: it stops the player with a
/// pop-up. Everything else is a warning.
/// </summary>
public sealed class Log
{
    private readonly int mainThread = Environment.CurrentManagedThreadId;
    private readonly Lock gate = new();
    private readonly List<LogEntry> waiting = [];
    private readonly HashSet<string> told = [];
    private bool isDelivering;

    /// <summary>Called for every entry, also while the output is off.</summary>
    public event Action<LogEntry>? Received;

    /// <summary>Whether entries are written to the console; receivers get them in any case.</summary>
    public bool IsOutputOn { get; set; } = true;

    public void Error(string text) => Add(new(LogKind.Error, text, Environment.StackTrace));

    public void Warning(string text) => Add(new(LogKind.Warning, text, ""));

    /// <summary>For what would be told again in every frame, or for every cell of a list.</summary>
    public void WarnOnce(string text)
    {
        if (IsNew(text)) Warning(text);
    }

    /// <summary>Warns once of something that is asked for by its name and isn't there. The nearest name is looked for beside the frames.</summary>
    /// <param name="kind">What it would be: "Sprite".</param>
    /// <param name="name">The name or path as it was written.</param>
    /// <param name="names">Those that there are.</param>
    public void Missing(string kind, string name, IEnumerable<string> names)
    {
        if (!IsNew($"{kind} {name}")) return;
        string[] known = [.. names];
        Game.Jobs.Run(() =>
        {
            Warning($"There is no {kind} '{name}'{NearestName.Hint(name, known.Where(other => other != name))}");
            return true;
        });
    }

    public void Line(string text) => Add(new(LogKind.Line, text, ""));

    public void Assert(bool condition, string text)
    {
        if (!condition) Add(new(LogKind.Assert, text, Environment.StackTrace));
    }

    /// <param name="exception">What was thrown.</param>
    /// <param name="where">What was being done, for whoever reads the log.</param>
    public void Exception(Exception exception, string where) =>
        Add(new(LogKind.Exception, $"{exception.GetType().Name}: {exception.Message} ({where})", exception.ToString()));

    /// <summary>Those that came from other threads, and from receivers themselves.</summary>
    internal void DeliverWaiting()
    {
        if (waiting.Count == 0) return;
        LogEntry[] entries;
        lock (gate)
        {
            entries = [.. waiting];
            waiting.Clear();
        }
        foreach (var entry in entries) Add(entry);
    }

    private bool IsNew(string text)
    {
        lock (gate) return told.Add(text);
    }

    private void Add(LogEntry entry)
    {
        // A receiver that has something to log itself would otherwise be called from within its own call, without end.
        if (Environment.CurrentManagedThreadId != mainThread || isDelivering)
        {
            lock (gate) waiting.Add(entry);
            return;
        }
        if (IsOutputOn) Write(entry);
        isDelivering = true;
        foreach (var receiver in Delegate.EnumerateInvocationList(Received)) Deliver(entry, receiver);
        isDelivering = false;
    }

    private static void Deliver(LogEntry entry, Action<LogEntry> receiver)
    {
        try
        {
            receiver(entry);
        }
        catch (Exception exception)
        {
            // Not to the receivers, one of which has just failed.
            Write(new(LogKind.Exception, $"{exception.Message} (in a receiver of the log)", exception.ToString()));
        }
    }

    private static void Write(LogEntry entry)
    {
        try
        {
            var writer = entry.Kind is LogKind.Line ? Console.Out : Console.Error;
            writer.WriteLine(entry.Kind is LogKind.Line ? entry.Text : $"{entry.Kind}: {entry.Text}");
            if (entry.Kind is LogKind.Exception) writer.WriteLine(entry.Trace);
        }
        catch (IOException)
        {
            // It goes into a file on a full disk, or to somebody who has stopped reading. That ends no game.
        }
    }
}
