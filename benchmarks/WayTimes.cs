/*
 * Walks through the screens in a circle, from the song list to the units and back, and times each
 * step. Print opens the song list, triggers each step by a button or the Escape key, and lets the
 * client run until the expected view is there. The results are gathered per step over the rounds
 * and printed as one row each.
 */
using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures how long the player waits between choosing a song and the stage, not counting the animations, and the longest frame meanwhile.
/// </summary>
public static class WayTimes
{
    private const int Rounds = 6;

    /// <summary>Seconds of the new screen's opening animation. Meanwhile the screenshot of the old screen fades out.</summary>
    private const double Animations = 0.35;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        ViewByName.Open(nameof(LiveSelectView));
        client.WaitFor(nameof(LiveSelectView));

        Console.WriteLine($"\n{"On the way to the stage",-26}{"median",10}{"worst",13}{"longest frame",18}");
        (string View, string Button, string Name)[] way =
        [
            (nameof(LiveSelectSupporterView), "Start", "the supporters"), (nameof(LiveSelectDeckView), "SupporterRow", "the units"),
            (nameof(LiveSelectSupporterView), "", "the supporters"), (nameof(LiveSelectView), "", "the songs"),
        ];
        var taken = way.Select(static _ => (Waits: new List<double>(), Longest: 0.0)).ToArray();
        // Round -1 makes the same changes without being counted, so that what happens only on the
        // first visit doesn't distort the times.
        for (var round = -1; round < Rounds; round++)
            for (var i = 0; i < way.Length; i++)
            {
                var start = Stopwatch.GetTimestamp();
                // An empty button name stands for going back with Escape.
                if (way[i].Button.Length == 0) Press();
                else ViewService.Instance.GetViews<TivaneViewBase>()[0].Object.GetAllBelow<StandardButton>()
                    .First(button => button.Name == way[i].Button).OnClick.Invoke();
                var frames = client.WaitFor(way[i].View);
                if (round < 0) continue;
                // For example, 0.5 seconds until the view is there count as 150 ms.
                taken[i].Waits.Add((Stopwatch.GetElapsedTime(start).TotalSeconds - Animations) * 1000);
                taken[i].Longest = Math.Max(taken[i].Longest, frames.Max());
            }
        for (var i = 0; i < way.Length; i++)
        {
            taken[i].Waits.Sort();
            // With 6 sorted times, index 3 is the fourth, the upper of the two in the middle.
            Console.WriteLine($"{(way[i].Button.Length == 0 ? "back to " : "on to ") + way[i].Name,-26}{taken[i].Waits[Rounds / 2],7:0} ms{taken[i].Waits[^1],10:0} ms{taken[i].Longest,15:0} ms");
        }
        Console.WriteLine(Budget.OpeningLine);

        void Press()
        {
            client.Game.Input.KeyDown(new(KeyCode.Escape));
            client.RunFrame();
            client.Game.Input.KeyUp(KeyCode.Escape);
        }
    }
}
