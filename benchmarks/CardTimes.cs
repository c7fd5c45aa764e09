/*
 * Opens a card list and a withdrawal pop-up in turn, several rounds long, and gathers the times of
 * the frames in which each opens and is then scrolled to its end. Afterwards it fills the units of
 * the deck editor through the server and times its pager. A single client runs through all of it,
 * so each step starts from the screen that the step before has left open.
 */
using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures the main thread's work for a frame while a full card list opens and scrolls from end to end, and how long a page of the unit editor takes
/// to turn.
/// </summary>
public static class CardTimes
{
    private const int Rounds = 4, Decks = 5, Turns = 10;

    /// <summary>Speed of scrolling in units per second, as after a strong flick.</summary>
    private const float Speed = 3000;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player collector");
        ViewByName.Open(nameof(IdolMenuView));
        client.WaitFor(nameof(IdolMenuView));

        Console.WriteLine($"\n{"200 cards",-26}{"opening: longest",17}{"scroll: median",15}{"longest",10}");
        for (var round = 0; round < Rounds; round++)
        {
            // Change runs before Fling, as its argument, so the view is already open when Fling
            // looks it up. Its frame times become the start of the opening's list.
            Fling<IdolMenuCardListView>(round == 0 ? "pictures downloaded" : "from the cache",
                Change<IdolMenuCardListView>(new IdolMenuCardListView.Context()));
            ViewService.Instance.AddView(new IdolMenuWithdrawalPopupView.Context());
            Fling<IdolMenuWithdrawalPopupView>("withdrawal pop-up", client.WaitFor(nameof(IdolMenuWithdrawalPopupView)));
            Change<IdolMenuView>(new IdolMenuView.Context());
        }
        Console.WriteLine($"{"budget",-26}{Budget.CardListFrame,14} ms");

        // Fills the other units, which are empty at first. The first unit has its cards already.
        var filled = 1;
        for (var deck = 2; deck <= Decks; deck++)
            APIService.Instance.Send("deck/deckeditrecommend",
                new DeckEditRecommendStruct { DeckIndex = deck, DeckEditRecommendType = (DeckEditRecommendType)(deck % 4) }, _ => filled++);
        client.Until(() => filled == Decks);
        Change<IdolMenuDeckEditView>(new IdolMenuDeckEditView.Context());
        var pager = ViewService.Instance.GetView<IdolMenuDeckEditView>()!.Object.GetBelow<IdolMenuDeckScroll>()!;
        var times = new List<double>();
        for (var i = 0; i < Turns; i++)
        {
            var start = Stopwatch.GetTimestamp();
            pager.ScrollNext();
            // The time includes whole frames, because the pager is only checked between them. The
            // wait for the input lock and the 60 frames after it lie outside the measurement.
            client.Until(() => !pager.IsHeld);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            client.Until(static () => !InputService.Instance.IsLocked);
            for (var frame = 0; frame < 60; frame++) client.RunFrame();
        }
        times.Sort();
        Console.WriteLine($"The six idols of a unit are shown after {times[Turns / 2]:0} ms, at most after {times[^1]:0} ms.");

        void Fling<T>(string name, List<double> opening) where T : ViewService.ViewBase
        {
            var list = ViewService.Instance.GetView<T>()!.Object.GetBelow<IdolMenuCardManager>()!;
            opening.AddRange(client.Until(() => list.IsComplete));
            // Half a second's worth of further frames counts as opening, so that work which the
            // list puts off until it is complete still shows up in the longest frame.
            for (var i = 0; i < 30; i++) opening.Add(client.RunFrame());
            var scroll = list.Get<ScrollView>()!;
            var flung = client.Until(() =>
            {
                // Set anew at each check, so that the list can't lose speed on the way and all
                // parts of it pass equally fast. Position 0 is the end of the list.
                scroll.Velocity = new(0, Speed);
                return scroll.VerticalPosition <= 0;
            });
            flung.Sort();
            Console.WriteLine($"{name,-26}{opening.Max(),14:0.0} ms{flung[flung.Count / 2],12:0.0} ms{flung[^1],7:0.0} ms");
        }

        List<double> Change<T>(ViewContext context) where T : ViewService.ViewBase
        {
            ViewService.Instance.ChangeView(context);
            return client.WaitFor(typeof(T).Name);
        }
    }
}
