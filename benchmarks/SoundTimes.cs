using System.Diagnostics;
using Tivane.Tests.Sounds;

namespace Tivane.Benchmarks;

/// <summary>What sound costs, in real time and without a device: mixing is the same there.</summary>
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
            // Everything has been compiled by then.
            Thread.Sleep(1500);
            var before = GC.GetTotalAllocatedBytes(true);
            Thread.Sleep(1000);
            var garbage = GC.GetTotalAllocatedBytes(true) - before;
            // Other programs slow this one down too: the quietest moment tells most.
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

    /// <summary>How far the music clock is from what is output, on a machine that is made busy.</summary>
    public static void PrintClock(double seconds) =>
        Run(game => Console.WriteLine($"{"music clock",-26}{ClockReport.Measure(game, seconds)}, in {seconds:0} s\n"));

    private static void Run(Action<GameLoop> measure)
    {
        var profile = Directory.CreateTempSubdirectory("tivane-benchmark-");
        using (var game = new GameLoop(new() { ProfileFolder = profile.FullName })) measure(game);
        profile.Delete(recursive: true);
    }
}
