/*
 * Checks two ways to put a player into a chosen state: text files that describe a whole player,
 * and commands that give items or cards to the current one. The first three tests set a switch on
 * a running server and then send requests through a TestPlayer, because the switch takes effect at
 * a later login or request. The last two need no server and pass lines of text straight to
 * PlayerFile.Read, which throws a FormatException for a mistake.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Players that text files describe, and gifts for the current player.</summary>
public sealed class PreparedPlayerTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;
    private readonly Master master = KnownContent.Read();

    /// <summary>
    /// The player isn't begun here, so that a test can set a switch before the first login.
    /// </summary>
    public PreparedPlayerTests() => player = new(server);

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Every_prepared_player_can_play()
    {
        var names = Directory.GetFiles(Path.Combine(Desktop.ProgramFolders.Content, "Server/Players"))
            .Select(file => Path.GetFileNameWithoutExtension(file)).ToList();
        // Without this check, an empty folder would let the loop run zero times and the test would
        // pass.
        Assert.Contains("newcomer", names);
        foreach (var name in names)
        {
            server.Running.Switches.Set("player " + name);
            player.Begin().Call<EmptyStruct>("data/update");
            var cards = player.Call<UserCardList>("card/collect").ListData.Select(card => card.UserCardId).ToList();
            // A slot without a card holds "0", so that id is allowed here. The user's own card,
            // checked next, must be one of the cards in the list.
            foreach (var slot in player.Call<UserDeckList>("deck/collect").ListData.SelectMany(deck => deck.UserDeckSlotList.ListData))
                Assert.Contains(slot.UserCardId, cards.Append("0"));
            Assert.Contains(player.Call<UserStruct>("user/user").UserCardId, cards);
            player.Call<MenuNoticeList>("user/notice");
        }
    }

    [Fact]
    public void A_prepared_player_replaces_the_current_one_at_the_next_login_and_only_once()
    {
        player.Begin();
        var before = player.UserId;
        server.Running.Switches.Set("player rich");
        // The request is refused, because otherwise the client would go on with the cached data of the player before.
        Assert.Equal("1004", player.Refused<UserStruct>("user/user").ErrorCode);
        player.LogIn();
        Assert.NotEqual(before, player.UserId);
        Assert.True(player.Call<UserMoneyStruct>("user/usermoney").FreeStone > 10_000);
        Assert.True(player.Call<UserParameterStruct>("user/userparameter").Rank > 50);
        // The prepared player is saved under its own id, so the same login finds it again after a
        // restart. The first login has used up the switch, so another player starts at rank 1.
        var rich = player.UserId;
        server.Restart();
        Assert.Equal(rich, player.LogIn().UserId);
        using var other = new TestPlayer(server).Begin();
        Assert.Equal(1, other.Call<UserParameterStruct>("user/userparameter").Rank);
    }

    [Fact]
    public void Given_items_and_cards_arrive_with_the_next_request_that_succeeds()
    {
        server.Running.Switches.Set("give 105 500");
        player.Begin();
        // A refused request must neither deliver the gift nor lose it. The 500 arrive with the
        // next request, on top of 20,000 from the start.
        player.Refused("sns/update", new SnsContentUpdateList { ListData = [new("nobody", true)] });
        player.Call<UserStruct>("user/user");
        Assert.Equal(20_500, player.Last<UserMoneyStruct>().Gold);
        server.Running.Switches.Set("give 7 2");
        server.Running.Switches.Set("give 100102 1 Level=12");
        player.Call<UserStruct>("user/user");
        Assert.Equal(12, player.Last<UserItemStruct>().Quantity);
        Assert.Equal("110102", player.Last<UserCardStruct>().CardId);
        Assert.Equal(12, player.Last<UserCardStruct>().Level);
        player.Call<UserStruct>("user/user");
        Assert.Single(player.Records);
        // Cards for which there is no space in the card list are moved to the waiting room.
        var cards = player.Call<UserCardList>("card/collect").Count;
        server.Running.Switches.Set("give cards 200");
        // With n cards before, the gift makes n + 200. The list holds 200, and the n left over are
        // expected in the waiting room.
        Assert.Equal(200, player.Call<UserCardList>("card/collect").Count);
        Assert.Equal(cards, player.Call<WaitingCardList>("card/collectWaiting").Count);
    }

    [Theory]
    [InlineData("Growth.Exp = 4290\n\nGrowth.Xp = 1", "(3): Growth has no field 'Xp'; did you mean 'Exp'?")]
    [InlineData("Grows.Exp = 1", "(1): No player has a 'Grows'; did you mean 'Growth'? There are ")]
    [InlineData("OwnedCard.Level = 1", "(1): No player has a 'OwnedCard'")]
    [InlineData("Growth.Exp = much", "(1): 'much' is not what belongs here: a number.")]
    [InlineData("Lessons.Progress = Begin", "is not what belongs here: one of InputUser, ")]
    [InlineData("Lessons.Unread = TUTORIAL_HOME TUTORIAL_HUT", "words with spaces between them")]
    [InlineData("Belongings.Quantities = {\"101\": true}", "JSON such as")]
    [InlineData("# Poor\nsing", "(2): 'sing' sets nothing and gives nothing.")]
    [InlineData("give 999 1", "(1): There is no item and no card '999'. There are 1 (Draw Ticket), ")]
    [InlineData("give 101 lots", "how many")]
    [InlineData("give 101 5 Level=3", "Only cards")]
    [InlineData("give 100102 5 Levl=3", "did you mean 'Level'?")]
    public void A_mistake_in_a_player_file_is_reported_with_its_line(string text, string message)
    {
        var mistake = Assert.Throws<FormatException>(() => PlayerFile.Read("odd.txt", text.Split('\n'), master, 0));
        Assert.StartsWith("odd.txt(", mistake.Message);
        Assert.Contains(message, mistake.Message);
    }

    [Fact]
    public void A_player_file_can_set_fields_to_words_times_and_JSON()
    {
        var folder = Directory.CreateTempSubdirectory("tivane-prepared-").FullName;
        using (var database = new Database(folder))
        {
            string[] lines = ["Visits.LastAt = now - 3600", "OfferBoard.Waiting = [{ \"Id\": \"7\", \"OfferId\": \"1\" }]",
                "EventPoints.Months = { \"this month\": { \"8\": 5 } }", "Belongings.Quantities = {}", "LikedPosts.Ids = 1 2", "give 101 9999999",
                "give 101 1"];
            // The player is created at time 0 but the lines are read at 10,000, so the 6400 and
            // the month expected below can come only from the time given to Read.
            var filled = new Player("1", new(database), master, 0);
            PlayerFile.Read("odd.txt", lines, master, 10_000).Fill(filled, master);
            Assert.Equal(6400, filled.Of<Visits>().LastAt);
            Assert.Equal("7", Assert.Single(filled.Of<OfferBoard>().Waiting).Id);
            Assert.Equal(5, filled.Of<EventPoints>().Months[Calendar.MonthOf(10_000)]["8"]);
            Assert.Equal(["1", "2"], filled.Of<LikedPosts>().Ids);
            // Quantities was set to an empty object, so only the two gifts are in it. They add up
            // to 10,000,000, and the stored number stops at the maximum.
            Assert.Equal(new("101", ConstList.ITEM_MAX_QUANTITY), Assert.Single(filled.Of<Belongings>().Quantities));
        }
        Directory.Delete(folder, recursive: true);
    }
}
