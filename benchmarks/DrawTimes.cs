using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>How long a player waits for the lotteries and for his cards, and what the frames of the show take, drawn without a graphics card.</summary>
public static class DrawTimes
{
    private const int Rounds = 3;

    /// <summary>The old screen fades into the new one.</summary>
    private const double Fade = 0.1;

    private const string Cards = "100102 100104 100204 100305 100401 100504 100604 100703 100802 100905";

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player trained");
        client.Server.Switches.Set("give 101 5000");
        ViewByName.Open(nameof(HomeView));
        client.WaitFor(nameof(HomeView));
        (string Name, List<double> Waits, List<double> Frames) lotteries = ("the lotteries open", [], []), rates = ("their rates", [], []),
            cards = ("the cards are there", [], []), result = ("the result", [], []);
        List<double> show = [];
        // What comes from the server at first lies on the device then.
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
            // So that all of its phases are seen.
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
        Console.WriteLine($"\n{"Drawing ten cards",-26}{"median",10}{"worst",13}{"longest frame",18}");
        foreach (var (name, waits, frames) in (IEnumerable<(string, List<double>, List<double>)>)[lotteries, rates, cards, result])
        {
            waits.Sort();
            Console.WriteLine($"{name,-26}{waits[Rounds / 2],7:0} ms{waits[^1],10:0} ms{frames.Max(),15:0} ms");
        }
        show.Sort();
        Console.WriteLine($"{"a frame of the show",-26}{show[show.Count / 2],7:0.0} ms{"",13}{show[^1],15:0} ms");

        void Wait((string, List<double> Waits, List<double> Frames) of, Action change, string view)
        {
            var start = Stopwatch.GetTimestamp();
            change();
            var frames = client.WaitFor(view);
            var wait = (Stopwatch.GetElapsedTime(start).TotalSeconds - Fade) * 1000;
            // The first round is not counted.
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
