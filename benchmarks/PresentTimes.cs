/*
 * Drives a served client through the present box by invoking its buttons, and prints a table row
 * for each step. Four rounds invoke History and then Present to time the list; accepting all
 * presents and closing the popup are timed once each. Print's local functions share its client:
 * ButtonOf finds the button and Measure runs frames until a condition holds.
 */
using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>Measures how soon a full present box is shown, how soon all presents are received, and how soon their rows have left the list.</summary>
public static class PresentTimes
{
    private const int Rounds = 4;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player hoarder");
        ViewByName.Open(nameof(PresentBoxView));
        client.WaitFor(nameof(PresentBoxView));
        var all = ButtonOf<PresentBoxView>("All");
        client.Until(() => all is { Interactable: true, IsActive: true });
        client.RunFrame();

        Console.WriteLine($"\n{"200 presents",-26}{"after",8}{"longest frame",17}");
        for (var round = 0; round < Rounds; round++)
        {
            ButtonOf<PresentBoxView>("History").OnClick.Invoke();
            client.WaitFor(nameof(PresentBoxView));
            Measure("list shown", () => ButtonOf<PresentBoxView>("Present").OnClick.Invoke(), () => all.Interactable);
        }
        // Comes after the rounds, because it uses up the presents that they list. The popup it
        // opens is the one that the next step closes.
        Measure("all received", () => all.OnClick.Invoke(), static () => ViewService.Instance.GetView<ItemAcceptPopupView>() is { IsLoaded: true });
        client.WaitFor(nameof(ItemAcceptPopupView));
        Measure("rows removed", () => ButtonOf<ItemAcceptPopupView>("Close").OnClick.Invoke(),
            static () => ViewService.Instance.GetView<PresentBoxView>()!.Object.GetAllBelow<PresentIcon>().Count < 100);

        static StandardButton ButtonOf<T>(string name) where T : ViewService.ViewBase =>
            ViewService.Instance.GetView<T>()!.Object.GetAllBelow<StandardButton>(includeInactive: true).Find(button => button.Name == name)!;

        void Measure(string what, Action begin, Func<bool> hasEnded)
        {
            var start = Stopwatch.GetTimestamp();
            begin();
            // Until tests the condition before its first frame, so hasEnded must still be false
            // after begin. Otherwise the list is empty and Max throws.
            var frames = client.Until(hasEnded);
            Console.WriteLine($"{what,-26}{Stopwatch.GetElapsedTime(start).TotalMilliseconds,5:0} ms{frames.Max(),14:0.0} ms");
        }
    }
}
