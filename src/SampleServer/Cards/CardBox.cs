namespace Tivane.SampleServer;

/// <summary>The cards that a player owns.</summary>
internal sealed class CardBox : IHasInitialState, IRevisable, IEssential
{
    /// <summary>Id of a player's first card. It is their favourite until they choose another one.</summary>
    public const string FirstId = "1";

    /// <summary>How many copies of each card of the lowest rarity a new player gets.</summary>
    private const int PlainCopies = 3;

    public int LastId;
    public List<OwnedCard> Cards = [];

    /// <summary>The cards in the waiting room, which takes those that don't fit into the list <see cref="Cards"/>.</summary>
    public List<OwnedCard> Waiting = [];

    /// <summary>The cards that are missing in the table of cards. They are hidden until it contains them again.</summary>
    public List<OwnedCard> Unknown = [];

    /// <summary>Ids of the stories that were unlocked on training boards. They remain unlocked even if the player no longer has the card.</summary>
    public HashSet<string> FoundStories = [];

    /// <summary>Ids of all forms of cards that the player has ever owned, including cards that are gone.</summary>
    public HashSet<string> Forms = [];

    public OwnedCard Find(string id) => Cards.Concat(Waiting).First(card => card.Id == id);

    public bool Has(string cardId) => Cards.Concat(Waiting).Any(card => card.CardId == cardId);

    /// <summary>Returns the favourite card or, if it is missing in the table of cards, the player's first card.</summary>
    public OwnedCard Favourite(Profile profile) =>
        Cards.Concat(Waiting).FirstOrDefault(card => card.Id == profile.FavouriteCard) ?? Cards[0];

    /// <summary>
    /// Gives a new player their cards: first those with <see cref="Card.IsFirst"/>, because <see cref="Decks"/> makes the first unit of the cards
    /// with the lowest ids, then copies of all common ones for training.
    /// </summary>
    public void Begin(Player player, Master master, long now)
    {
        foreach (var card in master.Of<Card>())
            if (card.IsFirst) Add(card.CardId, master);
        foreach (var card in master.Of<Card>())
            for (var i = 0; i < PlainCopies && card.Rarity == RarityType.N; i++) Add(card.CardId, master);
    }

    public void Revise(Player player, Master master, long now)
    {
        var known = Unknown.FindAll(IsKnown);
        Unknown.RemoveAll(IsKnown);
        foreach (var card in known) Place(card);
        foreach (var cards in (List<OwnedCard>[])[Cards, Waiting])
        {
            var gone = cards.FindAll(card => !IsKnown(card));
            foreach (var card in gone) Console.Error.WriteLine($"Card.txt has no '{card.CardId}' any more. A player's card is hidden until it is back.");
            Unknown.AddRange(gone);
            cards.RemoveAll(gone.Contains);
        }
        List<OwnedCard> all = [.. Cards, .. Waiting, .. Unknown];
        LastId = Math.Max(LastId, all.Max(static card => int.TryParse(card.Id, out var id) ? id : 0));
        // Each card needs an id of its own, because units and the favourite refer to cards by their ids.
        foreach (var twin in all.Except(all.DistinctBy(static card => card.Id)).ToArray()) twin.Id = $"{++LastId}";
        // A player without any card couldn't play, so they get the cards of a new player.
        if (Cards.Count == 0) Begin(player, master, now);

        bool IsKnown(OwnedCard card) => master.Of<Card>().Find(card.CardId) is not null;
    }

    /// <summary>Adds a new card of this kind. If the player's card list is full, the card is put into the waiting room.</summary>
    public OwnedCard Add(string cardId, Master master)
    {
        // A story that was unlocked with one copy of a card stays unlocked, so its square is open on new copies too.
        var openSquares = master.BoardOf(cardId).Squares.Where(square => FoundStories.Contains(square.ScenarioId));
        var card = new OwnedCard { Id = $"{++LastId}", CardId = cardId, Squares = [.. openSquares.Select(static square => square.Id)] };
        Forms.Add(cardId);
        Place(card);
        return card;
    }

    private void Place(OwnedCard card) => (Cards.Count < ConstList.CARD_LIST_MAX_QUANTITY ? Cards : Waiting).Add(card);
}

internal sealed class OwnedCard
{
    public string Id = "";

    /// <summary>Id of the card's first form, even if the card has been enhanced.</summary>
    public string CardId = "";

    /// <summary>
    /// Ids of the open squares on the card's training board. <see cref="Trained"/> returns the level and the strengths that result from them.
    /// </summary>
    public HashSet<string> Squares = [];

    /// <summary>Whether an enhanced card is shown in its first form.</summary>
    public bool ShowsFirstForm;
    public bool IsLocked;

    public TrainedCard Trained(Master master) => new(this, master);
}
