using Microsoft.AspNetCore.Http;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What a player can read, and what he is told about the rest.</summary>
public sealed class StoryListTests : IDisposable
{
    private const long Day = 24 * 60 * 60;

    /// <summary>The last second of a January.</summary>
    private const long January = 1_801_439_999;

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-stories-").FullName;
    private readonly Database database;
    private readonly Work work;
    private readonly Master master = new(Path.Combine(Desktop.ProgramFolders.Content, "Server"));

    public StoryListTests() => work = new(database = new(folder));

    public void Dispose()
    {
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void An_events_rewards_name_its_stories_as_their_list_does()
    {
        var titles = Events(January).ListData.ToDictionary(static story => story.ScenarioId, static story => story.Title);
        var rewards = Area<Events>(January).Rewards(new() { EventId = "800000001" }).ListData.FindAll(
            static reward => reward.Category == EventRewardType.Story);
        Assert.NotEmpty(rewards);
        Assert.All(rewards, reward => Assert.Equal(titles[reward.ImageId], master.TextOf(reward.Name)));
    }

    [Fact]
    public void An_event_tells_its_stories_for_points_and_they_stay_open_when_it_begins_anew()
    {
        var steps = master.Of<EventStory>().Where(static story => story.EventId == "800000001").Select(static story => story.RequiredPoint).ToList();
        Assert.Equal((1, Needed(1)), Of("800000001", January));
        Earn(steps[1]);
        Assert.Equal((2, Needed(2)), Of("800000001", January));
        Earn(steps[2] - steps[1]);
        Assert.Equal((3, Needed(3)), Of("800000001", January));

        // The next month begins at 0, and brings everything once more but the stories.
        Assert.Equal((0, master.Of<EventReward>().Min(static reward => reward.RequiredPoint)), Points(January + 1));
        Assert.InRange(Points(January).Total, steps[2], steps[2] * 1.5);
        Assert.Equal((3, Needed(3)), Of("800000001", January + 1));
        Assert.Equal((1, ""), Of("800000000", January + 1));
        var running = Events(January).ListData.Find(static story => story.EventId == "800000001")!;
        Assert.Equal((January, January - 31 * Day + 1), (long.Parse(running.EndDate), long.Parse(running.StartDate)));

        string Needed(int story) => story < steps.Count ? $"Earn {steps[story]:#,0} event points." : "";

        void Earn(int points)
        {
            for (var enough = Points(January).Total + points; Points(January).Total < enough;)
                Area<Events>(January).GivePoints("800000001", new(), new() { DeckIndex = 1, Stamina = 10 });
        }

        (int Total, int Next) Points(long now) =>
            Area<Events>(now).TotalPoint(new() { EventId = "800000001" }) is var points ? (points.TotalPoint, points.NextReward!.RequiredPoint) : default;

        (int Open, string Condition) Of(string eventId, long now)
        {
            var stories = Events(now).ListData.FindAll(story => story.EventId == eventId);
            return (stories.Count(static story => story.IsUnlocked), stories.Find(static story => !story.IsUnlocked)?.Description[0] ?? "");
        }
    }

    [Fact]
    public void An_event_tells_its_first_story_until_it_has_been_read_and_then_its_rules_until_somebody_has_heard_them()
    {
        Assert.Empty(Area<Events>(January).Collect().ListData);
        Assert.Equal((true, true), Told());
        Area<Events>(January).TotalPoint(new() { EventId = "800000001" });
        Assert.Equal((true, true), Told());
        At(January).Player.Of<ReadStories>().Ids.Add("380001001");
        Assert.Equal((true, false), Told());
        // The answer was lost, and he comes anew.
        Assert.Equal((true, false), Told());
        Area<Events>(January).TotalPoint(new() { EventId = "800000001" });
        Assert.Equal((false, false), Told());
        // Who has found it among the songs needs no call, but his way back.
        Assert.Equal("800000001", Assert.Single(Area<Events>(January).Collect().ListData, static found => !found.IsInitial).Id);

        (bool, bool) Told() =>
            Area<Events>(January).Top(new() { Id = "800000001" }) is var top ? (top.IsInitial, top.EventScenarioStruct is not null) : default;
    }

    [Fact]
    public void A_birthday_is_the_first_day_until_the_player_has_told_his_own()
    {
        Assert.True(IsOpen(January));
        Assert.False(IsOpen(January + 1));
        Assert.True(IsOpen(January + 365 * Day));
        (At(January).Player.Of<Profile>().BirthMonth, At(January).Player.Of<Profile>().BirthDay) = (2, 1);
        Assert.False(IsOpen(January));
        Assert.True(IsOpen(January + 1));
        At(January).Player.Of<ReadStories>().Ids.Add("390001001");
        Assert.True(IsOpen(January));

        bool IsOpen(long now) => Events(now).ListData.Find(static story => story.EventId == ScenarioSelectHelper.UserBirthdayEventId)!.IsUnlocked;
    }

    [Fact]
    public void Idols_and_cards_tell_more_to_those_who_care_for_them()
    {
        var player = At(January).Player;
        Assert.Equal(["360010001", "371009011"], Open());
        Assert.Contains(master.TextOf("StoryLock005", 3), Side().SelectMany(static story => story.Description));
        Assert.Equal(["Find it on the card's training board."],
            Secret().FindAll(static story => story.ScenarioNo == 2).SelectMany(static story => story.Description).Distinct());

        // A song brings him nearer, and its result names what has opened.
        var unit =
            new Deck { Cards = [.. player.Of<CardBox>().Cards.Where(static card => card.CardId is "100401" or "100801").Select(static card => card.Id)] };
        Assert.Equal([(ScenarioType.Secret, "371004011")], Sing());
        player.Of<Intimacies>().Points["8"] = master.Of<IntimacyLevelMstStruct>().Last(static level => level.Level == 9).Intimacy - 1;
        Assert.Equal([(ScenarioType.Side, "360080001")], Sing());
        Assert.Equal(["360010001", "360080001", "371004011", "371008011", "371009011"], Open());
        // What he has read already, when it took less, is no news.
        player.Of<ReadStories>().Ids.Add("360040001");
        player.Of<Intimacies>().Points["4"] = master.Of<IntimacyLevelMstStruct>().Last(static level => level.Level == 5).Intimacy - 1;
        Assert.Empty(Sing());

        foreach (var idol in master.Of<Idol>()) player.Of<Intimacies>().Points[idol.CharacterId] = ConstList.INTIMACY_MAX_QUANTITY;
        Assert.Equal((2, 1), Counts("100501"));
        foreach (var card in player.Of<CardBox>().Cards.FindAll(static card => card.CardId.EndsWith("01")))
            Training.Open(player, card, master.BoardOf(card.CardId).Squares.Single(static square => square.ScenarioId.Length > 0));
        Assert.All([.. Side(), .. Secret()], static story => Assert.True(story.IsUnlocked));
        Assert.Equal((2, 2), Counts("100501"));
        // The next story of a card is named only beside its own.
        Assert.All(Secret(), static story => Assert.Equal(story.ScenarioNo == 1 ? story.ScenarioId[..^1] + "2" : "", story.NextScenarioId));

        player.Of<CardBox>().Cards.RemoveAll(static card => card.CardId == "100501");
        Assert.DoesNotContain(Secret(), static story => story.CardId == "100501");

        var confidant = Path.Combine(master.Folder, "Players/confidant.txt");
        PlayerFile.Read(confidant, File.ReadAllLines(confidant), master, January).Fill(player, master);
        Assert.All([.. Side(), .. Secret()], static story => Assert.True(story.IsUnlocked));

        List<ScenarioStruct> Side() => [.. Area<SideStories>(January).Collect().ListData];

        List<SecretScenarioStruct> Secret() => Area<SecretStories>(January).Collect().ListData;

        IEnumerable<string> Open() => Side().Concat(Secret()).Where(static story => story.IsUnlocked).Select(static story => story.ScenarioId).Order();

        IEnumerable<(ScenarioType, string)> Sing() =>
            Area<Friendships>(January).RaiseIntimacy(unit).ListData.SelectMany(static idol => idol.IntimacyUp!.UnLockScenarioList!.ListData)
                .Select(static story => ((ScenarioType)story.Type, story.ScenarioId));

        (int Total, int Unlocked) Counts(string cardId) =>
            Area<SecretStories>(January).Count().ListData.Find(count => count.Key == cardId) is { } count ? (count.TotalCount, count.UnlockedCount) : default;
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"Title\":\"Cut o")]
    [InlineData("{}")]
    [InlineData("{\"Title\":\"\",\"Idols\":[],\"Commands\":[[]]}")]
    public void A_damaged_story_costs_the_players_only_itself(string text)
    {
        var copy = Path.Combine(folder, "content");
        foreach (var file in Directory.EnumerateFiles(master.Folder, "*", SearchOption.AllDirectories))
        {
            var to = Path.Combine(copy, Path.GetRelativePath(master.Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        File.WriteAllText(Path.Combine(copy, "Script", "350010102.json"), text);
        var call = new Call(work, new(copy), January, "10001", new FormCollection([]), new QueryCollection());
        call.Player.Of<ReadStories>().Ids.Add("350010101");
        var stories = ((MainStory)SampleServer.Area.Create(typeof(MainStory), call)).Collect().ListData.FindAll(static story => story.ScenarioNo > 0);
        Assert.Equal([true, false, true, false], stories.Take(4).Select(static story => story.IsUnlocked));
        Assert.Equal(["It can't be read at the moment."], stories[1].Description);
        // The tutorial leads through it.
        var scripts = (Scripts)SampleServer.Area.Create(typeof(Scripts), call);
        Assert.Empty(scripts.Play(new("350010102")).CommandList.ListData);
        call.Player.Of<Lessons>().Progress = TutorialProgress.Scenario002;
        Assert.Single(scripts.Play(new("350010102")).CommandList.ListData);
    }

    private EventScenarioList Events(long now) => Area<EventStories>(now).Collect();

    private T Area<T>(long now) where T : Area => (T)SampleServer.Area.Create(typeof(T), At(now));

    private Call At(long now) => new(work, master, now, "10001", new FormCollection([]), new QueryCollection());
}
