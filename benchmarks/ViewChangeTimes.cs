using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures how long the player waits when one screen replaces another, not counting the animations, and the longest frame meanwhile. The frames
/// follow one another without a pause.
/// </summary>
public static class ViewChangeTimes
{
    private const int Changes = 20;

    private const double AlphaFade = 0.1, LoadingScreen = 0.6 + 0.5;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new OpenedClient(window, profile);

        Console.WriteLine($"\n{"A change of screens",-26}{"median",10}{"worst",13}{"longest frame",18}");
        Print("with a fade", AlphaFade, () => new SeasideView.Context());
        // Only the context of StageView is used, because it selects the loading screen. The view itself would take long to load.
        Print("with the loading screen", LoadingScreen, () => new StageView.Context());
        Console.WriteLine(Budget.OpeningLine);

        void Print(string name, double animations, Func<ViewContext> context)
        {
            var (times, longest) = (new List<double>(), 0.0);
            for (var i = -2; i < Changes; i++)
            {
                var start = Stopwatch.GetTimestamp();
                var change = ViewService.Instance.ChangeView(i % 2 == 0 ? nameof(SeasideView) : nameof(GreenRoomView), context());
                while (!change.HasEnded)
                {
                    var frame = client.RunFrame();
                    if (i >= 0) longest = Math.Max(longest, frame);
                }
                if (i >= 0) times.Add((Stopwatch.GetElapsedTime(start).TotalSeconds - animations) * 1000);
            }
            times.Sort();
            Console.WriteLine($"{name,-26}{times[Changes / 2],7:0} ms{times[^1],10:0} ms{longest,15:0} ms");
        }
    }
}
