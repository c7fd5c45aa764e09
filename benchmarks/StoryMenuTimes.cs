/*
 * Opens five story menus in turn, for four rounds, and prints the longest frame of each step in
 * one column per menu. Where a menu has a way, its buttons are then invoked one after another, and
 * each adds a value after a slash. The last menu is the view in which the run started, so every
 * round begins there.
 */
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>Measures the longest frame, as work of the main thread, while a story menu opens and while one of its groups opens.</summary>
public static class StoryMenuTimes
{
    private const int Rounds = 4;

    /// <summary>Number of frames that are measured after input is unlocked, because parts of the menu still appear then.</summary>
    private const int FramesAfter = 30;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player reader");
        ViewByName.Open(nameof(ScenarioSelectView));
        client.WaitFor(nameof(ScenarioSelectView));

        (string Name, Func<ViewContext> Context, string View, string[] Way)[] menus =
        [
            ("main", static () => new MainScenarioSelectView.Context(), nameof(MainScenarioSelectView), []),
            ("side", static () => new SideScenarioSelectView.Context(), nameof(SideScenarioSelectView), ["Idol"]),
            ("secret", static () => new SecretScenarioSelectView.Context(), nameof(SecretScenarioSelectView), ["NameButton", "Card"]),
            ("events", static () => new EventScenarioSelectView.Context(), nameof(EventScenarioSelectView), ["Event"]),
            ("top", static () => new ScenarioSelectView.Context { isBack = true }, nameof(ScenarioSelectView), []),
        ];
        Console.WriteLine($"\n{"Longest frame",-26}{string.Concat(menus.Select(static menu => $"{menu.Name,16}"))}");
        for (var round = 0; round < Rounds; round++)
        {
            Console.Write($"{(round == 0 ? "pictures downloaded" : "from the cache"),-26}");
            foreach (var (_, context, view, way) in menus)
            {
                ViewService.Instance.ChangeView(context());
                var longest = Longest(client.WaitFor(view));
                foreach (var button in way)
                {
                    // First throws if the view has no button of that name, so a way must list its
                    // buttons in the order in which they can be found.
                    ViewService.Instance.GetViews<TivaneViewBase>()[0].Object.GetAllBelow<StandardButton>()
                        .First(found => found.Name == button).OnClick.Invoke();
                    // Until returns an empty list if input isn't locked after the click. Longest
                    // adds frames of its own, so Max still has values.
                    longest += " /" + Longest(client.Until(static () => !InputService.Instance.IsLocked));
                }
                // The two buttons of "secret" give three values here, such as 41 /23 /30.
                Console.Write($"{longest,16}");
            }
            Console.WriteLine(" ms");
        }
        Console.WriteLine($"{"budget",-26}{string.Concat(menus.Select(static _ => $"{Budget.OpeningFrame,16}"))} ms");

        string Longest(List<double> frames)
        {
            // Appends to the caller's list, so the result covers both the wait and the 30 frames
            // after it.
            for (var i = 0; i < FramesAfter; i++) frames.Add(client.RunFrame());
            return $"{frames.Max():0}";
        }
    }
}
