using System.Diagnostics;

namespace Tivane.Tests;

/// <summary>
/// Shows how many tests are done: on a terminal in one line that is overwritten every second, otherwise in a new line every 30 seconds. Shows each
/// failure at once.
/// </summary>
internal sealed class Progress : IDisposable
{
    /// <summary>Seconds. A test that has run for longer is named in the progress line.</summary>
    private const int Long = 10;

    private readonly Stopwatch time = Stopwatch.StartNew();
    private readonly List<(string Name, TimeSpan Begin)> running = [];
    private readonly int whole;
    private readonly Timer timer;
    private int done;

    /// <param name="whole">The number of tests to run.</param>
    public Progress(int whole)
    {
        this.whole = whole;
        var pause = TimeSpan.FromSeconds(Console.IsOutputRedirected ? 30 : 1);
        timer = new(_ => Show(), null, pause, pause);
    }

    /// <summary>The number of passed results. A test with several cases has a result for each of them.</summary>
    public int Passed { get; private set; }

    public int Failed { get; private set; }

    public TimeSpan Elapsed => time.Elapsed;

    public void Begin(string name)
    {
        lock (running) running.Add((name, Elapsed));
    }

    public void End(string name, TestResult[] results)
    {
        lock (running)
        {
            running.RemoveAt(running.FindIndex(test => test.Name == name));
            done++;
            Count(results);
        }
    }

    public void Count(TestResult[] results)
    {
        lock (running)
        {
            foreach (var (name, failure) in results)
            {
                if (failure == null) Passed++;
                else
                {
                    Failed++;
                    Write($"Failed: {name}\n{failure}\n\n");
                }
            }
        }
    }

    public void Dispose()
    {
        timer.Dispose();
        lock (running) Write($"{Passed} passed, {Failed} failed in {Elapsed.TotalSeconds:0} s\n");
    }

    private void Show()
    {
        lock (running)
        {
            var line = $"{100 * done / whole} %: {Passed} passed, {Failed} failed after {Elapsed.TotalSeconds:0} s";
            if (running is [var (name, begin), ..] && Elapsed - begin is { TotalSeconds: > Long } longest)
                line += $"; {name.Replace("Tivane.Tests.", "")} has run for {longest.TotalSeconds:0} s";
            if (Console.IsOutputRedirected) Console.WriteLine(line);
            // Cut to the width of the terminal, because a line that wraps can't be overwritten.
            else Write(line[..Math.Min(line.Length, Math.Max(20, Console.WindowWidth - 1))]);
        }
    }

    /// <summary>Writes a text; on a terminal, in place of the progress line.</summary>
    private static void Write(string text) => Console.Write(Console.IsOutputRedirected ? text : "\r\e[K" + text);
}
