/*
 * Sends the requests of a client for a new player and checks that the replies agree with each
 * other, with the server's tables and with what was stored before. A reply can bring further
 * records along: Call returns the answer itself, while Last and Records give access to what came
 * with it. Tests of stored data restart the server or log in again before they look. Tests of time
 * move the server's clock with the skip switch. xUnit creates a server and a player for each test,
 * so the amounts checked here are those of an untouched account.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What the server stores of a player and returns to the client: cards, songs, stories, options, and progress in the tutorial.</summary>
public sealed class PlayerTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public PlayerTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_new_player_has_everything_that_a_live_needs()
    {
        var cards = player.Call<UserCardList>("card/collect").ListData;
        // The first nine cards belong to the idols 1 to 9 in this order. The check of the N cards
        // below relies on that, because it skips exactly nine.
        Assert.Equal(Enumerable.Range(1, 9).Select(id => $"{id}"), cards.Take(9).Select(card => card.CharacterId));
        // A new player also has three copies of each N card, with which cards can be enhanced.
        Assert.Equal(server.Running.Master.Of<Card>().Where(static card => card.Rarity == RarityType.N)
            .SelectMany(static card => Enumerable.Repeat((card.CardId, 0), 3)).Order(),
            cards.Skip(9).Select(static card => (card.CardId, card.Level)).Order());
        Assert.All(cards, card => Assert.Equal(StatusCode.OK, card.StatusCode));

        var user = player.Call<UserStruct>("user/user");
        var decks = player.Call<UserDeckList>("deck/collect").ListData;
        // Single fails if no deck or more than one has the index of the main deck, so that index
        // must be unique among the player's decks.
        var slots = decks.Single(deck => deck.DeckIndex == user.MainDeckIndex).UserDeckSlotList.ListData;
        Assert.Equal(6, slots.Count);
        Assert.All(slots, slot => Assert.Contains(cards, card => card.UserCardId == slot.UserCardId));
        // The user record repeats the card and idol of the favourite. The card is found by
        // UserCardId, the id of the player's own copy, because several copies can share a CardId.
        var favourite = cards.Single(card => card.UserCardId == user.UserCardId);
        Assert.Equal(favourite.CardId, user.CardId);
        Assert.Equal(favourite.CharacterId, user.CharacterId);

        var songs = player.Call<SelectMusicList>("music/selectmusiclistnew").ListData;
        Assert.Equal(server.Running.Master.Of<Music>().Select(static song => song.MusicId), songs.Select(static song => song.MusicId));
        foreach (var song in songs)
            Assert.Equal(Enum.GetValues<DifficultyType>(), song.PlaymusicList.ListData.Select(each => each.Difficulty));
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        // The upper limit is the player's stamina, so a new player can start even the dearest
        // song. The lower limit of 1 rules out a table in which no song costs anything.
        Assert.InRange(songs.Max(song => song.PlaymusicList.ListData.Max(each => each.Stamina)), 1, stamina);
        Assert.True(player.Call<UserMoneyStruct>("tutorial/getusermoney").FreeStone > 0);
        Assert.NotEmpty(player.Call<UserItemList>("item/collect").ListData);
        Assert.Empty(player.Call<WaitingCardList>("card/collectWaiting").ListData);
    }

    [Fact]
    public void The_story_lists_are_complete_after_login_and_their_badge_counts_all_new_stories()
    {
        player.Call<EmptyStruct>("data/update");
        Assert.NotEmpty(player.Last<SecretScenarioCountList>().ListData);
        // Checked twice, because both data/update and scenario/collect can bring the lists, and
        // Last reads the most recent ones.
        Check();
        Assert.True(player.Call<ScenarioTopStruct>("scenario/collect").IsFirstAccess);
        Check();
        // The page reports a first access until the client sends this request.
        player.Call("scenario/access", new MainScenarioFirstAccessStruct(1));
        Assert.False(player.Call<ScenarioTopStruct>("scenario/collect").IsFirstAccess);

        void Check()
        {
            // An entry with ScenarioNo 0 is the chapter itself, and its stories have numbers above
            // 0. Within a part, the chapters 1, 2, 4 would fail against the expected 1, 2, 3, and
            // so would 2, 1, 3, since the order counts too.
            var chapters = player.Last<MainScenarioList>().ListData.Where(static story => story is { ChapterNo: > 0, ScenarioNo: 0 })
                .GroupBy(static story => story.PartNo).ToList();
            // The menu finds a chapter by its number, so there must be no gap between the numbers.
            Assert.All(chapters, static part => Assert.Equal(Enumerable.Range(1, part.Count()), part.Select(static chapter => chapter.ChapterNo)));
            Assert.Equal(9, player.Last<CharacterIntimacyList>().ListData.Count);
            // The lists have different element types, so the type argument names the common base
            // type for the joined sequence.
            var stories = player.Last<MainScenarioList>().ListData.Concat<ScenarioStruct>(player.Last<SideScenarioList>().ListData)
                .Concat(player.Last<SecretScenarioList>().ListData).Concat(player.Last<EventScenarioList>().ListData);
            // Leaves out the chapter entries, which can be marked as new themselves and would make
            // the count larger than the badge.
            var count = stories.Count(static story => story is { IsNew: true, ScenarioNo: > 0 });
            // A new player has only a few stories to read. The others are unlocked in the course of the game.
            Assert.InRange(count, 3, 9);
            Assert.Equal(count, player.NoticesOf(MenuType.Scenario));
        }
    }

    [Fact]
    public void Master_data_contain_every_text_that_other_records_refer_to()
    {
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.InputUser, player.Last<TutorialProgressStruct>().TutorialProgress);
        Assert.Equal(PlatformType.Android, player.Last<UserOptionSettingsStruct>().PlatformType);
        Assert.Contains(FlagType.TUTORIAL_HOME, player.Last<TutorialFlagTypesStruct>().FlagTypes);
        var stories = player.Last<MainScenarioList>().ListData;
        Assert.Equal(["350010101"], stories.Where(story => story is { IsNew: true, ScenarioNo: > 0 }).Select(story => story.ScenarioId));

        var texts = player.Last<TextMstStruct>();
        // Ids and values are parallel lists: the text of an id stands at the same index in the
        // other list. A missing value would shift the texts after it.
        Assert.Equal(texts.Ids.Count, texts.Values.Count);
        Assert.Equal(texts.Ids.Count, texts.Ids.Distinct().Count());
        // A set, because the checks below look up a long row of ids in it.
        var ids = texts.Ids.ToHashSet();
        Assert.DoesNotContain(ids, id => id.StartsWith("Embed."));
        // Screens show descriptions as they are, so there must be no placeholders left in them.
        Assert.DoesNotContain(texts.Ids.Zip(texts.Values), static text => text.First.Contains("Description") && text.Second.Contains('{'));
        // The fields of these records contain ids of texts and not the texts themselves, so an id
        // that is missing here would leave a screen without its text.
        foreach (var idol in player.Call<CharacterMstList>("userDataCache/charactermst").ListData)
            AssertTexts(idol.Name, idol.NameAlphabet, idol.SchoolYear, idol.Cv, idol.Birthday, idol.Height, idol.BloodType, idol.Favorite,
                idol.Dislike, idol.Hobby, idol.SpecialSkill, idol.Personality, idol.Comment);
        foreach (var card in player.Call<UserCardList>("card/collect").ListData)
            AssertTexts(card.CardName, card.CardSkillName, card.CardSkillDescription, card.LeaderSkillName, card.LeaderSkillDescription);
        foreach (var item in player.Call<UserItemList>("item/collect").ListData)
            AssertTexts(item.Name, item.Description, item.GetDescription);
        foreach (var post in player.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData) AssertTexts(post.Text);
        // The last entry of a new player's list has the id "0" and stands for the next offer,
        // which is still to come, so its title isn't checked.
        foreach (var offer in player.Call<OfferList>("offer/collect").ListData.SkipLast(1)) AssertTexts(offer.Title);

        void AssertTexts(params string[] named) => Assert.All(named, id => Assert.Contains(id, ids));
    }

    [Fact]
    public void The_tables_of_player_ranks_friendship_levels_and_rarities_are_complete()
    {
        var ranks = player.Call<UserRankMstList>("userDataCache/userrankmst").ListData;
        Assert.Equal(Enumerable.Range(1, ConstList.MAX_USER_RANK), ranks.Select(rank => rank.Rank));
        // Passes only if the experience rises strictly from rank to rank: 0, 10, 10 becomes 0, 10
        // through Distinct and no longer matches, and 0, 20, 10 is changed by the sorting.
        Assert.Equal(ranks.OrderBy(rank => rank.Exp).Select(rank => rank.Exp).Distinct(), ranks.Select(rank => rank.Exp));
        var levels = player.Call<IntimacyLevelMstList>("userDataCache/intimacy-level-mst").ListData;
        Assert.Equal(ConstList.INTIMACY_LEVEL_MAX, levels.Count);
        // The last level must be reached exactly at the greatest possible friendship. With a
        // higher value it could never be reached.
        Assert.Equal(ConstList.INTIMACY_MAX_QUANTITY, levels[^1].Intimacy);
        Assert.Equal(Enum.GetValues<RarityType>().Length, player.Call<RarityMstList>("userDataCache/rarity-mst").Count);
    }

    [Fact]
    public void Changed_options_are_saved_for_each_platform_and_returned_with_the_reply()
    {
        var options = new UpdateUserOptionSettingsStruct(PlatformType.Android) { NotesSpeed = 5, LiveStagingType = LiveStagingType.Normal };
        player.Call("setting/update", options);
        var returned = player.Last<UserOptionSettingsStruct>();
        // Clients always send false for IsShowStagingCharacter, because it isn't among their settings. The server must ignore that.
        Assert.Equal(new { NotesSpeed = 5, LiveStagingType = LiveStagingType.Normal, IsShowStagingCharacter = true },
            new { returned.NotesSpeed, returned.LiveStagingType, returned.IsShowStagingCharacter });
        // After the restart the options can come only from what the server has stored.
        server.Restart();
        Assert.Equal(5, player.Call("setting/get", new UserOptionSettingsStruct(PlatformType.Android)).NotesSpeed);
        // The change was sent for Android, so iOS keeps the speed of 3. The next request returns
        // the default for Android, which is 3 as well, although 5 is saved there.
        Assert.Equal(3, player.Call("setting/get", new UserOptionSettingsStruct(PlatformType.Ios)).NotesSpeed);
        Assert.Equal(3, player.Call("setting/default", new DefaultOptionSettingsStruct(PlatformType.Android)).NotesSpeed);
    }

    [Fact]
    public void After_a_server_restart_the_tutorial_continues_and_seen_help_pages_stay_seen()
    {
        // The progress is sent as a number and comes back as a value of the enumeration: 2010 is
        // LiveTimingAdjust.
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct(2010));
        Assert.Equal(TutorialProgress.LiveTimingAdjust, player.Last<TutorialProgressStruct>().TutorialProgress);
        // The request names the pages that have been seen, and the reply lists those which are
        // still unread.
        var unread = player.Call("tutorial/onflag", new TutorialFlagTypesStruct { FlagTypes = [FlagType.TUTORIAL_HOME] }).FlagTypes;
        Assert.DoesNotContain(FlagType.TUTORIAL_HOME, unread);
        server.Restart();
        // The player logs in again after the restart, and data/update then brings the stored
        // progress and flags as a client gets them at its start.
        player.LogIn().Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.LiveTimingAdjust, player.Last<TutorialProgressStruct>().TutorialProgress);
        Assert.DoesNotContain(FlagType.TUTORIAL_HOME, player.Last<TutorialFlagTypesStruct>().FlagTypes);
    }

    [Fact]
    public void A_liked_post_stays_liked_until_the_player_removes_the_like()
    {
        // Keeps the number of likes from before, because the checks compare with it and not with a
        // fixed number.
        var post = player.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData[3];
        player.Call("sns/update", new SnsContentUpdateList { ListData = [new(post.SnsId, true)] });
        ExpectPost(isLiked: true, post.Count + 1);
        player.Call("sns/update", new SnsContentUpdateList { ListData = [new(post.SnsId, false)] });
        ExpectPost(isLiked: false, post.Count);
        // The second post doesn't exist. The request fails as a whole, so the first one isn't liked either.
        player.Refused("sns/update", new SnsContentUpdateList { ListData = [new(post.SnsId, true), new("nobody", true)] });
        ExpectPost(isLiked: false, post.Count);

        void ExpectPost(bool isLiked, int likes)
        {
            // Reads the list again, so that the check sees what was stored and not what the update
            // returned. It relies on the post staying at index 3.
            var now = player.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData[3];
            Assert.Equal(isLiked, now.IsPressed);
            Assert.Equal(likes, now.Count);
        }
    }

    [Fact]
    public void New_offers_are_added_over_time_until_there_are_ten_and_the_badge_counts_them()
    {
        var offers = player.Call<OfferList>("offer/collect").ListData;
        // Three offers and the entry with the id "0", which tells how many seconds remain until
        // the next offer. The badge leaves that entry out and shows 3.
        Assert.Equal(4, offers.Count);
        Assert.Equal("0", offers[^1].UserOfferId);
        Assert.Equal(7200, offers[^1].WaitingTime);
        Assert.Equal(3, Badge().Count);
        server.Running.Switches.Set("skip 7300");
        offers = player.Call<OfferList>("offer/collect").ListData;
        Assert.Equal(5, offers.Count);
        // One offer arrives after 7200 of the 7300 seconds. The remaining 100 already count for
        // the next one, which leaves 7200 - 100 = 7100.
        Assert.Equal(7100, offers[^1].WaitingTime);
        // A client requests the first list after a login only to schedule a notification, so the player hasn't seen these offers yet.
        Assert.All(offers[..4], static offer => Assert.True(offer.IsNew));
        server.Running.Switches.Set("skip 7200");
        // The list before this one has shown the first four offers, so they are no longer new, and
        // the fifth has arrived since. The range leaves out the entry for the next offer.
        Assert.Equal([false, false, false, false, true], player.Call<OfferList>("offer/collect").ListData[..5].Select(static offer => offer.IsNew));
        server.Running.Switches.Set("skip 1000000");
        offers = player.Call<OfferList>("offer/collect").ListData;
        // The time would be enough for 138 further offers, but the list stops at ten. With a full
        // list there is nothing to wait for, so the entry "0" is gone.
        Assert.Equal(10, offers.Count);
        Assert.DoesNotContain(offers, offer => offer.UserOfferId == "0");
        Assert.Equal(10, Badge().Count);

        MenuNoticeStruct Badge()
        {
            var badges = player.Call<MenuNoticeList>("user/notice").ListData;
            // The reply must contain one badge for each menu in the order of the enumeration,
            // including those with nothing to show.
            Assert.Equal(Enum.GetValues<MenuType>(), badges.Select(badge => badge.Type));
            return badges.Single(badge => badge.Type == MenuType.Offer);
        }
    }

    [Fact]
    public void Starting_a_live_takes_stamina_and_items_once_and_returns_the_song_and_the_unit()
    {
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        var live = player.Call("live/livestartstructnew", Request("10"));
        Assert.Equal(stamina - 14, player.Last<UserParameterStruct>().Stamina);
        Assert.Equal(1, player.Last<UserItemStruct>().Quantity);
        Assert.Equal((DifficultyType.Expert, "610000002"), (live.LiveMusic!.Difficulty, live.LiveMusic.SoundSource));
        // The pattern "is var used" only gives the single item a name inside the expression. It
        // matches even null, so the default after the colon isn't reached.
        Assert.Equal((ItemEffectType.ScoreUp, 1000), Assert.Single(live.UseLiveItemList!.ListData) is var used ? (used.EffectType, used.EffectValue) : default);
        Assert.Equal(6, live.LiveUserDeck!.LiveUserDeckSlotList!.Count);
        var ranks = live.LiveMusic.LiveScoreRankList!.ListData;
        // Sorting by rank and by score must give the same order, so a better rank can't need a
        // lower score.
        Assert.Equal(ranks.OrderBy(rank => rank.Rank), ranks.OrderBy(rank => rank.Score));

        player.Refused("live/livestartstructnew", new LiveStartStruct("6100000024", new(2), new(), false, LiveBoostType.None));
        player.Refused("live/livestartstructnew", Request("5"));
        // The player has only two of item 10. The request fails as a whole, so item 11 isn't used up either.
        player.Refused("live/livestartstructnew", Request("11", "10", "10", "10"));
        // The first live was never played, so its stamina and its item are returned when the next one starts.
        player.Call("live/livestartstructnew", Request());
        Assert.Equal("10", Assert.Single(player.Records.OfType<UserItemStruct>()).ItemId);
        Assert.Equal(2, player.Last<UserItemStruct>().Quantity);
        // The 14 of the unplayed live came back and the new live took 14 again, so the stamina is
        // the same as after the first start.
        Assert.Equal(stamina - 14, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        while (player.Call<UserParameterStruct>("user/userparameter").Stamina >= 14)
        {
            // This request between two starts keeps the stamina of the earlier live from being
            // returned. Without it, each start would give back 14 and take 14, and the loop
            // wouldn't end.
            player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck");
            player.Call("live/livestartstructnew", Request());
        }
        // Needed once more for the same reason: otherwise the last live would be refunded, and the
        // next start would have enough stamina to succeed.
        player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck");
        player.Refused("live/livestartstructnew", Request());

        // Repeated ids stay separate entries, so "10", "10", "10" asks for three of item 10.
        static LiveStartStruct Request(params string[] items) =>
            new("6100000024", new(1), new() { ListData = [.. items.Select(id => new LiveItemStruct { ItemId = id })] }, false, LiveBoostType.None);
    }

    [Fact]
    public void The_live_of_the_tutorial_costs_no_stamina_and_gives_nothing_for_events()
    {
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        // This song belongs to the current event, but in the tutorial it must not give anything for the event.
        for (var i = 0; i < 2; i++) player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        Assert.Equal(stamina, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        var result = player.Call("tutorial/livefinish", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        // A missing record and one with an empty id both mean that no story was unlocked, so both
        // are accepted.
        Assert.Equal("", result.UnLockMainScenario?.ScenarioId ?? "");
        Assert.Empty(player.Records.OfType<EventEarnRewardStruct>());
        Assert.Empty(player.Records.OfType<EventScenarioList>());
        // A player whose stamina was full still has all of it after the rank has raised the maximum.
        var grown = player.Call<UserParameterStruct>("user/userparameter");
        // The live raises the player to rank 2, and this raises the maximum by one. The current
        // stamina rises with it, or the bar would no longer be full.
        Assert.Equal(new { Rank = 2, Stamina = stamina + 1, MaxStamina = stamina + 1 }, new { grown.Rank, grown.Stamina, grown.MaxStamina });

        // After the first part of the tutorial, its song costs stamina like any other, and the progress can't be set back.
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.EndPart1));
        // Tries to go back to a step before the end of the first part. The request gets a normal
        // reply, but the progress stays where it was.
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.LiveDeckSelect));
        Assert.Equal(TutorialProgress.EndPart1, player.Last<TutorialProgressStruct>().TutorialProgress);
        player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        // The player had stamina + 1 before this start, so the upper limit of stamina - 1 demands
        // a cost of at least 2.
        Assert.InRange(player.Call<UserParameterStruct>("user/userparameter").Stamina, 1, stamina - 1);
    }

    [Fact]
    public void After_the_live_of_the_tutorial_has_counted_the_next_login_continues_with_the_step_after_it()
    {
        player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.LiveResult));
        // The client has reported the result screen, but the live was never finished. The login
        // must therefore keep this step, so that the live can be played again.
        player.LogIn().Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.LiveResult, player.Last<TutorialProgressStruct>().TutorialProgress);
        player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        player.Call("tutorial/livefinish", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        player.LogIn().Call<EmptyStruct>("data/update");
        // Nobody has sent this step. The server has moved on from LiveResult by itself, because
        // this time the live was finished before the login.
        Assert.Equal(TutorialProgress.Scenario004, player.Last<TutorialProgressStruct>().TutorialProgress);
    }

    [Fact]
    public void A_player_who_has_missed_the_tutorials_fourth_story_returns_to_the_question_before_the_first_song()
    {
        // Jumps to the fifth story without a finished live or the fourth story. The next login
        // answers with an earlier step instead of the one sent.
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.Scenario005));
        player.LogIn().Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.LiveSkip, player.Last<TutorialProgressStruct>().TutorialProgress);
    }

    [Fact]
    public void Songs_are_locked_until_the_player_has_the_rank_that_they_need()
    {
        // Compares the start of each text, up to the first comma or exclamation mark, because more
        // may follow the rank. The songs must come in the order of the table.
        Assert.Equal(server.Running.Master.Of<Music>().Where(static song => song.UnlockRank > 1)
            .Select(static song => $"Opens at player rank {song.UnlockRank}"), Locked().Select(static text => text.Split(',', '!')[0]));
        // The same request is refused here and accepted after the switch, so the lock is what
        // decides and not the song or the unit.
        player.Refused("live/livestartstructnew", Request);
        server.Running.Switches.Set("player rich");
        player.LogIn();
        Assert.Empty(Locked());
        Assert.Equal("610000005", player.Call("live/livestartstructnew", Request).LiveMusic!.MusicId);
        // The illustrator may be empty in the table, for those who want to stay anonymous.
        Assert.All(server.Running.Master.Of<Music>(),
            song => Assert.Equal(song.Illustrator, player.Call("music/info", new MusicInfoStruct(song.MusicId)).Penname));

        // An empty text means that the song is open, so what remains are the texts of the locked
        // songs.
        IEnumerable<string> Locked() =>
            player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.Select(song => song.UnlockText).Where(text => text.Length > 0);
    }

    private static LiveStartStruct Request => new("6100000051", new(1), new(), false, LiveBoostType.None);
}
