/*
 * Runs a photo grid in a game loop of its own for each pair of list length and drawing mode.
 * Scroll first times repeated openings of the same list, then calls Measure with speed 0 and with
 * the scrolling speed. All frames go through RunFrame, which moves a manual clock, so the game
 * sees steady steps however long a frame really takes.
 */
using System.Diagnostics;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures how long a list with 1,000 items takes to open and to scroll, compared with a list of 20 items and with the same list at rest.
/// </summary>
public static class ListTimes
{
    private const int Openings = 30, Frames = 600;

    /// <summary>Speed of scrolling in units per second, as after a strong flick.</summary>
    private const float Speed = 2200;

    public static void Print(GameWindow window, string profile)
    {
        Console.WriteLine($"\n{"A grid of photos",-26}{"opens",10}{"at rest",13}{"scrolling",10}{"p99",12}{"garbage",10}");
        // Without a window the game gets no batch and nothing is presented, which leaves the cost
        // of the list's logic alone.
        foreach (var shown in new[] { null, window })
            foreach (var items in new[] { 20, 1000 }) Scroll(items, shown, profile);
    }

    private static void Scroll(int items, GameWindow? window, string profile)
    {
        var clock = new ManualClock();
        using var game = new GameLoop(new() { Clock = clock, ProfileFolder = profile });
        SceneTypes.Register(typeof(GridVerticalScrollRect).Assembly);
        game.Assets.Mount(new FolderSource(Path.Combine(AppContext.BaseDirectory, "../../../content")));
        if (window is not null) game.Display.Batch = new(window.Device);
        var screen = new SceneObject("Screen", game.Scenes.Create("Benchmark"));
        screen.Add<Canvas>();
        var grid = game.Assets.Load<Template>("Tivane/Gallery/Club/Album.prefab").Create(screen).GetBelow<GridVerticalScrollRect>()!;
        var list = new object[items];
        // Gives the new grid one frame before the first opening, which keeps its start out of the
        // times.
        RunFrame();

        var opens = new double[Openings];
        for (var i = 0; i < Openings; i++)
        {
            var start = Stopwatch.GetTimestamp();
            grid.CreateList(list);
            // Adds the frame that follows, because work caused by the new list may only be done
            // there.
            opens[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds + RunFrame();
        }
        var (resting, _) = Measure(0);
        var (gliding, garbage) = Measure(Speed);
        Array.Sort(opens);
        Console.WriteLine($"{$"{items:N0}, {(window is null ? "without" : "with")} drawing",-26}{opens[Openings / 2],7:0.00} ms{resting[Frames / 2],10:0.00} ms{gliding[Frames / 2],7:0.00} ms{gliding[Frames * 99 / 100],9:0.00} ms{garbage,8} B");

        (double[] Times, long Garbage) Measure(float speed)
        {
            var (times, garbage) = (new double[Frames], 0L);
            // The 600 frames below zero run the same steps but aren't recorded, so that one-time
            // work is over when frame 0 begins.
            for (var frame = -Frames; frame < Frames; frame++)
            {
                var place = grid.ScrollRect.VerticalPosition;
                // Turns round at either end, where a positive speed leads towards position 0.
                // Setting the sign, instead of flipping it, keeps the direction right even if the
                // list is still at the end in the next frame. A speed of 0 stays 0.
                if (place is <= 0 or >= 1) speed = place <= 0 ? -MathF.Abs(speed) : MathF.Abs(speed);
                grid.ScrollRect.Velocity = new(0, speed);
                var before = GC.GetAllocatedBytesForCurrentThread();
                var time = RunFrame();
                if (frame < 0) continue;
                garbage += GC.GetAllocatedBytesForCurrentThread() - before;
                times[frame] = time;
            }
            Array.Sort(times);
            return (times, garbage / Frames);
        }

        double RunFrame()
        {
            clock.Advance(1 / 60.0);
            var start = Stopwatch.GetTimestamp();
            game.RunFrame();
            window?.Present();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
