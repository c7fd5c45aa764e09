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
        List<double> openings = [], waits = [], frames = [];
        // What comes from the server at first lies on the device then.
        for (var round = -1; round < Rounds; round++)
        {
            client.Server.Switches.Set("draw " + Cards);
            var opening = Wait(() => ViewService.Instance.ChangeView(new GachaSelectView.Context()), nameof(GachaSelectView));
            var wait = Wait(static () => ViewService.Instance.ChangeView(new GachaEffectView.Context { GachaId = "1", UseType = GachaUseType.Stone, GachaPlayCountStruct = new() { PlayCount = 10, No = 2 } }), nameof(GachaEffectView));
            Press("Start");
            var (end, show) = (Game.Time.Now + 60, new List<double>());
            for (var next = Game.Time.Now + 4; !IsOpen(nameof(GachaResultView)) && Game.Time.Now < end;)
            {
                var start = Stopwatch.GetTimestamp();
                client.RunFrame();
                // Once the result is on its way, its loading counts.
                if (IsOpen(nameof(GachaEffectView))) show.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                if (Game.Time.Now < next) continue;
                next = Game.Time.Now + 1.2;
                Press("Touch");
            }
            if (round < 0) continue;
            openings.Add(opening);
            waits.Add(wait);
            frames.AddRange(show);
        }
        frames.Sort();
        openings.Sort();
        waits.Sort();
        Console.WriteLine($"\n{"Drawing ten cards",-26}{"median",10}{"99 %",13}{"longest",18}");
        Console.WriteLine($"{"the lotteries open",-26}{openings[Rounds / 2],7:0} ms{"",16}{openings[^1],15:0} ms");
        Console.WriteLine($"{"the cards are there",-26}{waits[Rounds / 2],7:0} ms{"",16}{waits[^1],15:0} ms");
        Console.WriteLine($"{"a frame of the show",-26}{frames[frames.Count / 2],7:0.0} ms{frames[frames.Count * 99 / 100],10:0.0} ms{frames[^1],15:0.0} ms");

        double Wait(Action change, string view)
        {
            var start = Stopwatch.GetTimestamp();
            change();
            client.WaitFor(view);
            return (Stopwatch.GetElapsedTime(start).TotalSeconds - Fade) * 1000;
        }

        static bool IsOpen(string view) => Array.Exists(ViewService.Instance.GetViews<ViewService.ViewBase>(), open => open.IsLoaded && open.GetType().Name == view);

        static void Press(string name)
        {
            foreach (var button in ViewService.Instance.GetViews<TivaneViewBase>()[0].Object.GetAllBelow<StandardButton>().Where(button => button.Name == name)) button.OnClick.Invoke();
        }
    }
}
