using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures the longest frame, as work of the main thread, while the training board of a card opens, and how long the player waits for it.
/// </summary>
public static class TrainingTimes
{
    private const int Rounds = 6;

    /// <summary>Number of frames that are measured after input is unlocked, because parts of the board still appear then.</summary>
    private const int FramesAfter = 30;

    /// <summary>
    /// Training boards: the shortest one, the longest one of a card that isn't enhanced yet, and the longest one of an enhanced card.
    /// </summary>
    private static readonly (string Name, string CardId, int Level)[] boards = [("short", "100103", 0), ("long", "100105", 0), ("enhanced", "100205", 43)];

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        client.Server.Switches.Set("player trained");
        foreach (var (_, card, level) in boards) client.Server.Switches.Set($"give {card} 1 Level={level}");
        ViewByName.Open(nameof(IdolMenuTrainingView));
        client.WaitFor(nameof(IdolMenuTrainingView));
        var cards = UserService.Instance.StructCache.Get<UserCardList>()!.ListData;

        Console.WriteLine($"\n{"Longest frame / wait",-26}{string.Concat(boards.Select(static board => $"{board.Name,20}"))}");
        for (var round = 0; round < Rounds; round++)
        {
            Console.Write($"{(round == 0 ? "pictures downloaded" : "from the cache"),-26}");
            foreach (var (_, id, level) in boards)
            {
                var start = Stopwatch.GetTimestamp();
                ViewService.Instance.ChangeView(new IdolMenuTrainingBoardView.Context { TrainingCharacter = cards.Find(
                    card => card.StageCardId[2..] == id[2..] && card.Level == level) });
                var frames = client.WaitFor(nameof(IdolMenuTrainingBoardView));
                var waited = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                for (var i = 0; i < FramesAfter; i++) frames.Add(client.RunFrame());
                Console.Write($"{frames.Max(),10:0} /{waited,5:0} ms");
                ViewService.Instance.ChangeView(new IdolMenuTrainingView.Context());
                client.WaitFor(nameof(IdolMenuTrainingView));
            }
            Console.WriteLine();
        }
        Console.WriteLine($"{"budget",-26}{string.Concat(boards.Select(static _ => $"{Budget.OpeningFrame,10} ms{"",7}"))}");
    }
}
