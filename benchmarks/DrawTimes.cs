using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures how long the player waits for the lotteries and for the drawn cards, and the frames of the animation that shows a card draw.
/// </summary>
public static class DrawTimes
{
    private const int Rounds = 3;

    /// <summary>Seconds in which the old screen fades into the new one. They don't count as waiting time.</summary>
    private const double Fade = 0.1;

    private const string Cards = "100102 100104 100204 100305 100401 100504 100604 100703 100802 100905";

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player trained");
        client.Server.Switches.Set("give 101 5000");
        ViewByName.Open(nameof(HomeView));
        client.WaitFor(nameof(HomeView));
        (string Name, List<double> Waits, List<double> Frames) lotteries = ("lotteries", [], []), rates = ("rates of a lottery", [], []),
            cards = ("drawn cards", [], []), result = ("result", [], []);
        List<double> show = [];
        // The first round isn't counted, because it downloads files that are on the device afterwards.
        for (var round = -1; round < Rounds; round++)
        {
            client.Server.Switches.Set("draw " + Cards);
            Wait(lotteries, static () => ViewService.Instance.ChangeView(new GachaSelectView.Context()), nameof(GachaSelectView));
            Wait(rates, static () => Press("Rates"), nameof(GachaRatePopupView));
            Wait(cards, static () => ViewService.Instance.ChangeView(new GachaEffectView.Context
            {
                GachaId = "1",
                UseType = GachaUseType.Stone,
                GachaPlayCountStruct = new() { PlayCount = 10, No = 2 },
            }), nameof(GachaEffectView));
            Press("Start");
            // Taps only every 1.2 seconds, so that each part of the animation is drawn.
            var next = Game.Time.Now + 4;
            for (var seen = 0; seen < 2 * 10 + 1; seen += Game.Time.Now >= next ? 1 : 0)
            {
                if (Game.Time.Now >= next)
                {
                    next = Game.Time.Now + 1.2;
                    Press("Touch");
                }
                var start = Stopwatch.GetTimestamp();
                client.RunFrame();
                if (round >= 0) show.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            Wait(result, static () => Press("Skip"), nameof(GachaResultView));
        }
        Console.WriteLine($"\n{"Wait in a draw of ten",-26}{"median",10}{"worst",13}{"longest frame",18}");
        foreach (var (name, waits, frames) in (IEnumerable<(string, List<double>, List<double>)>)[lotteries, rates, cards, result])
        {
            waits.Sort();
            Console.WriteLine($"{name,-26}{waits[Rounds / 2],7:0} ms{waits[^1],10:0} ms{frames.Max(),15:0} ms");
        }
        Console.WriteLine(Budget.OpeningLine);
        show.Sort();
        Console.WriteLine($"{"animation, one frame",-26}{show[show.Count / 2],7:0.0} ms{"",13}{show[^1],15:0} ms");

        void Wait((string, List<double> Waits, List<double> Frames) of, Action change, string view)
        {
            var start = Stopwatch.GetTimestamp();
            change();
            var frames = client.WaitFor(view);
            var wait = (Stopwatch.GetElapsedTime(start).TotalSeconds - Fade) * 1000;
            // The 0 only marks that the first round, which isn't counted, is over.
            if (of.Waits.Count == 0 && of.Frames.Count == 0) of.Frames.Add(0);
            else
            {
                of.Waits.Add(wait);
                of.Frames.AddRange(frames);
            }
        }

        static void Press(string name)
        {
            foreach (var button in ViewService.Instance.GetViews<TivaneViewBase>()[^1].Object.GetAllBelow<StandardButton>()
                .Where(button => button.Name == name)) button.OnClick.Invoke();
        }
    }
}
