/*
 * Plays lives on a test server and checks that the pay in each result agrees with the master data,
 * with the figures shown and with what the player owns afterwards. xUnit creates a new instance
 * for each test case, so every case has its own server and a player who has already begun. The
 * tests get their results through Sing, which starts a live and finishes it at once with a score
 * chosen for the wanted rank. Some of the pay, such as event points, isn't in the returned result
 * but in records that come with the reply, and player.Last reads those, so it must be read before
 * the next live.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What the player gets for a live.</summary>
public sealed class LivePayTests : IDisposable
{
    /// <summary>Ids of a song of the current event, and of one that doesn't belong to it.</summary>
    private const string EventSong = "6100000011", OtherSong = "6100000031";

    /// <summary>Id of an item that doubles the items that a live gives.</summary>
    private const string Bag = "16";

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    /// <summary>
    /// The player is created here because a field initializer can't refer to another instance
    /// field, and it needs the server.
    /// </summary>
    public LivePayTests() => player = new TestPlayer(server).Begin();

    private Master Master => server.Running.Master;

    public void Dispose()
    {
        // The player depends on the server, so the two are disposed in reverse order of their
        // creation.
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Players_get_exactly_the_goods_that_a_live_result_shows_and_each_event_reward_once()
    {
        List<int> rewards = [];
        // Drinks that are already in the present box. They are the baseline for the last check, so
        // they must be read before the first song.
        var presents = Drinks();
        for (var song = 0; song < 4; song++)
        {
            var before = Owned();
            var shown = GoodsShownIn(Sing(boost: LiveBoostType.ThreeBoost));
            rewards.AddRange(player.Last<EventEarnRewardStruct>().EventRewardList!.ListData.Select(static reward => reward.RewardId));
            // Adding up by id turns the two parts on the left into one expected total: 300 of an
            // id before and 15 shown must be 315 afterwards. Goods that were paid but not shown
            // fail here too.
            Assert.Equal(Sum([.. before, .. shown]), Sum(Owned()));
        }
        // Distinct keeps the order of the first occurrences, so the lists are equal only if no
        // reward id came twice in the four songs. The lower limit below keeps this from passing on
        // an empty list.
        Assert.Equal(rewards.Distinct(), rewards);
        Assert.InRange(rewards.Count, 2, 10);
        var drinks = rewards.Select(id => Master.Of<EventReward>()[$"{id}"].Goods).Where(gift => gift.IsDrink(Master)).Select(static gift => gift.Id).ToList();
        Assert.NotEmpty(drinks);
        // Drinks returns the oldest present first, so the new ones must follow the old ones in the
        // order in which they were earned.
        Assert.Equal([.. presents, .. drinks], Drinks());

        // The present box lists the newest present first.
        List<string> Drinks() => [.. player.Call<PresentBoxStruct>("present/collect").PresentList.ListData.Select(static present => present.PresentGoods.Id)
            .Where(id => Master.Of<Item>().Find(id) is { Category: ItemCategory.Stmina }).Reverse()];
    }

    /// <summary>
    /// The last two numbers are the expected factors: times for gold, experience and points,
    /// timesThings for items. Boost and bag multiply each other, but only for items, so in the last
    /// row items come 2 * 2 = 4 times and gold only twice.
    /// </summary>
    [Theory]
    [InlineData(LiveBoostType.TwoBoost, "", 2, 2)]
    [InlineData(LiveBoostType.ThreeBoost, "", 3, 3)]
    [InlineData(LiveBoostType.None, Bag, 1, 2)]
    [InlineData(LiveBoostType.TwoBoost, Bag, 2, 4)]
    public void A_boost_multiplies_all_that_a_live_gives_and_a_bag_doubles_its_items(LiveBoostType boost, string item, int times, int timesThings)
    {
        var plain = Paid(Sing());
        Assert.Equal(plain.ConvertAll(pay => (pay.What, pay.Count * (pay.What.StartsWith("thing") ? timesThings : times))),
            Paid(Sing(boost: boost, item: item)));

        // The prefix "thing " marks the entries that take the factor for items, so no other name
        // here may begin with it. The event points come from the latest reply, so this has to run
        // directly after the live that it describes.
        List<(string What, int Count)> Paid(LiveFinishStruct result) =>
        [
            ("gold", result.Gold), ("experience", result.Exp), ("friend points", result.FriendPoint),
            ("event points", player.Last<EventEarnRewardStruct>().BasePoint),
            .. result.Items!.ListData.Select(static item => ("thing " + item.Icon, item.Quantity)),
        ];
    }

    [Theory]
    [InlineData(EventSong)]
    [InlineData(OtherSong)]
    public void A_lives_items_depend_on_song_and_rank_and_each_rank_gives_more_gold_and_event_points(string song)
    {
        var attribute = Master.Of<Music>()[Master.Of<Playmusic>()[song].MusicId].Attribute;
        var eventId = song == EventSong ? player.Call<EventMusicList>("event/collectEventMusic").EventId : "";
        // Hold the pay of the rank below. They start at 0, so even a live without a rank must
        // bring something.
        var (gold, points) = (0, 0);
        foreach (var rank in (RankType[])[RankType.None, RankType.C, RankType.B, RankType.A, RankType.S])
        {
            var result = Sing(song, rank);
            // Drops add up over the ranks: a live of rank B also gets the drops listed for C and
            // for no rank. Of these, only drops for any attribute or the song's own, and for no
            // event or the song's event, count.
            var expected = Master.Of<LiveDrop>()
                .Where(drop => drop.Rank <= rank && (drop.Attribute == AttributeType.None || drop.Attribute == attribute)
                    && (drop.EventId.Length == 0 || drop.EventId == eventId));
            // Comparing the joined ids checks the order and the repetitions of the items too. The
            // rank is compared as well, to show that the score sent by Sing really led to it.
            Assert.Equal((rank, string.Join(' ', expected.Select(static drop => drop.Item.Id))),
                (result.Rank, string.Join(' ', result.Items!.ListData.Select(static item => item.Icon))));
            Assert.True(result.Gold > gold, $"{rank} brings no more gold than the rank below.");
            gold = result.Gold;
            if (eventId.Length == 0) continue;
            var earned = player.Last<EventEarnRewardStruct>().BasePoint;
            Assert.True(earned > points, $"{rank} brings no more points for the event than the rank below.");
            points = earned;
        }
    }

    [Fact]
    public void Event_cards_add_as_many_event_points_as_the_bonus_shown_for_their_unit()
    {
        server.Running.Switches.Set($"give {Master.Of<EventCard>()[0].CardId} 1");
        // Takes the last card of the list, which is the one just given, and puts it into the unit
        // that the next live uses.
        player.Call("deck/edit",
            new UserDeckEditStruct { DeckIndex = 1, SlotIndex = 2, UserCardId = player.Call<UserCardList>("card/collect").ListData[^1].UserCardId });
        var promised = player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck").UserDeckList!.ListData[0].TotalEventBonus;
        Sing();
        var earned = player.Last<EventEarnRewardStruct>();
        // The bonus is counted in hundredths of a percent, so 10,000 is 100 %: a promised 2,500 on
        // 300 base points must add 300 * 2,500 / 10,000 = 75.
        Assert.True(promised > 0 && earned.EffectPoint == earned.BasePoint * promised / 10_000,
            $"The bonus was {earned.EffectPoint} on {earned.BasePoint} points, but the unit shows {promised / 100} %.");
    }

    [Fact]
    public void Only_listed_supporters_can_be_chosen_and_friends_give_more_friend_points_than_strangers()
    {
        // This list is requested only to be outdated by the next one.
        var old = Offers();
        var offers = Offers();
        var (friend, stranger) =
            (offers.SupporterList.ListData.Find(static helper => helper.IsFriend)!, offers.SupporterList.ListData.Find(static helper => !helper.IsFriend)!);
        var others =
            Master.Of<OtherPlayer>().Select(static other => other.PlayerId).Except(offers.SupporterList.ListData.Select(static helper => helper.PlayerId));
        Assert.All([.. others, "1"], id => player.Refused("deck/collectdeckselectdeck", Choice(offers, id)));
        // The friend is on the current list, but the choice names the version of the old one and
        // must be refused for that.
        player.Refused("deck/collectdeckselectdeck", Choice(old, friend.PlayerId));
        var (friends, strangers) = (SingWith(friend), SingWith(stranger));
        Assert.True(friends > strangers && strangers > 0, $"A friend brings {friends} points, a stranger {strangers}.");

        SupportSelectDisplayStruct Offers() => player.Call<SupportSelectDisplayStruct>("supporter/supportselectdisplaystructnew");

        static DeckSelectDisplayStruct Choice(SupportSelectDisplayStruct offers, string id) =>
            new() { SupporterListVersion = offers.SupporterListVersion, SupporterPlayerId = id };

        // The choice is a request of its own before the live, and the server applies it to the
        // live that follows. Both calls send the same list version, so a finished live must not
        // outdate the list.
        int SingWith(SupportSelectSupporterStruct helper)
        {
            player.Call("deck/collectdeckselectdeck", Choice(offers, helper.PlayerId));
            return Sing().FriendPoint;
        }
    }

    [Fact]
    public void A_live_raises_each_idols_friendship_only_once_even_with_two_cards_and_doubly_for_the_leader()
    {
        // Puts a second card of the idols 1 and 2 into the unit, in place of the idols 3 and 4.
        var cards = player.Call<UserCardList>("card/collect").ListData;
        foreach (var (slot, idol) in new[] { (3, "1"), (4, "2") })
            player.Call("deck/edit",
                new UserDeckEditStruct { DeckIndex = 1, SlotIndex = slot, UserCardId = cards.FindLast(card => card.CharacterId == idol)!.UserCardId });
        for (var song = 0; song < 2; song++) Sing();
        // After two lives, idol 1 as leader has 2 * 2 = 4 and the idols 2, 5 and 6 have 2 * 1 = 2.
        // The second cards of 1 and 2 add nothing, and 3 and 4 are no longer in the unit.
        Assert.Equal([4, 2, 0, 0, 2, 2], Nearness());
        // Makes 4 the highest number of friendship points that an idol can have.
        foreach (var level in Master.Of<IntimacyLevelMstStruct>().Skip(1)) level.Intimacy = 4;
        Sing();
        // The third live would bring the leader to 6, but the limit holds it at 4, while the
        // others still rise to 3.
        Assert.Equal([4, 3, 0, 0, 3, 3], Nearness());

        IEnumerable<int> Nearness()
        {
            player.Call<EmptyStruct>("data/update");
            return player.Last<CharacterIntimacyList>().ListData.Take(6).Select(static idol => idol.Intimacy);
        }
    }

    [Fact]
    public void Experience_stops_at_what_the_highest_player_rank_needs()
    {
        var all = Sing().Exp;
        // Puts the limit one point above what the player now has. If a live gives 50, the limit is
        // 51, so the second live can add only 1 and the third nothing.
        foreach (var rank in Master.Of<UserRankMstStruct>().Skip(1)) rank.Exp = all + 1;
        Assert.Equal(1, Sing().Exp);
        Assert.Equal(0, Sing().Exp);
        Assert.Equal(all + 1, player.Call<UserParameterStruct>("user/userparameter").Exp);
    }

    private LiveFinishStruct Sing(string song = EventSong, RankType rank = RankType.S, LiveBoostType boost = LiveBoostType.None, string item = "")
    {
        // Gives lemonade, so that the stamina is always enough for the live.
        server.Running.Switches.Set("give 6 1");
        if (item.Length > 0) server.Running.Switches.Set($"give {item} 1");
        player.Call("live/livestartstructnew",
            new LiveStartStruct(song, new(1), new() { ListData = item.Length > 0 ? [new() { ItemId = item }] : [] }, false, boost));
        // Looks up the score that the song needs for the rank. A rank without an entry, such as
        // None, gives 0. The other figures sent below are the same for every live, so only the
        // score decides the rank.
        var score = LiveCalls.RanksOf(Master.Of<Playmusic>()[song], Master).FirstOrDefault(needed => needed.Rank == rank)?.Score ?? 0;
        return player.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, score, 40));
    }

    /// <summary>Returns all goods that the result of a live shows, except lemonade: it is put into the present box.</summary>
    private List<(string Id, int Count)> GoodsShownIn(LiveFinishStruct result) =>
    [
        ("105", result.Gold), ("106", result.FriendPoint),
        .. result.Items!.ListData.Select(static item => (item.Icon, item.Quantity)),
        .. result.PlaymusicMissionList!.ListData.Where(result.HasReached).Select(static mission => (mission.Icon, mission.Quantity)),
        .. player.Last<EventEarnRewardStruct>().EventRewardList!.ListData.Where(reward =>
            Master.Of<Item>().Find(reward.ImageId) is { Category: not ItemCategory.Stmina }).Select(static reward => (reward.ImageId, reward.Quantity)),
    ];

    /// <summary>
    /// Gold isn't added from the money reply: the comparison with GoodsShownIn expects it in the
    /// item list, under the id 105.
    /// </summary>
    private List<(string Id, int Count)> Owned()
    {
        var money = player.Call<UserMoneyStruct>("user/usermoney");
        return [("101", money.FreeStone), ("106", money.FriendPoint), ("3", money.Medal),
            .. player.Call<UserItemList>("item/collect").ListData.Select(static item => (item.ItemId, item.Quantity))];
    }

    /// <summary>
    /// Sorting makes two lists comparable whatever order their parts had. Sums of 0 are kept, so an
    /// id that only one side has makes the lists differ even if its count is 0.
    /// </summary>
    private static IEnumerable<(string Id, int Count)> Sum(List<(string Id, int Count)> things) =>
        things.GroupBy(static thing => thing.Id, static (id, all) => (id, all.Sum(static thing => thing.Count))).OrderBy(static thing => thing.id);
}
