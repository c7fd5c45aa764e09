/*
 * Opens each of five screens from the home screen nine times and prints how long it took until the
 * view was loaded and input unlocked. The local Print goes back home after each opening, so that
 * the next one starts from the same place. The first opening has a column of its own and stays out
 * of the median and the worst value.
 */
using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures how long the player waits for screens that open from the home screen without an animation of their own, not counting the fade between
/// them, and the longest frame meanwhile.
/// </summary>
public static class ScreenTimes
{
    private const int Rounds = 8;

    private const double Fade = 0.1;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player trained");
        ViewByName.Open(nameof(HomeView));
        client.WaitFor(nameof(HomeView));

        Console.WriteLine($"\n{"From the home screen",-26}{"first",10}{"median",10}{"worst",10}{"longest frame",16}");
        Print("friends", nameof(FriendView), static () => new FriendView.Context());
        Print("the jukebox", nameof(JukeboxView), static () => new JukeboxView.Context());
        Print("the radio", nameof(RadioView), static () => new RadioView.Context());
        Print("the feed", nameof(SNSView), static () => new SNSView.Context());
        Print("lotteries", nameof(GachaSelectView), static () => new GachaSelectView.Context());
        Console.WriteLine($"{"budget",-26}{"",10}{Budget.Wait,7} ms{"",10}{Budget.OpeningFrame,13} ms");

        void Print(string name, string view, Func<ViewContext> context)
        {
            var (waits, longest, first) = (new List<double>(), 0.0, 0.0);
            for (var round = -1; round < Rounds; round++)
            {
                var start = Stopwatch.GetTimestamp();
                ViewService.Instance.ChangeView(context());
                var frames = client.WaitFor(view);
                // Time on the clock less the fade, in milliseconds: 0.35 s gives 250 ms.
                var waited = (Stopwatch.GetElapsedTime(start).TotalSeconds - Fade) * 1000;
                if (round < 0) first = waited;
                else waits.Add(waited);
                // Unlike the median, the longest frame includes the first opening.
                longest = Math.Max(longest, frames.Max());
                ViewService.Instance.ChangeView(new HomeView.Context());
                client.WaitFor(nameof(HomeView));
                for (var i = 0; i < 30; i++) client.RunFrame();
            }
            waits.Sort();
            // Of the eight sorted waits, index 4 is the upper of the two middle ones, and the last
            // is the worst.
            Console.WriteLine($"{name,-26}{first,7:0} ms{waits[Rounds / 2],7:0} ms{waits[^1],7:0} ms{longest,13:0} ms");
        }
    }
}
