using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>Measures how long the player waits for the shops, not counting their animations, and the longest frame meanwhile.</summary>
public static class ShopTimes
{
    private const int Rounds = 6;

    /// <summary>
    /// Seconds of the opening animations of the star shop and of the medal shop. The latter begins while the old screen still fades out.
    /// </summary>
    private const double Spring = 0.1, Stall = 0.42;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player trained");
        ViewByName.Open(nameof(HomeView));
        client.WaitFor(nameof(HomeView));
        Console.WriteLine($"\n{"Opening a shop",-26}{"median",10}{"worst",13}{"longest frame",18}");
        Print("for medals", Stall, nameof(ShopGoldExchangeView), static () => ViewService.Instance.ChangeView(new ShopGoldExchangeView.Context()),
            static () => ViewService.Instance.ChangeView(new HomeView.Context()));
        Print("for stars and money", Spring, nameof(ShopView),
            static () => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Star }),
            static () => ViewService.Instance.RemoveView(ViewService.Instance.GetView<ShopView>()!));
        Console.WriteLine(Budget.OpeningLine);

        void Print(string name, double animations, string view, Action open, Action close)
        {
            var (waits, longest) = (new List<double>(), 0.0);
            for (var round = -1; round < Rounds; round++)
            {
                var start = Stopwatch.GetTimestamp();
                open();
                var frames = client.WaitFor(view);
                if (round >= 0)
                {
                    waits.Add((Stopwatch.GetElapsedTime(start).TotalSeconds - animations) * 1000);
                    longest = Math.Max(longest, frames.Max());
                }
                close();
                client.WaitFor(nameof(HomeView));
                for (var i = 0; i < 30; i++) client.RunFrame();
            }
            waits.Sort();
            Console.WriteLine($"{name,-26}{waits[Rounds / 2],7:0} ms{waits[^1],10:0} ms{longest,15:0} ms");
        }
    }
}
