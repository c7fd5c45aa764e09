namespace Tivane.Engine;

public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,

    /// <summary>An ordinary message that reports no problem.</summary>
    Line = 3,
    Exception = 4,
}

/// <param name="Trace">The stack trace. Empty for warnings and ordinary messages.</param>
public readonly record struct LogEntry(LogKind Kind, string Text, string Trace);

/// <summary>
/// The engine's log, whose receivers are called on the main thread. Only what the game can't recover from may be logged as an error, because an error
/// stops the player with a pop-up. Everything else is a warning.
/// </summary>
public sealed class Log
{
    private readonly int mainThread = Environment.CurrentManagedThreadId;
    private readonly Lock gate = new();
    private readonly List<LogEntry> waiting = [];
    private readonly HashSet<string> logged = [];
    private bool isDelivering;

    /// <summary>Raised for every entry, even if <see cref="IsOutputOn"/> is false.</summary>
    public event Action<LogEntry>? Received;

    /// <summary>Whether entries are written to the console.</summary>
    public bool IsOutputOn { get; set; } = true;

    public void Error(string text) => Add(new(LogKind.Error, text, Environment.StackTrace));

    public void Warning(string text) => Add(new(LogKind.Warning, text, ""));

    /// <summary>Logs a warning, but each text only once. For problems that would repeat in every frame or for every cell of a list.</summary>
    public void WarnOnce(string text)
    {
        if (IsNew(text)) Warning(text);
    }

    /// <summary>
    /// Warns, only once for each name, that something does not exist. The warning suggests the most similar name, which is searched on another
    /// thread.
    /// </summary>
    /// <param name="kind">What was looked up, such as "Sprite".</param>
    /// <param name="name">The name or path that does not exist.</param>
    /// <param name="names">All names that do exist.</param>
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

    /// <param name="where">Where the exception was thrown, such as "in a step of LiveView".</param>
    public void Exception(Exception exception, string where) =>
        Add(new(LogKind.Exception, $"{exception.GetType().Name}: {exception.Message} ({where})", exception.ToString()));

    /// <summary>
    /// Delivers the queued entries: those logged on other threads, and those that receivers have logged while handling another entry.
    /// </summary>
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
        lock (gate) return logged.Add(text);
    }

    private void Add(LogEntry entry)
    {
        // Entries of other threads and of receivers are queued. If a receiver's own entry were passed on at once, it could call that receiver again
        // and again.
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
            // Writes to the console only, not to the receivers: one of them has just failed.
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
            // The console's output goes to a file on a full disk, or to a program that has closed it. The game continues without this output.
        }
    }
}
