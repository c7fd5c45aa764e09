using Microsoft.AspNetCore.Http;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Besides its own record, a reply contains all cached records that the request has changed.</summary>
public sealed class ChangesTests : IDisposable
{
    private const long Now = 1_800_000_000;

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-changes-").FullName;
    private readonly Database database;
    private readonly Master master = KnownContent.Read();

    public ChangesTests() => database = new(folder);

    public void Dispose()
    {
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_reply_contains_all_changed_records_and_of_lists_only_the_changed_elements()
    {
        var work = new Work(database);
        var call = At(Now, work);
        var cards = call.Player.Of<CardBox>().Cards;
        cards[1].Squares.Add("3001");
        cards.RemoveAt(8);
        cards.Add(new() { Id = "99", CardId = "100702", Squares = ["9014"] });
        call.Player.Of<Belongings>().Quantities["101"] -= 50;
        var changes = Changes.Find(call.Before(database), call, new EmptyStruct()).ToList();

        Assert.Equal([(StatusCode)0, 0, StatusCode.Delete], changes.OfType<UserCardStruct>().Select(card => card.StatusCode));
        Assert.Equal(["2", "99", "9"], changes.OfType<UserCardStruct>().Select(card => card.UserCardId));
        var enhanced = changes.OfType<UserCardStruct>().ElementAt(1);
        Assert.Equal("110702", enhanced.CardId);
        Assert.Equal("10", enhanced.RarityId);
        Assert.Equal(250, Assert.Single(changes.OfType<UserMoneyStruct>()).FreeStone);
        // The stories of the removed card are removed from the client's lists too.
        Assert.Equal([StatusCode.Delete, StatusCode.Delete], changes.OfType<SecretScenarioStruct>().Select(static story => story.StatusCode));
        Assert.Equal(StatusCode.Delete, Assert.Single(changes.OfType<SecretScenarioCountStruct>()).StatusCode);
        Assert.Single(changes.OfType<MenuNoticeList>());
        Assert.Equal(8, changes.Count);
        // A changed record that is also the reply's own record must not be added a second time.
        Assert.DoesNotContain(Changes.Find(call.Before(database), call, new UserMoneyStruct()), record => record is UserMoneyStruct);
    }

    [Theory]
    [InlineData(0, 10, 180)]
    [InlineData(179, 10, 1)]
    [InlineData(180, 11, 180)]
    [InlineData(100_000, 60, 180)]
    [InlineData(-500, 10, 180)]
    public void Stamina_recovers_by_one_every_three_minutes_up_to_the_maximum(int seconds, int stamina, int untilNext)
    {
        var work = new Work(database);
        At(Now, work).Player.Of<Growth>().Stamina = 10;
        work.Save();
        var endpoint = SampleServer.Endpoint.All.Single(endpoint => endpoint.ReplyType == typeof(UserParameterStruct));
        var parameter = (UserParameterStruct)endpoint.Run(At(Now + seconds, new(database)));
        Assert.Equal(stamina, parameter.Stamina);
        Assert.Equal($"{Now + seconds + untilNext}", parameter.StaminaOneUpDate);
    }

    [Fact]
    public void Lemonade_adds_its_stamina_to_what_has_recovered_in_the_meantime()
    {
        var work = new Work(database);
        At(Now, work).Player.Of<Growth>().Stamina = 10;
        work.Save();
        var player = At(Now + 200, new(database)).Player;
        new Gift("5", 2).GiveTo(player, master);
        Assert.Equal(71, player.Of<Growth>().CurrentStamina(Now + 200, master).Stamina);
    }

    private Call At(long now, Work work) => new(work, master, now, "10001", new FormCollection([]), new QueryCollection());
}
