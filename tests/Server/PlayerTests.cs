using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>What players have, and what becomes of it.</summary>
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
    public void A_new_player_can_go_on_stage_at_once()
    {
        var cards = player.Call<UserCardList>("card/collect").ListData;
        Assert.Equal(Enumerable.Range(1, 9).Select(id => $"{id}"), cards.Take(9).Select(card => card.CharacterId));
        // And three plain ones of each, to train with.
        Assert.Equal(server.Running.Master.Of<Card>().Where(static card => card.Rarity == RarityType.N)
            .SelectMany(static card => Enumerable.Repeat((card.CardId, 0), 3)).Order(),
            cards.Skip(9).Select(static card => (card.CardId, card.Level)).Order());
        Assert.All(cards, card => Assert.Equal(StatusCode.OK, card.StatusCode));

        var user = player.Call<UserStruct>("user/user");
        var decks = player.Call<UserDeckList>("deck/collect").ListData;
        var slots = decks.Single(deck => deck.DeckIndex == user.MainDeckIndex).UserDeckSlotList.ListData;
        Assert.Equal(6, slots.Count);
        Assert.All(slots, slot => Assert.Contains(cards, card => card.UserCardId == slot.UserCardId));
        var favourite = cards.Single(card => card.UserCardId == user.UserCardId);
        Assert.Equal((favourite.CardId, favourite.CharacterId), (user.CardId, user.CharacterId));

        var songs = player.Call<SelectMusicList>("music/selectmusiclistnew").ListData;
        Assert.Equal(server.Running.Master.Of<Music>().Select(static song => song.MusicId), songs.Select(static song => song.MusicId));
        foreach (var song in songs)
            Assert.Equal(Enum.GetValues<DifficultyType>(), song.PlaymusicList.ListData.Select(each => each.Difficulty));
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        Assert.InRange(songs.Max(song => song.PlaymusicList.ListData.Max(each => each.Stamina)), 1, stamina);
        Assert.True(player.Call<UserMoneyStruct>("tutorial/getusermoney").FreeStone > 0);
        Assert.NotEmpty(player.Call<UserItemList>("item/collect").ListData);
        Assert.Empty(player.Call<WaitingCardList>("card/collectWaiting").ListData);
    }

    [Fact]
    public void All_that_the_story_menus_list_is_there_from_the_beginning_and_new_stories_of_every_kind_are_counted()
    {
        player.Call<EmptyStruct>("data/update");
        Assert.NotEmpty(player.Last<SecretScenarioCountList>().ListData);
        Check();
        Assert.True(player.Call<ScenarioTopStruct>("scenario/collect").IsFirstAccess);
        Check();
        player.Call("scenario/access", new MainScenarioFirstAccessStruct(1));
        Assert.False(player.Call<ScenarioTopStruct>("scenario/collect").IsFirstAccess);

        void Check()
        {
            var chapters = player.Last<MainScenarioList>().ListData.Where(static story => story is { ChapterNo: > 0, ScenarioNo: 0 })
                .GroupBy(static story => story.PartNo).ToList();
            // The menu finds a chapter by its number.
            Assert.All(chapters, static part => Assert.Equal(Enumerable.Range(1, part.Count()), part.Select(static chapter => chapter.ChapterNo)));
            Assert.Equal(9, player.Last<CharacterIntimacyList>().ListData.Count);
            var stories = player.Last<MainScenarioList>().ListData.Concat<ScenarioStruct>(player.Last<SideScenarioList>().ListData)
                .Concat(player.Last<SecretScenarioList>().ListData).Concat(player.Last<EventScenarioList>().ListData);
            var count = stories.Count(static story => story is { IsNew: true, ScenarioNo: > 0 });
            // What a newcomer can read doesn't drown him: the rest opens as he goes on.
            Assert.InRange(count, 3, 9);
            Assert.Equal(count, player.NoticesOf(MenuType.Scenario));
        }
    }

    [Fact]
    public void Master_data_come_with_every_text_that_other_records_name()
    {
        player.Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.InputUser, player.Last<TutorialProgressStruct>().TutorialProgress);
        Assert.Equal(PlatformType.Android, player.Last<UserOptionSettingsStruct>().PlatformType);
        Assert.Contains(FlagType.TUTORIAL_HOME, player.Last<TutorialFlagTypesStruct>().FlagTypes);
        var stories = player.Last<MainScenarioList>().ListData;
        Assert.Equal(["350010101"], stories.Where(story => story is { IsNew: true, ScenarioNo: > 0 }).Select(story => story.ScenarioId));

        var texts = player.Last<TextMstStruct>();
        Assert.Equal(texts.Ids.Count, texts.Values.Count);
        Assert.Equal(texts.Ids.Count, texts.Ids.Distinct().Count());
        var ids = texts.Ids.ToHashSet();
        Assert.DoesNotContain(ids, id => id.StartsWith("Embed."));
        // Screens show them without values of their own.
        Assert.DoesNotContain(texts.Ids.Zip(texts.Values), static text => text.First.Contains("Description") && text.Second.Contains('{'));
        foreach (var idol in player.Call<CharacterMstList>("userDataCache/charactermst").ListData)
            AssertTexts(idol.Name, idol.NameAlphabet, idol.SchoolYear, idol.Cv, idol.Birthday, idol.Height, idol.BloodType, idol.Favorite,
                idol.Dislike, idol.Hobby, idol.SpecialSkill, idol.Personality, idol.Comment);
        foreach (var card in player.Call<UserCardList>("card/collect").ListData)
            AssertTexts(card.CardName, card.CardSkillName, card.CardSkillDescription, card.LeaderSkillName, card.LeaderSkillDescription);
        foreach (var item in player.Call<UserItemList>("item/collect").ListData)
            AssertTexts(item.Name, item.Description, item.GetDescription);
        foreach (var post in player.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData) AssertTexts(post.Text);
        foreach (var offer in player.Call<OfferList>("offer/collect").ListData.SkipLast(1)) AssertTexts(offer.Title);

        void AssertTexts(params string[] named) => Assert.All(named, id => Assert.Contains(id, ids));
    }

    [Fact]
    public void Ranks_intimacy_and_rarities_are_whole_tables()
    {
        var ranks = player.Call<UserRankMstList>("userDataCache/userrankmst").ListData;
        Assert.Equal(Enumerable.Range(1, ConstList.MAX_USER_RANK), ranks.Select(rank => rank.Rank));
        Assert.Equal(ranks.OrderBy(rank => rank.Exp).Select(rank => rank.Exp).Distinct(), ranks.Select(rank => rank.Exp));
        var levels = player.Call<IntimacyLevelMstList>("userDataCache/intimacy-level-mst").ListData;
        Assert.Equal((ConstList.INTIMACY_LEVEL_MAX, ConstList.INTIMACY_MAX_QUANTITY), (levels.Count, levels[^1].Intimacy));
        Assert.Equal(Enum.GetValues<RarityType>().Length, player.Call<RarityMstList>("userDataCache/rarity-mst").Count);
    }

    [Fact]
    public void Options_are_kept_and_the_client_hears_of_them_with_the_reply()
    {
        var options = new UpdateUserOptionSettingsStruct(PlatformType.Android) { NotesSpeed = 5, LiveStagingType = LiveStagingType.Normal };
        player.Call("setting/update", options);
        var told = player.Last<UserOptionSettingsStruct>();
        // Clients can't set this one and always send that it is off.
        Assert.Equal((5, LiveStagingType.Normal, true), (told.NotesSpeed, told.LiveStagingType, told.IsShowStagingCharacter));
        server.Restart();
        Assert.Equal(5, player.Call("setting/get", new UserOptionSettingsStruct(PlatformType.Android)).NotesSpeed);
        Assert.Equal(3, player.Call("setting/get", new UserOptionSettingsStruct(PlatformType.Ios)).NotesSpeed);
        Assert.Equal(3, player.Call("setting/default", new DefaultOptionSettingsStruct(PlatformType.Android)).NotesSpeed);
    }

    [Fact]
    public void The_tutorial_goes_on_where_it_was_and_a_help_page_is_shown_once()
    {
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct(2010));
        Assert.Equal(TutorialProgress.LiveTimingAdjust, player.Last<TutorialProgressStruct>().TutorialProgress);
        var unread = player.Call("tutorial/onflag", new TutorialFlagTypesStruct { FlagTypes = [FlagType.TUTORIAL_HOME] }).FlagTypes;
        Assert.DoesNotContain(FlagType.TUTORIAL_HOME, unread);
        server.Restart();
        player.LogIn().Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.LiveTimingAdjust, player.Last<TutorialProgressStruct>().TutorialProgress);
        Assert.DoesNotContain(FlagType.TUTORIAL_HOME, player.Last<TutorialFlagTypesStruct>().FlagTypes);
    }

    [Fact]
    public void A_liked_post_stays_liked()
    {
        var post = player.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData[3];
        player.Call("sns/update", new SnsContentUpdateList { ListData = [new(post.SnsId, true)] });
        Assert.Equal((true, post.Count + 1), Now());
        player.Call("sns/update", new SnsContentUpdateList { ListData = [new(post.SnsId, false)] });
        Assert.Equal((false, post.Count), Now());
        // Nothing of a request that fails half-way is kept.
        player.Refused("sns/update", new SnsContentUpdateList { ListData = [new(post.SnsId, true), new("nobody", true)] });
        Assert.Equal((false, post.Count), Now());

        (bool, int) Now()
        {
            var now = player.Call<SnsTopStruct>("sns/collect").SnsContentList.ListData[3];
            return (now.IsPressed, now.Count);
        }
    }

    [Fact]
    public void Offers_come_with_time_until_the_board_is_full_and_the_badge_counts_them()
    {
        var offers = player.Call<OfferList>("offer/collect").ListData;
        Assert.Equal((4, "0", 7200), (offers.Count, offers[^1].UserOfferId, offers[^1].WaitingTime));
        Assert.Equal(3, Badge().Count);
        server.Running.Switches.Set("skip 7300");
        offers = player.Call<OfferList>("offer/collect").ListData;
        Assert.Equal((5, 7100), (offers.Count, offers[^1].WaitingTime));
        // The first list after a login plans the notification, and nobody has looked at it.
        Assert.All(offers[..4], static offer => Assert.True(offer.IsNew));
        server.Running.Switches.Set("skip 7200");
        Assert.Equal([false, false, false, false, true], player.Call<OfferList>("offer/collect").ListData[..5].Select(static offer => offer.IsNew));
        server.Running.Switches.Set("skip 1000000");
        offers = player.Call<OfferList>("offer/collect").ListData;
        Assert.Equal(10, offers.Count);
        Assert.DoesNotContain(offers, offer => offer.UserOfferId == "0");
        Assert.Equal(10, Badge().Count);

        MenuNoticeStruct Badge()
        {
            var badges = player.Call<MenuNoticeList>("user/notice").ListData;
            Assert.Equal(Enum.GetValues<MenuType>(), badges.Select(badge => badge.Type));
            return badges.Single(badge => badge.Type == MenuType.Offer);
        }
    }

    [Fact]
    public void A_live_costs_its_stamina_and_items_once_and_brings_the_whole_unit()
    {
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        var live = player.Call("live/livestartstructnew", Request("10"));
        Assert.Equal(stamina - 14, player.Last<UserParameterStruct>().Stamina);
        Assert.Equal(1, player.Last<UserItemStruct>().Quantity);
        Assert.Equal((DifficultyType.Expert, "610000002"), (live.LiveMusic!.Difficulty, live.LiveMusic.SoundSource));
        Assert.Equal((ItemEffectType.ScoreUp, 1000), Assert.Single(live.UseLiveItemList!.ListData) is var used ? (used.EffectType, used.EffectValue) : default);
        Assert.Equal(6, live.LiveUserDeck!.LiveUserDeckSlotList!.Count);
        var ranks = live.LiveMusic.LiveScoreRankList!.ListData;
        Assert.Equal(ranks.OrderBy(rank => rank.Rank), ranks.OrderBy(rank => rank.Score));

        player.Refused("live/livestartstructnew", new LiveStartStruct("6100000024", new(2), new(), false, LiveBoostType.None));
        player.Refused("live/livestartstructnew", Request("5"));
        // He has two of the last, and keeps what he could have paid.
        player.Refused("live/livestartstructnew", Request("11", "10", "10", "10"));
        // The first one never got on stage: it is paid back, with the item.
        player.Call("live/livestartstructnew", Request());
        Assert.Equal(("10", 2), (Assert.Single(player.Records.OfType<UserItemStruct>()).ItemId, player.Last<UserItemStruct>().Quantity));
        Assert.Equal(stamina - 14, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        while (player.Call<UserParameterStruct>("user/userparameter").Stamina >= 14)
        {
            player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck");
            player.Call("live/livestartstructnew", Request());
        }
        player.Call<DeckSelectDisplayStruct>("deck/collectdeckselectdeck");
        player.Refused("live/livestartstructnew", Request());

        static LiveStartStruct Request(params string[] items) =>
            new("6100000024", new(1), new() { ListData = [.. items.Select(id => new LiveItemStruct { ItemId = id })] }, false, LiveBoostType.None);
    }

    [Fact]
    public void The_first_song_costs_nothing_and_leads_nowhere_else()
    {
        var stamina = player.Call<UserParameterStruct>("user/userparameter").Stamina;
        // It counts for the event that is running, as others would be told.
        for (var i = 0; i < 2; i++) player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        Assert.Equal(stamina, player.Call<UserParameterStruct>("user/userparameter").Stamina);
        var result = player.Call("tutorial/livefinish", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        Assert.Equal("", result.UnLockMainScenario?.ScenarioId ?? "");
        Assert.Empty(player.Records.OfType<EventEarnRewardStruct>());
        Assert.Empty(player.Records.OfType<EventScenarioList>());
        // Whose heart was full is told of no rest that is still to come.
        var grown = player.Call<UserParameterStruct>("user/userparameter");
        Assert.Equal((2, stamina + 1, stamina + 1), (grown.Rank, grown.Stamina, grown.MaxStamina));

        // Later such a song costs what every other one does, and nobody gets back to the beginning.
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.EndPart1));
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.LiveDeckSelect));
        Assert.Equal(TutorialProgress.EndPart1, player.Last<TutorialProgressStruct>().TutorialProgress);
        player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        Assert.InRange(player.Call<UserParameterStruct>("user/userparameter").Stamina, 1, stamina - 1);
    }

    [Fact]
    public void Whose_first_song_has_counted_goes_on_after_it_from_the_next_login_on()
    {
        player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        player.Call("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.LiveResult));
        player.LogIn().Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.LiveResult, player.Last<TutorialProgressStruct>().TutorialProgress);
        player.Call("tutorial/livestart", new LiveStartStruct("6100000021", new(1), new(), false, LiveBoostType.None));
        player.Call("tutorial/livefinish", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        player.LogIn().Call<EmptyStruct>("data/update");
        Assert.Equal(TutorialProgress.Scenario004, player.Last<TutorialProgressStruct>().TutorialProgress);
    }

    [Fact]
    public void Songs_open_with_the_rank_that_they_ask_for_and_not_before()
    {
        Assert.Equal(server.Running.Master.Of<Music>().Where(static song => song.UnlockRank > 1)
            .Select(static song => $"Opens at player rank {song.UnlockRank}"), Locked().Select(static text => text.Split(',', '!')[0]));
        player.Refused("live/livestartstructnew", Request);
        server.Running.Switches.Set("player rich");
        player.LogIn();
        Assert.Empty(Locked());
        Assert.Equal("610000005", player.Call("live/livestartstructnew", Request).LiveMusic!.MusicId);
        // Who drew a cover may want to stay unnamed.
        Assert.All(server.Running.Master.Of<Music>(),
            song => Assert.Equal(song.Illustrator, player.Call("music/info", new MusicInfoStruct(song.MusicId)).Penname));

        IEnumerable<string> Locked() =>
            player.Call<SelectMusicList>("music/selectmusiclistnew").ListData.Select(song => song.UnlockText).Where(text => text.Length > 0);
    }

    private static LiveStartStruct Request => new("6100000051", new(1), new(), false, LiveBoostType.None);
}
