/*
 * Plays through friendships by game calls to a test server: requests sent, received, answered and
 * withdrawn, the limits on friends, the friend search, and the points for lives in which friends
 * use the player's card. Simulated players answer by the clock, which Skip moves on, while real
 * ones are further TestPlayers on the same server. The helpers at the end wrap one call each;
 * those that return a FriendType after a request take it from the same reply. Tests of names,
 * comments and the expiry of medals are here too.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Friend requests, which other players answer while the player is away, and the friend points that friends bring.</summary>
public sealed class FriendTests : IDisposable
{
    /// <summary>Ids of players in OtherPlayer.txt, named for how they behave towards friend requests.</summary>
    private const string Friend = "700000001", Quick = "700000002", Popular = "700000004", Beleaguered = "700000008", Asking = "700000009",
        AskingToo = "700000012", Hesitant = "700000017", Dismissive = "700000019";

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public FriendTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Friend_requests_to_a_new_player_wait_for_a_reply_but_one_of_them_is_soon_withdrawn()
    {
        // The time until a sender withdraws the request starts when the player sees it for the first time.
        Skip(3600);
        string[] senders = [Asking, AskingToo, Hesitant];
        // Kept for the comparison at the end: of the three senders, only the accepted one may join
        // this list.
        var friends = List(FriendType.Friend);
        // The list may contain other senders, which Intersect leaves out. It also keeps the order
        // of the list, so the three must come in this order. This call is the first look at the
        // requests and starts the time for Hesitant.
        Assert.Equal(senders, List(FriendType.PendingFriendRequest).Intersect(senders));
        Assert.Equal(StatusCode.OK, Reply(Asking, isAccepted: true));
        // Within these ten minutes Hesitant withdraws, while the request of AskingToo is still
        // there to be declined.
        Skip(600);
        Assert.Equal(StatusCode.FriendRequestNotFound, Reply(Hesitant, isAccepted: true));
        Assert.Equal(StatusCode.OK, Reply(AskingToo, isAccepted: false));
        Assert.Equal(StatusCode.FriendRequestNotFound, Reply(AskingToo, isAccepted: true));
        Assert.Empty(List(FriendType.PendingFriendRequest).Intersect(senders));
        Assert.Equal(FriendType.Friend, TypeOf(Asking));
        Assert.Equal(FriendType.NotFriend, TypeOf(Hesitant));
        Assert.Equal(FriendType.NotFriend, TypeOf(AskingToo));
        Assert.Equal(friends.Append(Asking).Order(), List(FriendType.Friend).Order());
        Assert.Equal(StatusCode.OK, player.Call("friend/release", new ReleaseFriendStruct { FriendPlayerId = Asking }).StatusCode);
        Assert.DoesNotContain(Asking, List(FriendType.Friend));
    }

    [Fact]
    public void A_friend_request_is_answered_while_the_player_is_away_and_cannot_be_withdrawn_afterwards()
    {
        Assert.Equal((StatusCode.OK, FriendType.SendingFriendRequest), Ask(Quick));
        Assert.Equal((StatusCode.OK, FriendType.NotFriend), TakeBack(Quick));
        // A request that was taken back can be sent again.
        Ask(Quick);
        Ask(Dismissive);
        Assert.Equal([Quick, Dismissive], List(FriendType.SendingFriendRequest));
        Skip(1800);
        // Half an hour is enough for both to answer: Quick has accepted and Dismissive has
        // declined. Either way no request is left to take back, and the type in the reply tells
        // how it ended.
        Assert.Equal((StatusCode.FriendRequestNotFound, FriendType.Friend), TakeBack(Quick));
        Assert.Equal((StatusCode.FriendRequestNotFound, FriendType.NotFriend), TakeBack(Dismissive));
        Assert.Empty(List(FriendType.SendingFriendRequest));
        // A new friend is also offered as a supporter for lives, and marked as a friend there.
        Assert.Contains(Quick,
            Enumerable.Range(0, 4).SelectMany(_ => player.Call<SupportSelectDisplayStruct>("supporter/supportselectdisplaystructnew").SupporterList.ListData)
                .Where(static helper => helper.IsFriend).Select(static helper => helper.PlayerId));
    }

    [Fact]
    public void A_refused_friend_request_returns_the_reason()
    {
        Assert.Equal((StatusCode.OtherFriendLimitReached, FriendType.NotFriend), Ask(Popular));
        Assert.Equal((StatusCode.OtherFriendApprovalLimitReached, FriendType.NotFriend), Ask(Beleaguered));
        // No player has this ID.
        Assert.Equal(StatusCode.NotFoundPlayerId, player.Call("friend/send-request-from-search", new SendFriendRequestStruct("12")).StatusCode);
        // If the other player has already sent a request, the two are friends at once.
        Assert.Equal((StatusCode.OK, FriendType.Friend), Ask(Asking));

        Ask(Quick);
        // A new player has the first rank, so this row sets the limit for the list. The change
        // applies to the running server at once, without a restart.
        var first = server.Running.Master.Of<UserRankMstStruct>()[0];
        // Sets the limit to the present number of friends, so that the list is exactly full.
        first.MaxFriend = List(FriendType.Friend).Length;
        Assert.Equal((StatusCode.OwnFriendLimitReached, FriendType.NotFriend), Ask(Dismissive));
        // The request that AskingToo has sent stays open when the player's own list is full. It is
        // neither accepted nor lost.
        Assert.Equal((StatusCode.OwnFriendLimitReached, FriendType.PendingFriendRequest), Ask(AskingToo));
        Assert.Equal(StatusCode.OwnFriendLimitReached, Reply(AskingToo, isAccepted: true));
        // Quick would have accepted by now, as in the test above, but finds no place. The request
        // goes on waiting, and one more place is enough to complete it without a new request.
        Skip(1800);
        Assert.Equal(FriendType.SendingFriendRequest, TypeOf(Quick));
        first.MaxFriend++;
        Assert.Equal(FriendType.Friend, TypeOf(Quick));
    }

    [Fact]
    public void The_friend_search_finds_players_only_by_id_and_shows_their_unit()
    {
        // Nothing, only blanks, a nickname that exists and the player's own ID: none of them finds
        // anybody.
        foreach (var id in (string[])["", "  ", "Marzipan", player.Call<UserStruct>("user/user").PlayerId])
            Assert.Equal(StatusCode.NotFoundPlayerId, player.Call("friend/search", new SearchFriendStruct { PlayerId = id }).StatusCode);
        // Blanks and tabs around the ID are ignored.
        Assert.Equal(StatusCode.OK, player.Call("friend/search", new SearchFriendStruct { PlayerId = $" {Friend}\t" }).StatusCode);
        var (found, shown) = (player.Last<FriendStruct>(), player.Last<OtherUserStruct>());
        Assert.Equal(("Marzipan", "110702", RarityType.URP, FriendType.Friend), (found.Nickname, found.CardId, found.Rarity, shown.FriendType));

        // This player's unit has gaps. Empty slots keep their place in the deck with card 0, while
        // the card list leaves them out: 6 slots - 2 gaps = 4 cards.
        var gaps = player.Call("ranking/getranker", new RankingUserDetailStruct { PlayerId = "700000020" }).User;
        Assert.Equal(["1", "0", "3", "0", "5", "6"], gaps.Deck.UserDeckSlotList.ListData.Select(static slot => slot.UserCardId));
        // The leader's slot is counted from 1, the list from 0, hence the - 1.
        Assert.Equal(gaps.Card.UserCardId, gaps.Deck.UserDeckSlotList.ListData[gaps.Deck.LearderSlotIndex - 1].UserCardId);
        Assert.Equal(4, gaps.CardList.Count);
    }

    [Fact]
    public void Two_real_players_on_the_same_server_can_become_friends()
    {
        var own = player.Call<UserStruct>("user/user").PlayerId;
        using var other = new TestPlayer(server).Begin();
        var id = other.Call<UserStruct>("user/user").PlayerId;
        // A player who has no name yet can't be found.
        Assert.Equal(StatusCode.NotFoundPlayerId, Search(id));
        Name(other, "Aki");
        Name(player, "Mori");
        // An ID must be written exactly. A number parser would accept the plus sign, so the search
        // mustn't treat the ID as a mere number.
        Assert.Equal(StatusCode.NotFoundPlayerId, Search("+" + id));
        Assert.Equal(StatusCode.OK, Search(id));
        var shown = player.Last<OtherUserStruct>();
        Assert.Equal(("Aki", id), (player.Last<FriendStruct>().Nickname, player.Last<FriendStruct>().PlayerId));
        // The search shows the cards of the first deck in the order of its slots.
        Assert.Equal(other.Call<UserDeckList>("deck/collect").ListData[0].UserDeckSlotList.ListData.Select(static slot => slot.UserCardId),
            shown.CardList.ListData.Select(static card => card.UserCardId));

        Assert.Equal((StatusCode.OK, FriendType.SendingFriendRequest), Ask(id));
        // Nobody answers for a real player, so the request still waits after a day, long after a
        // simulated player would have replied.
        Skip(86_400);
        Assert.Equal([id], List(FriendType.SendingFriendRequest));
        Assert.Equal("Mori",
            other.Call("friend/collect", new FriendListStruct { FriendType = FriendType.PendingFriendRequest }).FriendList.ListData.Single(
                friend => friend.PlayerId == own).Nickname);
        Assert.Equal((StatusCode.OK, FriendType.NotFriend), TakeBack(id));
        // The request was taken back, so the other player has nothing left to accept.
        Assert.Equal(StatusCode.FriendRequestNotFound, Accept());

        Ask(id);
        Assert.Equal(StatusCode.OK, Accept());
        Assert.Contains(id, List(FriendType.Friend));
        // One reply needn't include the new friend among its supporters, so several are searched.
        Assert.Contains(id,
            Enumerable.Range(0, 4).SelectMany(_ => player.Call<SupportSelectDisplayStruct>("supporter/supportselectdisplaystructnew").SupporterList.ListData)
                .Select(static helper => helper.PlayerId));
        player.Call("friend/release", new ReleaseFriendStruct { FriendPlayerId = id });
        // The friendship has already been ended from the other side. Ending it once more is no
        // error.
        Assert.Equal(StatusCode.OK, other.Call("friend/release", new ReleaseFriendStruct { FriendPlayerId = own }).StatusCode);
        Assert.Equal(FriendType.NotFriend, other.Last<OtherUserStruct>().FriendType);

        // A player whose friend list is full can't get any requests.
        server.Running.Master.Of<UserRankMstStruct>()[0].MaxFriend = List(FriendType.Friend).Length + 1;
        // The limit leaves one place beyond the player's present friends. The other player fills
        // it with Asking, while the player still has room, so the refusal must come from the other
        // side's limit.
        other.Call("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = Asking, IsAccepted = true });
        Assert.Equal((StatusCode.OtherFriendLimitReached, FriendType.NotFriend), Ask(id));

        StatusCode Accept() => other.Call("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = own, IsAccepted = true }).StatusCode;

        StatusCode Search(string playerId) => player.Call("friend/search", new SearchFriendStruct { PlayerId = playerId }).StatusCode;

        static void Name(TestPlayer player, string name) => player.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = name });
    }

    [Fact]
    public void The_player_gets_friend_points_when_a_friend_plays_lives_with_their_favourite_card()
    {
        using var other = new TestPlayer(server).Begin();
        var (id, own) = (BecomeFriends(other), player.Call<UserStruct>("user/user").PlayerId);
        // Ends all other friendships, so that only the lives of this one friend can bring points.
        foreach (var friend in List(FriendType.Friend).Except([id])) player.Call("friend/release", new ReleaseFriendStruct { FriendPlayerId = friend });
        // Collects what friends have earned so far, which would otherwise be mixed with the lives
        // below.
        Come();
        Skip(6 * 3600);
        var offered = new SupportSelectDisplayStruct();
        // Each reply offers a choice of supporters. The friend asks again until the player is
        // among them.
        while (!offered.SupporterList.ListData.Exists(helper => helper.PlayerId == own))
            offered = other.Call<SupportSelectDisplayStruct>("supporter/supportselectdisplaystructnew");
        // The chosen supporter belongs to the list with this version, so both come from the same
        // reply.
        other.Call("deck/collectdeckselectdeck", new DeckSelectDisplayStruct { SupporterListVersion = offered.SupporterListVersion, SupporterPlayerId = own });
        // Two lives more than the ten that count on one day.
        for (var song = 0; song < 12; song++)
        {
            server.Running.Switches.Set("give 6 1");
            other.Call("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), false, LiveBoostType.None));
            other.Call("live/livefinishstructnew", new LiveFinishStruct(50, 20, 10, 5, 90_000, 40));
        }
        Skip(1);
        // The friend has just been playing, so the time shown to the player must be recent, at
        // most ten minutes ago.
        var lastThere = long.Parse(player.Call("user/otheruser", new OtherUserStruct { PlayerId = id }).LastLoginAt);
        Assert.InRange(player.ServerTime - lastThere, 0, 600);
        var before = Points();
        // Of the 12 lives only 10 count, at 100 points each: 10 * 100 = 1000.
        Assert.Equal(new(Lives: 10, Points: 1000), Come());
        Assert.Equal(before + 1000, Points());
        Assert.Equal(new(Lives: 0, Points: 0), Come());
    }

    [Fact]
    public void A_friend_with_damaged_state_is_left_out_of_the_friend_list_and_gets_an_error_at_login()
    {
        using var other = new TestPlayer(server).Begin();
        var id = BecomeFriends(other);
        Assert.Contains(id, List(FriendType.Friend));
        server.Restart(file =>
        {
            using var database = new Database(Path.GetDirectoryName(file)!);
            // The text isn't JSON, so the friend's cards can't be read. The key needs the UserId,
            // which is not the PlayerId that other players see.
            database.Write([($"player/{other.UserId}/CardBox", "gone")]);
        });
        // The player's own login and home page must work although a friend's state can't be read.
        player.LogIn().Call<EmptyStruct>("data/update");
        player.Call<HomeStruct>("home/collect", new() { IsLogin = true });
        Assert.DoesNotContain(id, List(FriendType.Friend));
        // The friend gets an error instead of starting again with an empty card box.
        Assert.Equal("410", other.LogIn().Refused<EmptyStruct>("data/update").ErrorCode);
    }

    [Fact]
    public void The_simulated_players_respect_the_limits_for_ranks_names_and_comments() => Assert.All(server.Running.Master.Of<OtherPlayer>(), static player =>
    {
        Assert.InRange(player.Rank, 1, ConstList.MAX_USER_RANK);
        Assert.InRange(player.Nickname.Length, 1, ConstList.NICKNAME_LENGTH_MAX);
        Assert.InRange(player.Comment.Length, 0, ConstList.COMMENTS_LENGTH_MAX);
    });

    [Fact]
    public void Friend_points_are_paid_once_and_shown_again_until_a_reply_has_arrived()
    {
        // Only a home call that belongs to a login pays and shows friend points. Others return
        // zeros, even when there is something to pay, as after the day skipped below.
        Assert.Equal(new(Lives: 0, Points: 0), Come(isLogin: false));
        Skip(86_400);
        var before = Points();
        Assert.Equal(new(Lives: 0, Points: 0), Come(isLogin: false));
        var earned = Come();
        // Ten lives count on each of the two days.
        Assert.InRange(earned.Lives, 1, 20);
        Assert.Equal(earned.Lives * 100, earned.Points);
        // The points are added by the same call that reports them.
        Assert.Equal(before + earned.Points, Points());

        // As after a lost reply, the client logs in again. The next reply repeats the numbers, but nothing is paid again.
        player.LogIn();
        Assert.Equal(earned, Come());
        Assert.Equal(before + earned.Points, Points());
        // The call of Points above didn't stop the numbers from being repeated. A call five
        // seconds later does, so the next login shows nothing.
        Skip(5);
        player.Call<UserStruct>("user/user");
        player.LogIn();
        Assert.Equal(new(Lives: 0, Points: 0), Come());

        // More friends play more lives, so that each day can come near its limit of ten.
        foreach (var name in new[] { Quick, Asking, AskingToo }) Ask(name);
        // After a long absence, the player gets the points of three days at most, all with the first reply.
        Skip(30 * 86_400);
        // Three days with ten lives each make 30 at most. Two days could bring no more than 20, so
        // 21 or more proves that a third day was paid.
        Assert.InRange(Come().Lives, 21, 30);
        Skip(86_400);
        Assert.InRange(Come().Lives, 1, 20);
    }

    [Theory]
    [InlineData("  Aki  ", "Aki")]
    [InlineData("Aki\r\nMori", "Aki Mori")]
    [InlineData("<b>123456789", "<b>1234567")]
    [InlineData("123456789\ud83c\udf1f", "123456789")]
    [InlineData(" \n ", "")]
    public void Names_and_comments_are_shortened_to_one_line_of_limited_length(string written, string kept)
    {
        player.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = "Before" });
        // A name that is blank after the cleaning is refused and the former one stays. A comment
        // may become empty.
        var name = kept.Length > 0 ? kept : "Before";
        Assert.Equal(name, player.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = written }).Nickname);
        Assert.Equal(name, player.Call<UserStruct>("user/user").Nickname);
        // Comments may be longer than names, so a text that was cut as a name can go on here. Only
        // the first three characters are compared; each kept text has that many or none.
        Assert.Equal(kept.Length > 0 ? kept[..3] : "",
            string.Concat(player.Call("profile/updatecomments", new UpdateUserCommentsStruct { Comments = written }).Comments.Take(3)));
        Assert.Equal(30, player.Call("profile/updatecomments", new UpdateUserCommentsStruct { Comments = new('a', 40) }).Comments.Length);
        Assert.Equal(30, player.Call<UserProfileStruct>("profile/get").Comments.Length);
        // The blank family name is replaced by the default of the master data, and the 40 letters
        // are cut to the longest nickname. In the theory's fourth case, the last character takes
        // two chars and would exceed ten, so it is dropped whole instead of being split.
        player.Call("tutorial/setnameandbirthday", new NameAndBirthdayUpdateStruct(written, " ", new('a', 40), "0"));
        Assert.Equal(server.Running.Master.TextOf("UserDefaultFamilyName"), player.Call<UserStruct>("user/user").FamilyName);
        Assert.Equal(ConstList.NICKNAME_LENGTH_MAX, player.Call<UserStruct>("user/user").Nickname.Length);
    }

    /// <summary>The server's clock starts on the first of April.</summary>
    [Fact]
    public void Event_medals_expire_at_the_end_of_the_month()
    {
        // Item 4 is the event medal.
        server.Running.Switches.Set("give 4 50");
        player.Call<UserStruct>("user/user");
        var medals = player.Call<UserItemList>("item/collect").ListData.Find(static item => item.ItemId == "4")!;
        // EndAt is a time in seconds, sent as text. April has 30 days and the clock starts on its
        // first, so no more than 30 * 86,400 seconds can be left.
        var left = long.Parse(medals.EndAt) - player.ServerTime;
        Assert.InRange(left, 1, 30 * 86_400);
        // Moves to exactly EndAt, when the medals still exist. One second later they are gone.
        Skip((int)left);
        Assert.Contains(player.Call<UserItemList>("item/collect").ListData, static item => item.ItemId == "4");
        Skip(1);
        player.Call<UserStruct>("user/user");
        // The reply to any call, here one about the user, tells the client with StatusCode.Delete
        // to remove the item.
        Assert.Equal(("4", StatusCode.Delete), (player.Last<UserItemStruct>().ItemId, player.Last<UserItemStruct>().StatusCode));
        Assert.DoesNotContain(player.Call<UserItemList>("item/collect").ListData, static item => item.ItemId == "4");
    }

    /// <summary>
    /// Opens the home page and returns what it reports about friends' lives. With isLogin the
    /// server also pays the points that are due, so a call changes the state.
    /// </summary>
    private Support Come(bool isLogin = true)
    {
        var home = player.Call<HomeStruct>("home/collect", new() { IsLogin = isLogin });
        return new(home.SupportCount, home.FriendPoint);
    }

    /// <returns>The player ID of the new friend.</returns>
    private string BecomeFriends(TestPlayer other)
    {
        // Both players need names first, because the server doesn't find a player without one. The
        // player asks and the other accepts.
        other.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = "Aki" });
        player.Call("profile/updatenickname", new UpdateUserNicknameStruct { Nickname = "Mori" });
        var id = other.Call<UserStruct>("user/user").PlayerId;
        Ask(id);
        other.Call("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = player.Call<UserStruct>("user/user").PlayerId, IsAccepted = true });
        return id;
    }

    /// <summary>
    /// Moves the server's clock on from where it is now, so several calls add up.
    /// </summary>
    private void Skip(int seconds) => server.Running.Switches.Set($"skip {seconds}");

    private int Points() => player.Call<UserMoneyStruct>("user/usermoney").FriendPoint;

    /// <summary>
    /// Returns the IDs in the server's order. Asking for the pending requests also counts as seeing
    /// them, which starts the time until a sender withdraws.
    /// </summary>
    private string[] List(FriendType type) =>
        [.. player.Call("friend/collect", new FriendListStruct { FriendType = type }).FriendList.ListData.Select(static friend => friend.PlayerId)];

    private FriendType TypeOf(string id) => player.Call("user/otheruser", new OtherUserStruct { PlayerId = id }).FriendType;

    private StatusCode Reply(string id, bool isAccepted) =>
        player.Call("friend/reply", new ReplyFriendRequestStruct { SenderPlayerId = id, IsAccepted = isAccepted }).StatusCode;

    /// <summary>
    /// Tuple items are evaluated from left to right, so Last reads the reply to this very request.
    /// It must stay second, here and in TakeBack.
    /// </summary>
    private (StatusCode, FriendType) Ask(string id) =>
        (player.Call("friend/send-request-from-search", new SendFriendRequestStruct(id)).StatusCode, player.Last<OtherUserStruct>().FriendType);

    private (StatusCode, FriendType) TakeBack(string id) =>
        (player.Call("friend/release-request-from-search", new ReleaseFriendRequestStruct { ReleasePlayerId = id }).StatusCode,
            player.Last<OtherUserStruct>().FriendType);

    /// <summary>In how many lives friends have used the player's favourite card, and the friend points for that.</summary>
    private sealed record Support(int Lives, int Points);
}
