namespace Tivane.Tests.Server;

/// <summary>The books on the shelf: what is unlocked in them, and which entries are marked as new.</summary>
public sealed class BookTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public BookTests()
    {
        player = new TestPlayer(server).Begin();
        Assert.Equal(0, Notice());
    }

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_book_entry_is_new_until_it_is_viewed_and_stays_unlocked_when_the_card_is_withdrawn()
    {
        var books = Open();
        // The card book has two forms of each card.
        Assert.Equal(server.Running.Master.Of<SampleServer.Card>().Count * 2, books.CardList.Count);
        Assert.Equal(9, books.ProfileList.Count);
        Assert.Equal(9,
            books.ProfileList.ListData.Select(static profile => string.Join(' ', profile.ViewpointList.ListData.Select(static viewpoint => viewpoint.Value)))
                .Distinct().Count());
        Assert.Equal(("Get the card \"Hinori: First in the Light\".", false), (Voice("720011021").Description, Voice("720011021").IsUnlocked));
        Assert.Empty(New(books));

        server.Running.Switches.Set("give 100102 1");
        server.Running.Switches.Set("give 100202 1 Level=20");
        Assert.Equal(["720011021", "720021021", "720021022", "100102", "100202", "110202"], New(Open()));
        Assert.Equal(6, Notice());

        // This request also names an entry that is still locked (110102). The server ignores it, so it will be marked as new when it is unlocked.
        player.Call("book/updatecard", new BookCardDisplayUpdateStruct(["100102", "110102", "100202", "110202"]));
        player.Call("book/updatevoice", new BookVoicePlayUpdateStruct(["720011021", "720021021", "720021022"]));
        Assert.Equal(0, Notice());
        server.Running.Switches.Set("give 100102 1 Level=20");
        Assert.Equal(["720011022", "110102"], New(Open()));

        var cards = player.Call<UserCardList>("card/collect").ListData.TakeLast(3);
        player.Call("card/sell", new UserCardSellList { ListData = [.. cards.Select(static card => new UserCardSellStruct(card.UserCardId))] });
        Assert.True(Open().CardList.ListData.Find(static card => card.CardID == "110202")!.IsUnlocked);
        Assert.Equal(["720011022", "110102"], New(Open()));
    }

    [Fact]
    public void Finishing_a_story_unlocks_its_still()
    {
        var still = Open().MainStillList.ListData[0];
        Assert.Equal("350010101", still.ScenarioId);
        Assert.False(still.IsUnlocked);
        Assert.Equal("Read\nPart 1\nChapter 1\nEpisode 1", still.Description);
        player.Call("scenario/play", new ScenarioPlayStruct(still.ScenarioId));
        player.Call("scenario/finish", new ScenarioProgressStruct { ScenarioId = still.ScenarioId, ScenarioStatus = ScenarioStatusType.End });
        Assert.Equal([still.StillId], New(Open()));
        player.Call("book/updatestill", new BookStillDisplayUpdateStruct([still.StillId]));
        Assert.Empty(New(Open()));
    }

    [Fact]
    public void An_existing_player_has_no_new_book_entries_and_every_still_appears_in_its_story()
    {
        server.Running.Switches.Set("player rich");
        player.LogIn();
        Assert.Equal(0, Notice());
        Assert.Empty(New(Open()));
        var master = server.Running.Master;
        Assert.All(master.Of<SampleServer.Still>(),
            still => Assert.Contains(master.StoryOf(still.ScenarioId)!.Commands, command => command is ["ShowStill", var id, ..] && id == still.StillId));
    }

    private static IEnumerable<string> New(BookTopStruct books) =>
    [
        .. from voice in books.VoiceList.ListData where voice.IsNew select voice.VoiceId,
        .. from card in books.CardList.ListData where card.IsNew select card.CardID,
        .. from still in books.MainStillList.ListData.Concat(books.EventStillList.ListData) where still.IsNew select still.StillId,
    ];

    private BookTopStruct Open() => player.Call<BookTopStruct>("book/collect");

    private BookVoiceStruct Voice(string id) => Open().VoiceList.ListData.Find(voice => voice.VoiceId == id)!;

    private int Notice() => player.NoticesOf(MenuType.Book);
}
