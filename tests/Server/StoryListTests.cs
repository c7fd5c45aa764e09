/*
 * Checks which stories the sample server reports as unlocked, and which condition it shows for the
 * others, by calling the server's classes directly instead of over HTTP. `At` builds a call for
 * player 10001 at a given moment, and `Area` creates the class under test for that call. The calls
 * share one `Work` over a database in a temporary folder, so what one call changes for the player
 * is seen by the next. Time is only an argument here, which lets a test go forward to the next
 * month and back again.
 */
using Microsoft.AspNetCore.Http;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>The lists of stories: which ones are unlocked, and what the player has to do for the others.</summary>
public sealed class StoryListTests : IDisposable
{
    private const long Day = 24 * 60 * 60;

    /// <summary>The last second of January 2027, as Unix time.</summary>
    private const long January = 1_801_439_999;

    /// <summary>
    /// xUnit creates this class anew for each test case, so each one has an empty folder and a
    /// player without progress.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-stories-").FullName;
    private readonly Database database;
    private readonly Work work;
    private readonly Master master = KnownContent.Read();

    /// <summary>
    /// The database is assigned inside the argument because `Dispose` needs it later, while the
    /// tests themselves only use `work`.
    /// </summary>
    public StoryListTests() => work = new(database = new(folder));

    public void Dispose()
    {
        // The database has to be closed first, as files that are still open can make the deletion
        // of the folder fail.
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Event_rewards_and_the_story_list_show_the_same_story_titles()
    {
        // Story rewards carry the id of their story in `ImageId`, which is looked up here below. A
        // reward for a story that isn't in the list fails with a missing key, and a story listed
        // twice already fails in `ToDictionary`.
        var titles = Events(January).ListData.ToDictionary(static story => story.ScenarioId, static story => story.Title);
        var rewards = Area<Events>(January).Rewards(new() { EventId = "800000001" }).ListData.FindAll(
            static reward => reward.Category == EventRewardType.Story);
        // `Assert.All` passes for an empty list, so without this line the test would prove nothing
        // if the story rewards disappeared.
        Assert.NotEmpty(rewards);
        Assert.All(rewards, reward => Assert.Equal(titles[reward.ImageId], master.TextOf(reward.Name)));
    }

    [Fact]
    public void Event_points_unlock_event_stories_which_stay_unlocked_when_the_event_restarts()
    {
        // The points in table order: `steps[0]` belongs to the first story, which is open from the
        // start, and `steps[1]` is what the second one needs.
        var steps = master.Of<EventStory>().Where(static story => story.EventId == "800000001").Select(static story => story.RequiredPoint).ToList();
        Assert.Equal(new(1, Needed(1)), StoriesOf("800000001", January));
        Earn(steps[1]);
        Assert.Equal(new(2, Needed(2)), StoriesOf("800000001", January));
        // `Earn` adds to the present total, so only the difference between the two steps is
        // passed.
        Earn(steps[2] - steps[1]);
        Assert.Equal(new(3, Needed(3)), StoriesOf("800000001", January));

        // In the next month the event starts again without points, and so without a place. Its rewards can be earned again, except for the stories.
        Assert.Equal((0, 0), (Points(January + 1).TotalPoint, Points(January + 1).Rank));
        // The player is ranked among the rows of `OtherPlayer`, so the last possible place is
        // their count plus one.
        Assert.InRange(Points(January).Rank, 1, 1 + master.Of<OtherPlayer>().Count);
        // The next reward is the cheapest of the table again, which shows that the rewards of
        // January don't count as received in February.
        Assert.Equal(master.Of<EventReward>().Min(static reward => reward.RequiredPoint), Points(January + 1).NextReward!.RequiredPoint);
        // January keeps its points after February has been asked for. The upper limit allows for
        // `Earn` going past its target.
        Assert.InRange(Points(January).TotalPoint, steps[2], steps[2] * 1.5);
        Assert.Equal(new(3, Needed(3)), StoriesOf("800000001", January + 1));
        Assert.Equal(new(1, ""), StoriesOf("800000000", January + 1));
        var running = Events(January).ListData.Find(static story => story.EventId == "800000001")!;
        Assert.Equal(January, long.Parse(running.EndDate));
        // The event fills the whole month: 1,801,439,999 - 31 * 86,400 + 1 = 1,798,761,600, which
        // is midnight (UTC) on the first of January 2027.
        Assert.Equal(January - 31 * Day + 1, long.Parse(running.StartDate));

        // The number of unlocked stories is also the index of the next one in `steps`: with two
        // unlocked, `steps[2]` is the price of the third. Past the end the text is empty, as it is
        // in `StoriesOf` when no story is locked.
        string Needed(int story) => story < steps.Count ? $"Earn {steps[story]:#,0} event points." : "";

        void Earn(int points)
        {
            // The target is fixed before the first turn, and the total is read again before each
            // further one. The last gift of points can take the total past the target.
            for (var enough = Points(January).TotalPoint + points; Points(January).TotalPoint < enough;)
                Area<Events>(January).GivePoints("800000001", new(), new() { DeckIndex = 1, Stamina = 10 });
        }

        EventTotalPointStruct Points(long now) => Area<Events>(now).TotalPoint(new() { EventId = "800000001" });

        UnlockedStories StoriesOf(string eventId, long now)
        {
            // The condition is the first line of the first locked story, in the order of the
            // server's list.
            var stories = Events(now).ListData.FindAll(story => story.EventId == eventId);
            return new(stories.Count(static story => story.IsUnlocked), stories.Find(static story => !story.IsUnlocked)?.Description[0] ?? "");
        }
    }

    [Fact]
    public void An_event_shows_its_first_story_until_it_is_read_and_then_its_rules_until_they_are_seen()
    {
        // Nothing is listed yet. The last assertion of this test finds the event in the same list,
        // after the calls in between.
        Assert.Empty(Area<Events>(January).Collect().ListData);
        Expect(isInitial: true, hasStory: true);
        // This changes nothing while the first story is unread. The same call further down, after
        // the reading, ends the introduction.
        Area<Events>(January).TotalPoint(new() { EventId = "800000001" });
        Expect(isInitial: true, hasStory: true);
        At(January).Player.Of<ReadStories>().Ids.Add("380001001");
        Expect(isInitial: true, hasStory: false);
        // The client repeats the request, as after a lost reply, and gets the same again.
        Expect(isInitial: true, hasStory: false);
        Area<Events>(January).TotalPoint(new() { EventId = "800000001" });
        Expect(isInitial: false, hasStory: false);
        // An event that the player knows is still in the list, but isn't introduced again.
        Assert.Equal("800000001", Assert.Single(Area<Events>(January).Collect().ListData, static found => !found.IsInitial).Id);

        // Each use calls `Top` again, so two equal expectations in a row also check that `Top`
        // alone doesn't move the player on.
        void Expect(bool isInitial, bool hasStory)
        {
            var top = Area<Events>(January).Top(new() { Id = "800000001" });
            Assert.Equal(isInitial, top.IsInitial);
            Assert.Equal(hasStory, top.EventScenarioStruct is not null);
        }
    }

    [Fact]
    public void Without_a_known_birthday_the_birthday_story_opens_on_the_date_of_the_players_first_day()
    {
        // The player's first call is on 31 January 2027, so that is the first day. One second
        // later it is February, and 365 days later it is 31 January again.
        Assert.True(IsOpen(January));
        Assert.False(IsOpen(January + 1));
        Assert.True(IsOpen(January + 365 * Day));
        (At(January).Player.Of<Profile>().BirthMonth, At(January).Player.Of<Profile>().BirthDay) = (2, 1);
        Assert.False(IsOpen(January));
        Assert.True(IsOpen(January + 1));
        // Once read, the story stays open, even on a day that isn't the birthday.
        At(January).Player.Of<ReadStories>().Ids.Add("390001001");
        Assert.True(IsOpen(January));

        bool IsOpen(long now) => Events(now).ListData.Find(static story => story.EventId == ScenarioSelectHelper.UserBirthdayEventId)!.IsUnlocked;
    }

    [Fact]
    public void Friendship_and_training_unlock_the_stories_of_idols_and_cards()
    {
        // The test changes this object directly and relies on later calls, which `Area` creates
        // anew, seeing the changes.
        var player = At(January).Player;
        Assert.Equal(["360010001", "371009011"], Open());
        Assert.Contains(master.TextOf("StoryLock005", 3), Side().SelectMany(static story => story.Description));
        Assert.Equal(["Find it on the card's training board."],
            Secret().FindAll(static story => story.ScenarioNo == 2).SelectMany(static story => story.Description).Distinct());

        // A live raises the friendship with the idols of the unit, and its result lists the stories that this has unlocked.
        var unit =
            new Deck { Cards = [.. player.Of<CardBox>().Cards.Where(static card => card.CardId is "100401" or "100801").Select(static card => card.Id)] };
        Assert.Equal([(ScenarioType.Secret, "371004011")], Sing());
        // Puts idol 8 one point below the amount in the last row of level 9, so that the next live
        // passes it.
        player.Of<Intimacies>().Points["8"] = master.Of<IntimacyLevelMstStruct>().Last(static level => level.Level == 9).Intimacy - 1;
        Assert.Equal([(ScenarioType.Side, "360080001")], Sing());
        // 371008011 is open too, though no live has listed it: setting the points by hand had
        // already passed what it needs.
        Assert.Equal(["360010001", "360080001", "371004011", "371008011", "371009011"], Open());
        // The player has already read this story when it needed less friendship, so the result doesn't list it as unlocked.
        player.Of<ReadStories>().Ids.Add("360040001");
        player.Of<Intimacies>().Points["4"] = master.Of<IntimacyLevelMstStruct>().Last(static level => level.Level == 5).Intimacy - 1;
        Assert.Empty(Sing());

        // The highest friendship opens the first story of card 100501, but the second one still
        // waits for its square on the training board.
        foreach (var idol in master.Of<Idol>()) player.Of<Intimacies>().Points[idol.CharacterId] = ConstList.INTIMACY_MAX_QUANTITY;
        ExpectCounts("100501", total: 2, unlocked: 1);
        foreach (var card in player.Of<CardBox>().Cards.FindAll(static card => card.CardId.EndsWith("01")))
            Training.Open(player, card, master.BoardOf(card.CardId).Squares.Single(static square => square.ScenarioId.Length > 0));
        Assert.All([.. Side(), .. Secret()], static story => Assert.True(story.IsUnlocked));
        ExpectCounts("100501", total: 2, unlocked: 2);
        // Only the first story of a card has a next one.
        Assert.All(Secret(), static story => Assert.Equal(story.ScenarioNo == 1 ? story.ScenarioId[..^1] + "2" : "", story.NextScenarioId));

        // The list follows the cards that the player owns now, so without the card its stories are
        // gone, although they were unlocked.
        player.Of<CardBox>().Cards.RemoveAll(static card => card.CardId == "100501");
        Assert.DoesNotContain(Secret(), static story => story.CardId == "100501");

        var confidant = Path.Combine(master.Folder, "Players/confidant.txt");
        PlayerFile.Read(confidant, File.ReadAllLines(confidant), master, January).Fill(player, master);
        Assert.All([.. Side(), .. Secret()], static story => Assert.True(story.IsUnlocked));

        // Copied into a list of the base class, so that `Open` can join these stories with the
        // secret ones.
        List<ScenarioStruct> Side() => [.. Area<SideStories>(January).Collect().ListData];

        List<SecretScenarioStruct> Secret() => Area<SecretStories>(January).Collect().ListData;

        // Sorted by id, so the expected lists don't depend on the order in which the server
        // returns the stories.
        IEnumerable<string> Open() => Side().Concat(Secret()).Where(static story => story.IsUnlocked).Select(static story => story.ScenarioId).Order();

        // Not a mere query: each use raises the friendship with the idols of the unit again, so
        // the number and order of the uses matter.
        IEnumerable<(ScenarioType, string)> Sing() =>
            Area<Friendships>(January).RaiseIntimacy(unit).ListData.SelectMany(static idol => idol.IntimacyUp!.UnLockScenarioList!.ListData)
                .Select(static story => ((ScenarioType)story.Type, story.ScenarioId));

        void ExpectCounts(string cardId, int total, int unlocked)
        {
            var count = Area<SecretStories>(January).Count().ListData.Find(count => count.Key == cardId)!;
            Assert.Equal(total, count.TotalCount);
            Assert.Equal(unlocked, count.UnlockedCount);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"Title\":\"Cut o")]
    [InlineData("{}")]
    [InlineData("{\"Title\":\"\",\"Idols\":[],\"Commands\":[[]]}")]
    public void A_damaged_story_file_locks_only_that_story(string text)
    {
        // The copy lies in the temporary folder, so the file can be damaged without touching the
        // content that other tests read, and `Dispose` removes it.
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
        // Story 1 has been read and story 2 is damaged. Story 3 is open all the same, so the
        // damage doesn't block the way, and story 4 is locked.
        Assert.Equal([true, false, true, false], stories.Take(4).Select(static story => story.IsUnlocked));
        Assert.Equal(["It can't be read at the moment."], stories[1].Description);
        // In the tutorial every player has to get past this story, so there a single line takes the place of the lost script.
        var scripts = (Scripts)SampleServer.Area.Create(typeof(Scripts), call);
        // Outside the tutorial a damaged script is played as an empty one instead of causing an
        // error.
        Assert.Empty(scripts.Play(new("350010102")).CommandList.ListData);
        call.Player.Of<Lessons>().Progress = TutorialProgress.Scenario002;
        Assert.Single(scripts.Play(new("350010102")).CommandList.ListData);
    }

    private EventScenarioList Events(long now) => Area<EventStories>(now).Collect();

    /// <summary>
    /// The method has the same name as the server's type, which is why the type is written with its
    /// namespace here.
    /// </summary>
    private T Area<T>(long now) where T : Area => (T)SampleServer.Area.Create(typeof(T), At(now));

    /// <summary>
    /// The form and the query are empty because the tests pass requests as arguments to the
    /// methods.
    /// </summary>
    private Call At(long now) => new(work, master, now, "10001", new FormCollection([]), new QueryCollection());

    /// <param name="Count">The number of unlocked stories.</param>
    /// <param name="Condition">What the player has to do for the next one; empty if all are unlocked.</param>
    private sealed record UnlockedStories(int Count, string Condition);
}
