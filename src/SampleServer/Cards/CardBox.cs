namespace Tivane.SampleServer;

/// <summary>The cards that a player owns.</summary>
internal sealed class CardBox : IBegins, IAges, IEssential
{
    public const string FirstId = "1";

    private const int PlainCopies = 3;

    public int LastId;
    public List<OwnedCard> Cards = [];

    /// <summary>Those in the waiting room.</summary>
    public List<OwnedCard> Waiting = [];

    /// <summary>Those that no table knows: nobody can see or use them until one does again.</summary>
    public List<OwnedCard> Unknown = [];

    /// <summary>Those that waited on a training board. They stay open whatever becomes of the card.</summary>
    public HashSet<string> FoundStories = [];

    /// <summary>The id of each form in which he has ever had a card, also when he has parted with it since.</summary>
    public HashSet<string> Forms = [];

    public OwnedCard Find(string id) => Cards.Concat(Waiting).First(card => card.Id == id);

    public bool Has(string cardId) => Cards.Concat(Waiting).Any(card => card.CardId == cardId);

    /// <summary>While the favourite is unknown, the first card stands in for her.</summary>
    public OwnedCard Favourite(Profile profile) =>
        Cards.Concat(Waiting).FirstOrDefault(card => card.Id == profile.FavouriteCard) ?? Cards[0];

    /// <summary>The first deck is made of those that come first; the plainest cards are there to train with.</summary>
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
            foreach (var card in gone) Console.Error.WriteLine($"Card.txt has no '{card.CardId}' any more. A player's card is kept until it has.");
            Unknown.AddRange(gone);
            cards.RemoveAll(gone.Contains);
        }
        List<OwnedCard> all = [.. Cards, .. Waiting, .. Unknown];
        LastId = Math.Max(LastId, all.Max(static card => int.TryParse(card.Id, out var id) ? id : 0));
        foreach (var twin in all.Except(all.DistinctBy(static card => card.Id)).ToArray()) twin.Id = $"{++LastId}";
        // Nobody can play without cards.
        if (Cards.Count == 0) Begin(player, master, now);

        bool IsKnown(OwnedCard card) => master.Of<Card>().Find(card.CardId) is not null;
    }

    /// <summary>One that finds no place among the others goes to the waiting room.</summary>
    public OwnedCard Add(string cardId, Master master)
    {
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

    /// <summary>Its first form.</summary>
    public string CardId = "";

    /// <summary>Those of its training board that are open. What has become of it by them tells <see cref="Trained"/>.</summary>
    public HashSet<string> Squares = [];

    /// <summary>An enhanced card can still be shown as it was.</summary>
    public bool ShowsFirstForm;
    public bool IsLocked;

    public TrainedCard Trained(Master master) => new(this, master);
}
