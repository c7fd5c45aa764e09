/*
 * Follows an offer through the requests of a player: offer/play starts the story of two idols,
 * offer/finish pays, and then the offer leaves the list. The other two tests ask the server's
 * master data directly and go through the pairs of idols of each offer, to find a story that is
 * missing or too short.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>Offers: jobs to which the player sends two idols.</summary>
public sealed class OfferTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public OfferTests() => player = new TestPlayer(server).Begin();

    public void Dispose()
    {
        player.Dispose();
        server.Dispose();
    }

    [Fact]
    public void An_offer_accepts_only_two_different_idols_from_its_list_and_pays_once()
    {
        var offer = Waiting()[0];
        Assert.Equal(["1", "2", "7"], offer.CharacterIdList);
        // The pairs fail for different reasons: the same idol twice, idol 3 who isn't in the list,
        // once in each place, and empty ids.
        foreach (var (first, second) in (List<(string, string)>)[("1", "1"), ("1", "3"), ("3", "2"), ("", "")])
            player.Refused("offer/play", new OfferPlayStruct(offer.UserOfferId, first, second));
        // The refused attempts haven't started the offer, so it can't be finished yet.
        player.Refused("offer/finish", new OfferPlayFinishStruct(offer.UserOfferId));

        var story = player.Call("offer/play", new OfferPlayStruct(offer.UserOfferId, "7", "1"));
        Assert.Equal("Morning Radio: Three Early Birds", story.Title);
        Assert.Equal(["Kazane", "Hinori"],
            story.CommandList.ListData.Where(static command => command.CommandName == "ShowCharacter")
                .Select(static command => command.Parameters[0]).Distinct());
        // The story was started but not finished, as when the game is closed in the middle of it. The offer is still in the list.
        Assert.Contains(Waiting(), waiting => waiting.UserOfferId == offer.UserOfferId);

        Assert.Equal(["10", "11"], Finish(offer).Select(static goods => goods.Id));
        Assert.Equal(["10", "11"], player.Records.OfType<UserItemStruct>().Select(static item => item.ItemId));
        // A second finish gets a normal reply with an empty present, whereas a second play, tested
        // below, is refused.
        Assert.Empty(Finish(offer));
        Assert.DoesNotContain(Waiting(), waiting => waiting.UserOfferId == offer.UserOfferId);
        player.Refused("offer/play", new OfferPlayStruct(offer.UserOfferId, "7", "1"));
    }

    [Fact]
    public void Every_pair_of_an_offers_idols_has_a_story()
    {
        var master = server.Running.Master;
        // The order of the idols is part of the story's name. An offer for the idols 1, 2 and 7
        // therefore needs six stories, among them both 1-7 and 7-1.
        Assert.All(from offer in master.Of<Offer>() from first in offer.Idols from second in offer.Idols where first != second
            select $"{offer.Story}-{first}-{second}",
            script => Assert.NotNull(master.StoryOf(script)));
    }

    [Fact]
    public void Both_idols_speak_in_every_story_of_an_offer()
    {
        var master = server.Running.Master;
        foreach (var offer in master.Of<Offer>())
            foreach (var first in offer.Idols)
                foreach (var second in offer.Idols.Where(other => other != first))
                {
                    var story = master.StoryOf($"{offer.Story}-{first}-{second}");
                    Assert.NotNull(story);
                    // Cell 0 of a command is its name, and in a Talk command cell 9 is the id of
                    // the idol who speaks. Commands without speech don't count towards the eight
                    // lines.
                    var plates = story.Commands.Where(static command => command[0] == "Talk").Select(static command => command[9]).ToList();
                    Assert.True(plates.Contains(first) && plates.Contains(second) && plates.Count >= 8,
                        $"The story of offer {offer.OfferId} has too few lines for the idols {first} and {second}.");
                }
    }

    private List<OfferStruct> Waiting() => player.Call<OfferList>("offer/collect").ListData;

    private List<PresentGoodsStruct> Finish(OfferStruct offer) =>
        player.Call("offer/finish", new OfferPlayFinishStruct(offer.UserOfferId)).Present.PresentGoodsList.ListData;
}
