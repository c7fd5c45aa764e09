using System.Collections.Concurrent;
using Xunit.Runner.Common;
using Xunit.Sdk;
using Xunit.v3;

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
        var tests = new ConcurrentQueue<(string Name, string Serialized)>(await Find());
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
    private static async Task<IEnumerable<(string Name, string Serialized)>> Find()
    {
        var found = new List<ITestCase>();
        // Each row of a theory is a test of its own, so several processes can share them.
        var options = TestFrameworkOptions.ForDiscovery(new() { PreEnumerateTheories = true });
        await new XunitTestFramework().GetDiscoverer(typeof(AllTests).Assembly).Find(test =>
        {
            found.Add(test);
            return new(true);
        }, options);
        return found.OrderBy(static test => test is IXunitTestCase { TestClass.Class: var type } && type.IsSubclassOf(typeof(PlayedGame)) ? 0 : 1)
            .Select(static test => (test.TestCaseDisplayName, SerializationHelper.Instance.Serialize(test)));
    }

    private static int Places()
    {
        // Collects garbage first, because GetGCMemoryInfo returns the values of the last collection.
        GC.Collect();
        var memory = GC.GetGCMemoryInfo();
        return (int)Math.Clamp((memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes) / Room, 1, Environment.ProcessorCount);
    }
}
