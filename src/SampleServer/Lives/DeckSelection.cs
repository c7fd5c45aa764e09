namespace Tivane.SampleServer;

/// <summary>Computes how strong each of the player's units would be in the live that is about to begin.</summary>
internal sealed class DeckSelection : Area
{
    [Path("deck/collectdeckselectdeck"), Path("tutorial/collectdeckfromdeckselect")]
    public DeckSelectDisplayStruct Collect(DeckSelectDisplayStruct request)
    {
        var offered = Of<OfferedHelp>();
        if (request.SupporterPlayerId.Length > 0
            && (request.SupporterListVersion != $"{offered.Version}" || !offered.Players.Contains(request.SupporterPlayerId)))
            throw new Refusal(Refusal.Unknown, "This player has not offered any help.");
        var live = Of<StartedLive>();
        // The player is selecting a unit for the next live, so no result of the last one is expected any more.
        (live.IsOpen, live.SupporterId) = (false, request.SupporterPlayerId);
        return new()
        {
            SupporterListVersion = request.SupporterListVersion,
            SupporterPlayerId = request.SupporterPlayerId,
            IsFriend = request.IsFriend,
            Attribute = request.Attribute,
            IsAuto = live.IsAuto,
            LiveBoost = live.Boost,
            DeckIndex = live.DeckIndex,
            UserDeckList = new() { ListData = Of<Decks>().All.ConvertAll(deck => Show(deck, request.Attribute)) },
        };
    }

    /// <summary>
    /// Returns the unit's strengths and, in <c>UpParameter</c>, what the song's attribute and the supporter add to them. Their sum is the strength at
    /// the start of the live.
    /// </summary>
    public DeckSelectUserDeckStruct Show(Deck deck, AttributeType attribute)
    {
        TrainedCard[] cards = [.. deck.Cards.Where(static id => id != Deck.EmptySlot).Select(id => Of<CardBox>().Find(id).Trained(Master))];
        var lent = With<Supporters>().CardOf(Of<StartedLive>().SupporterId);
        TrainedCard[] all = lent is not null && cards.Length > 0 ? [.. cards, lent] : cards;
        return new()
        {
            DeckIndex = deck.Index,
            Rock = cards.Sum(static card => card.Rock),
            Pops = cards.Sum(static card => card.Pops),
            Ballade = cards.Sum(static card => card.Ballade),
            UpParameter = all.Sum(card => StrengthOf(card, attribute)) - cards.Sum(static card => StrengthOf(card, AttributeType.None)),
            TotalEventBonus = all.Sum(card => With<Events>().BonusesOf(card.Kind.CardId).ListData.Sum(static bonus => bonus.Magnification)),
        };
    }

    /// <summary>Returns the sum of the card's strengths, as a live computes it: a card with the song's attribute gets a bonus.</summary>
    public static int StrengthOf(TrainedCard card, AttributeType attribute)
    {
        var sum = card.Rock + card.Pops + card.Ballade;
        return card.Attribute == attribute ? (int)(sum * LiveGameScore.MatchBonus) : sum;
    }
}
