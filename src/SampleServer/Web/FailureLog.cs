using System.Collections.Concurrent;

namespace Tivane.SampleServer;

/// <summary>Collects exceptions in the server's own code. For each call or method, only the first one is kept and written to the console.</summary>
public sealed class FailureLog
{
    private readonly ConcurrentDictionary<string, Exception> failures = [];

    /// <summary>One line for each call or method that has failed: its name and the message of the exception.</summary>
    public string[] All => [.. failures.Select(static failure => $"{failure.Key}: {failure.Value.Message}")];

    public void Add(string name, Exception exception)
    {
        if (failures.TryAdd(name, exception)) Console.Error.WriteLine($"{name}: {exception}");
    }

    public void Clear() => failures.Clear();
}
