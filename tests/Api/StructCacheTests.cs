/*
 * Checks how records in server replies change the StructCache of UserService. Receive sends a
 * request whose reply carries the record, and the tests then read the cache. A list is updated
 * element by element, with StatusCode.Delete as the sign for removal, whereas a UserStruct is
 * replaced as a whole.
 */
namespace Tivane.Tests.Api;

public sealed class StructCacheTests : ApiTest
{
    private static StructCache Cache => UserService.Instance.StructCache;

    /// <summary>
    /// Usable only after a list has been received, because until then the cache returns null.
    /// </summary>
    private static UserCardList Cards => Cache.Get<UserCardList>()!;

    [Fact]
    public void Cached_lists_are_updated_element_by_element()
    {
        // A single card has no effect while no list is cached: it neither starts a list nor is
        // stored on its own.
        Receive(Card("1", 5));
        Assert.Null(Cache.Get<UserCardList>());
        Assert.Null(Cache.Get<UserCardStruct>());

        // The first list is taken as it comes, including card 3, although it is marked as deleted.
        Receive(List(Card("1", 1), Card("2", 1), Card("3", 1, StatusCode.Delete)));
        var first = Cards;
        Assert.Equal(["1:1", "2:1", "3:1"], Levels());

        Receive(List(Card("4", 1), Card("2", 7)));
        Receive(Card("1", 9));
        Receive(Card("3", 1, StatusCode.Delete));
        Receive(Card("8", 1, StatusCode.Delete));
        // Updates change the cached list itself, so code that holds it sees them. Card 2 keeps its
        // place, card 4 is appended, card 3 is removed, and the deletion of the unknown card 8
        // does nothing.
        Assert.Same(first, Cards);
        Assert.Equal(["1:9", "2:7", "4:1"], Levels());

        // The delete status on the list itself does not empty it; Clear does.
        var gone = List();
        gone.StatusCode = StatusCode.Delete;
        Receive(gone);
        Assert.Equal(3, Cards.Count);
        Cache.Clear();
        Assert.Null(Cache.Get<UserCardList>());
    }

    [Fact]
    public void A_single_cached_record_is_replaced_or_removed_as_a_whole()
    {
        Receive(new UserStruct { Nickname = "Mio", PlayerId = "7" });
        // This record has no PlayerId. The old "7" must not survive, as it would if the records
        // were merged.
        Receive(new UserStruct { Nickname = "Rin" });
        Assert.Equal(new { Nickname = "Rin", PlayerId = "" },
            new { Nickname = Cache.Get<UserStruct>()!.Nickname, PlayerId = Cache.Get<UserStruct>()!.PlayerId });
        Receive(new UserStruct { StatusCode = StatusCode.Delete });
        Assert.Null(Cache.Get<UserStruct>());
        Receive(new UserStruct { Nickname = "Rin" });
        Assert.NotNull(Cache.Get<UserStruct>());
    }

    private static string[] Levels() => [.. Cards.ListData.Select(card => $"{card.UserCardId}:{card.Level}")];

    private static UserCardList List(params UserCardStruct[] cards) => new() { ListData = [.. cards] };

    private static UserCardStruct Card(string id, int level, StatusCode status = StatusCode.OK) =>
        new() { UserCardId = id, Level = level, StatusCode = status };

    /// <summary>Lets the server send the record in a reply, so that the client stores it in the way that is registered for its class.</summary>
    private void Receive(BaseStruct record)
    {
        var envelope = new APIStruct();
        envelope.SetStruct(record);
        envelope.SetStruct(new EmptyStruct());
        Server.Answer = _ => new(envelope.GetSerialize());
        var step = APIService.Instance.Send("any", new EmptyStruct(), static _ => { });
        FramesUntil(() => step.HasEnded);
    }
}
