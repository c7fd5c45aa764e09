using System.Collections.Concurrent;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tivane.Tests;

/// <summary>
/// Runs all tests in several processes at once, as many as there are processors and free memory for. Each process takes the next test when it has
/// finished one, so the duration of the tests needn't be known.
/// </summary>
internal static class AllTests
{
    /// <summary>Bytes of memory that a test process may need: as much as it uses after playing the whole game many times.</summary>
    private const long Room = 1_200_000_000;

    public static async Task<int> Run()
    {
        var tests = new ConcurrentQueue<(string Name, string Serialized)>(Find());
        using var progress = new Progress(tests.Count);
        await Task.WhenAll(Enumerable.Range(0, Places()).Select(_ => Task.Run(Share)));
        return progress is { Failed: 0, Passed: > 0 } ? 0 : 1;

        async Task Share()
        {
            var process = new TestProcess();
            while (tests.TryDequeue(out var test))
            {
                progress.Begin(test.Name);
                progress.End(test.Name, await process.Run(test.Name, test.Serialized));
            }
            progress.Count(await process.End());
        }
    }

    /// <summary>
    /// Returns all tests, first those that play the whole game: they are the longest, and one that started last would delay the end.
    /// </summary>
    private static IEnumerable<(string Name, string Serialized)> Find()
    {
        using var framework = new XunitTestFramework(new Xunit.Sdk.NullMessageSink());
        using var discoverer = framework.GetDiscoverer(Reflector.Wrap(typeof(AllTests).Assembly));
        using var listener = new TestListener();
        discoverer.Find(includeSourceInformation: false, listener, new TestOptions());
        listener.HasFinished.Wait();
        return [.. listener.Found.OrderBy(static test => test.TestMethod.TestClass.Class.ToRuntimeType().IsSubclassOf(typeof(PlayedGame)) ? 0 : 1)
            .Select(test => (test.DisplayName, discoverer.Serialize(test)))];
    }

    private static int Places()
    {
        // Collects garbage first, because GetGCMemoryInfo returns the values of the last collection.
        GC.Collect();
        var memory = GC.GetGCMemoryInfo();
        return (int)Math.Clamp((memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes) / Room, 1, Environment.ProcessorCount);
    }
}
