using System.Diagnostics;
using Tivane.Tests.Sounds;

namespace Tivane.Benchmarks;

/// <summary>Measures what sound output costs in real time. No audio device is needed, because mixing the sounds costs the same without one.</summary>
internal static class SoundTimes
{
    private const int Voices = 32;
    private const int Moments = 10;

    public static void Print()
    {
        Run(game =>
        {
            var clip = Tone.Make(480, 1, 0.01f);
            for (var i = 0; i < Voices; i++) game.Sound.Play(clip, new() { Loop = true, Volume = 0.5f, IsTimed = i == 0 });
            // Waits until the runtime has compiled all methods with optimisation.
            Thread.Sleep(1500);
            var before = GC.GetTotalAllocatedBytes(true);
            Thread.Sleep(1000);
            var garbage = GC.GetTotalAllocatedBytes(true) - before;
            // Other programs on the machine falsify the measurement, so the lowest of several values is used.
            var share = Enumerable.Range(0, Moments).Min(_ =>
            {
                var (start, used) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
                Thread.Sleep(500);
                return (Environment.CpuUsage.TotalTime - used) / Stopwatch.GetElapsedTime(start);
            });
            Console.WriteLine($"{$"{Voices} sounds at once",-26}{share,9:0.0%} of a core, {garbage} B of garbage a second");
        });
        PrintClock(10);
    }

    /// <summary>Prints the differences between the music clock and the sound output, on a machine that is kept busy.</summary>
    public static void PrintClock(double seconds) =>
        Run(game => Console.WriteLine($"{"music clock",-26}{ClockReport.Measure(game, seconds)}, in {seconds:0} s\n{"budget",-26}median {Budget.ClockMedian:0.00} ms, 99th percentile {Budget.ClockNinetyNinth:0.00} ms\n"));

    private static void Run(Action<GameLoop> measure)
    {
        var profile = Directory.CreateTempSubdirectory("tivane-benchmark-");
        using (var game = new GameLoop(new() { ProfileFolder = profile.FullName })) measure(game);
        profile.Delete(recursive: true);
    }
}
