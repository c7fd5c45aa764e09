namespace Tivane.SampleServer;

/// <summary>Fills a unit automatically with the player's best cards.</summary>
internal sealed class Recommendations : Area
{
    [Path("deck/deckeditrecommend")]
    public DeckEditRecommendStruct Fill(DeckEditRecommendStruct request)
    {
        Fill(With<DeckCalls>().Find(request.DeckIndex), request.DeckEditRecommendType, AttributeType.None);
        return request;
    }

    /// <summary>
    /// Fills a unit for the selected song. The client waits for the unit and its strength, so both are added to the reply. Otherwise the unit would
    /// only be sent if it has changed.
    /// </summary>
    [Path("deck/deckselectrecommend")]
    public DeckSelectRecommendStruct FillForSong(DeckSelectRecommendStruct request)
    {
        var deck = With<DeckCalls>().Find(request.DeckIndex);
        Fill(deck, request.DeckEditRecommendType, request.MusicAttribute);
        Call.Add(With<DeckCalls>().Show(deck));
        Call.Add(With<DeckSelection>().Show(deck, request.MusicAttribute));
        return request;
    }

    /// <summary>
    /// Fills the unit with the player's best cards, the best one as the leader. An idol appears twice only if the player has cards of too few idols.
    /// </summary>
    private void Fill(Deck deck, DeckEditRecommendType type, AttributeType attribute)
    {
        var ranked = Of<CardBox>().Cards
            .Select(card => (card.Id, Trained: card.Trained(Master)))
            .OrderByDescending(card => ValueOf(card.Trained, type, attribute))
            .ThenByDescending(card => DeckSelection.StrengthOf(card.Trained, attribute))
            .ToArray();
        (string Id, TrainedCard)[] best = [.. ranked.DistinctBy(static card => card.Trained.CharacterId).Union(ranked)];
        for (var slot = 0; slot < deck.Cards.Count; slot++) deck.Cards[slot] = slot < best.Length ? best[slot].Id : Deck.EmptySlot;
        deck.LeaderSlot = 1;
    }

    private int ValueOf(TrainedCard card, DeckEditRecommendType type, AttributeType attribute) => type switch
    {
        DeckEditRecommendType.Rock => card.Rock,
        DeckEditRecommendType.Pops => card.Pops,
        DeckEditRecommendType.Ballade => card.Ballade,
        DeckEditRecommendType.Event => With<Events>().BonusesOf(card.Kind.CardId).ListData.Sum(static bonus => bonus.Magnification),
        _ => DeckSelection.StrengthOf(card, attribute),
    };
}
