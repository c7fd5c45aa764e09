using System.Diagnostics;

namespace Tivane.Tests;

/// <summary>
/// Tells how far the tests are: on a terminal in a line that is written over and over, elsewhere in one that comes now and then. A failure
/// is told at once.
/// </summary>
internal sealed class Progress : IDisposable
{
    /// <summary>In seconds: what runs longer is named, so that nobody wonders what everybody waits for.</summary>
    private const int Long = 10;

    private readonly Stopwatch time = Stopwatch.StartNew();
    private readonly List<(string Name, TimeSpan Begin)> running = [];
    private readonly int whole;
    private readonly Timer timer;
    private int done;

    /// <param name="whole">How many tests there are.</param>
    public Progress(int whole)
    {
        this.whole = whole;
        var pause = TimeSpan.FromSeconds(Console.IsOutputRedirected ? 30 : 1);
        timer = new(_ => Show(), null, pause, pause);
    }

    /// <summary>Tests with several cases may have more results than there were tests.</summary>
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
            // A line that is broken can't be written over.
            else Write(line[..Math.Min(line.Length, Math.Max(20, Console.WindowWidth - 1))]);
        }
    }

    /// <summary>In place of the line that a terminal shows.</summary>
    private static void Write(string text) => Console.Write(Console.IsOutputRedirected ? text : "\r\e[K" + text);
}
