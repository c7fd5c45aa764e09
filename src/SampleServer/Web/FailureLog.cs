using System.Collections.Concurrent;

namespace Tivane.SampleServer;

/// <summary>What has failed in the server itself. Each is told once, by the name of where it happened; players go on without it if they can.</summary>
public sealed class FailureLog
{
    private readonly ConcurrentDictionary<string, Exception> failures = [];

    /// <summary>The names of all places, each with what went wrong.</summary>
    public string[] All => [.. failures.Select(static failure => $"{failure.Key}: {failure.Value.Message}")];

    public void Add(string name, Exception exception)
    {
        if (failures.TryAdd(name, exception)) Console.Error.WriteLine($"{name}: {exception}");
    }

    public void Clear() => failures.Clear();
}
