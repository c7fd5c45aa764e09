/*
 * Times three pieces of work on records in memory, without a server: serialising an empty card
 * list in an envelope, parsing an envelope of 200 cards, and updating a cache that already holds
 * these cards. Cards builds the data, Envelope wraps it in the form used here for both request and
 * reply, and Measure repeats a piece of work and prints its median time and its garbage.
 */
using System.Diagnostics;
using System.Text;

namespace Tivane.Benchmarks;

/// <summary>Measures what a call to the game server costs the main thread: writing the request, and reading a reply with 200 cards.</summary>
public static class RecordTimes
{
    private const int Rounds = 2000;

    public static void Print()
    {
        var reply = Encoding.UTF8.GetBytes(Envelope(Cards()));
        Console.WriteLine($"{"",-40}{"median",10}{"garbage",12}");
        Measure("write a request", () => Envelope(new UserCardList()).Length);
        Measure($"read 200 cards ({reply.Length >> 10} KB)",
            () => ((BaseList)APIStruct.GetDeserializeAPIStruct(reply)!.GetStruct(0)!).Count);
        var cache = new StructCache();
        // Fills the cache before the measurement, so that the rounds update known cards. The
        // second list has the same ids but other objects.
        cache.Update(Cards());
        var news = Cards();
        Measure("update 200 cached cards", () =>
        {
            cache.Update(news);
            return news.Count;
        });
        Console.WriteLine();
    }

    private static string Envelope(BaseStruct record)
    {
        var envelope = new APIStruct();
        envelope.SetStruct(record);
        return envelope.GetSerialize();
    }

    private static UserCardList Cards()
    {
        var cards = new UserCardList();
        // The values follow from i: card 80 gets the user card id 1080, the character 80 % 9 + 1 =
        // 9 and the level 80 % 80 = 0.
        for (var i = 1; i <= 200; i++)
            cards.Add(new UserCardStruct
            {
                StatusCode = StatusCode.OK,
                UserCardId = $"{1000 + i}",
                CardId = $"{i}",
                StageCardId = $"{i}",
                BaseCardId = $"{i}",
                EnhanceCardIds = [$"{i + 1}"],                 CharacterId = $"{i % 9 + 1}",
                CardName = $"Card.Name{i}",
                GroupId = "1",
                RarityId = "7",
                DressId = $"{i}",
                Level = i % 80,
                MaxLevel = 80,                 SkillCategory = SkillCategory.ScoreUp,
                SkillLevel = 1,
                CardSkillName = $"Skill.Name{i}",
                CardSkillDescription = $"Skill.Description{i}",                 LeaderSkillName = $"LeaderSkill.Name{i}",
                LeaderSkillDescription = $"LeaderSkill.Description{i}",
                Attribute = AttributeType.Pops,
                Rock = 2000 + i,
                Pops = 3000 + i,                 Ballade = 1000 + i,
            });
        return cards;
    }

    private static void Measure(string name, Func<int> work)
    {
        var times = new double[Rounds];
        long garbage = 0;
        for (var round = 0; round < Rounds; round++)
        {
            var (before, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            work();
            times[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Overwritten in each round, so the printed garbage is that of the last round alone.
            garbage = GC.GetAllocatedBytesForCurrentThread() - before;
            // Meanwhile the runtime recompiles the most used methods with more optimisation. Only the second half of the rounds is evaluated.
            if (round == Rounds / 4) Thread.Sleep(500);
        }
        // Sorts rounds 1000 to 1999 and takes the value at index 500 as their median.
        Console.WriteLine($"{name,-40}{times[(Rounds / 2)..].Order().ElementAt(Rounds / 4),7:0.000} ms{garbage,10} B");
    }
}
