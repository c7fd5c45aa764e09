using System.Diagnostics;
using Tivane.Tests.Live;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures the memory of the whole game with its server during a live, and a frame of the song with the most notes, all of which are hit: first
/// without drawing, then with it.
/// </summary>
public static class LiveTimes
{
    private const string Music = "610000001";
    private const string Card = "100102";
    private const double Frame = 1000 / 60.0;

    /// <summary>
    /// The measured part, the first chorus, in milliseconds of the song. All that is created only once is created before it, without drawing.
    /// </summary>
    private const long Begin = 30_000, End = 45_000;

    private static readonly string Packs = Path.Combine(AppContext.BaseDirectory, "../../../packs");

    public static void Print(GameWindow window, string profile)
    {
        Console.WriteLine($"\n{"A live, Expert",-26}{"median",10}{"p99",13}{"garbage",10}{"memory",11}");
        var memory = MeasureMemory(window, profile);
        Console.WriteLine($"{"with the server",-26}{"",33}{memory,8} MB");
        Play("without drawing", null, profile);
        Play("with drawing", window, profile);
        Console.WriteLine($"{"budget",-26}{Budget.LiveFrame,7:0.00} ms{"",13}{Budget.Garbage,8} B{Budget.LiveMemory,8} MB");
        if (memory > Budget.LiveMemory) Console.WriteLine($"The live takes {memory - Budget.LiveMemory} MB more memory than it may.");
    }

    /// <summary>
    /// Returns the megabytes of memory that the whole process takes near the end of a song on Expert, after its films, skills and effects. It is the
    /// number that a system's process list shows: the strictest one, because it includes libraries that other programs may share.
    /// </summary>
    private static long MeasureMemory(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        // Players come from other screens, of which something may remain in memory.
        using (var driver = new Driver(() => client.RunFrame())) FirstSteps.GoHome(driver);
        ViewByName.Open($"{nameof(LiveView)} {nameof(LiveView.Context.IsAuto)}=true {nameof(LiveView.Context.LiveStartStruct)}.PlaymusicId={Music}4");
        client.WaitFor(nameof(LiveView));
        client.Until(static () => LiveStage.Player.GetSoundTime() > 80_000);
        return Environment.WorkingSet >> 20;
    }

    private static void Play(string name, GameWindow? window, string profile)
    {
        var clock = new ManualClock();
        using var game = new GameLoop(new() { Clock = clock, ProfileFolder = profile, BuiltInFolder = Packs });
        game.Log.IsOutputOn = false;
        if (window is not null) game.Display.Batch = new(window.Device);
        var stage = new LiveStage(game.Scenes.Create("Benchmark"), Path.Combine(AppContext.BaseDirectory, "../../../content"));
        stage.BringSong(Packs, Music, Card);
        var notes = LiveStage.ReadChart(Music, DifficultyType.Expert);
        foreach (var note in notes) stage.Hand.Touch(note.Time, note.Lane, note.Length);
        stage.Begin(RunFrame, Music, DifficultyType.Expert, notes[^1].Time + 2000);

        var (times, garbage) = (new List<double>(10_000), 0L);
        while (LiveStage.Player.GetSoundTime() < End)
        {
            // Drawing starts a second before the measurement, because some things are created when they are first drawn.
            game.Display.IsSeen = LiveStage.Player.GetSoundTime() > Begin - 1000;
            // Shows a card's skill on the stage's monitors again and again, beside the films of the song.
            var monitors = LiveStage.Player.Get<LiveMonitorManager>()!;
            if (!monitors.IsPlaySkillMonitor(0)) monitors.OnSkillMonitor(0, 0);
            stage.Hand.Move(Frame);
            var before = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            RunFrame();
            var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (LiveStage.Player.GetSoundTime() < Begin) continue;
            garbage += GC.GetAllocatedBytesForCurrentThread() - before;
            times.Add(time);
        }
        times.Sort();
        Console.WriteLine($"{name,-26}{times[times.Count / 2],7:0.00} ms{times[times.Count * 99 / 100],10:0.00} ms{garbage / times.Count,8} B");

        void RunFrame()
        {
            clock.Advance(Frame / 1000);
            game.RunFrame();
            window?.Present();
        }
    }
}
