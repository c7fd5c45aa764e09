namespace Tivane.SampleServer;

/// <summary>The units in which a player sends his cards on stage.</summary>
internal sealed class Decks : IBegins, IAges
{
    private const int Count = 5;
    private const int Slots = 6;

    public int Main = 1;
    public List<Deck> All = [];

    public void Begin(Player player, Master master, long now)
    {
        // Cards are numbered from 1; those of the first deck are the first ones that a new player has.
        var cards = Enumerable.Range(1, master.Of<Card>().Count(card => card.IsFirst)).Select(id => $"{id}").ToArray();
        All.Add(new() { Index = 1, Cards = [.. cards.Take(Slots)] });
        Complete();
    }

    /// <summary>A card that is gone leaves its place empty. Somebody always stands in the first deck.</summary>
    public void Revise(Player player, Master master, long now)
    {
        Complete();
        var cards = player.Of<CardBox>().Cards.ConvertAll(static card => card.Id);
        var known = cards.ToHashSet();
        foreach (var deck in All)
        {
            deck.Cards = deck.Cards.ConvertAll(card => known.Contains(card) ? card : Deck.Nobody);
            if (deck.Index == 1 && deck.IsEmpty) deck.Cards[0] = cards[0];
            deck.FindLeader();
        }
    }

    /// <summary>There are always as many decks, with as many places.</summary>
    private void Complete()
    {
        All = [.. Enumerable.Range(1, Count).Select(index => All.Find(deck => deck.Index == index) ?? new() { Index = index })];
        foreach (var deck in All) deck.Cards = [.. deck.Cards.Concat(Enumerable.Repeat(Deck.Nobody, Slots)).Take(Slots)];
        if (Main is < 1 or > Count) Main = 1;
    }
}

internal sealed class Deck
{
    /// <summary>What an empty slot has in place of a card's id.</summary>
    public const string Nobody = "0";

    public int Index;

    /// <summary>Empty for one that still has its number for a name.</summary>
    public string Name = "";
    public int LeaderSlot = 1;

    /// <summary>The card in each slot, "0" where there is none.</summary>
    public List<string> Cards = [];

    public bool IsEmpty => Cards.TrueForAll(static card => card == Nobody);

    /// <summary>Somebody always leads, unless nobody is there: while the leader's slot is empty, the first who is.</summary>
    public void FindLeader()
    {
        LeaderSlot = Math.Clamp(LeaderSlot, 1, Cards.Count);
        if (!IsEmpty && Cards[LeaderSlot - 1] == Nobody) LeaderSlot = Cards.FindIndex(static card => card != Nobody) + 1;
    }
}

internal sealed class DeckCalls : Area
{
    private const int LongestName = 12;

    [Path("deck/collect"), Path("tutorial/collectdeck"), Kept]
    public UserDeckList Collect() => new() { ListData = Of<Decks>().All.ConvertAll(Show) };

    /// <summary>A card that stands in this deck already changes places with the one that it comes for.</summary>
    [Path("deck/edit")]
    public UserDeckEditStruct Edit(UserDeckEditStruct request)
    {
        var (deck, slot, card) = (Find(request.DeckIndex), request.SlotIndex - 1, request.UserCardId);
        if (slot < 0 || slot >= deck.Cards.Count) throw new Refusal(Refusal.Unknown, $"A unit has no place {request.SlotIndex}.");
        if (card != Deck.Nobody)
        {
            if (!Of<CardBox>().Cards.Exists(owned => owned.Id == card))
                throw new Refusal(Refusal.Unknown, $"The player has no card '{card}' that can join.");
            if (deck.Cards.IndexOf(card) is >= 0 and var old) deck.Cards[old] = deck.Cards[slot];
        }
        deck.Cards[slot] = card;
        if (deck.IsEmpty) throw new Refusal(Refusal.Unknown, "The last one stays.");
        deck.FindLeader();
        return request;
    }

    [Path("deck/setname")]
    public DeckNameChangeStruct SetName(DeckNameChangeStruct request)
    {
        if (request.DeckName.Length is 0 or > LongestName) throw new Refusal(Refusal.Unknown, $"A name has from 1 to {LongestName} letters.");
        Find(request.DeckIndex).Name = request.DeckName;
        return request;
    }

    /// <summary>Whoever goes to a live next is offered it first.</summary>
    [Path("deck/maindeckchange")]
    public MainDeckChangeStruct ChangeMain(MainDeckChangeStruct request)
    {
        Of<Decks>().Main = Of<StartedLive>().DeckIndex = Find(request.DeckIndex).Index;
        return request;
    }

    [Path("deck/leaderchange")]
    public LeaderChangeStruct ChangeLeader(LeaderChangeStruct request)
    {
        var deck = Find(request.DeckIndex);
        if (deck.Cards.ElementAtOrDefault(request.SlotIndex - 1) is null or Deck.Nobody)
            throw new Refusal(Refusal.Unknown, "Nobody is there to lead.");
        deck.LeaderSlot = request.SlotIndex;
        return request;
    }

    public Deck Find(int index) =>
        Of<Decks>().All.Find(deck => deck.Index == index) ?? throw new Refusal(Refusal.Unknown, "There is no such unit.");

    public UserDeckStruct Show(Deck deck) => new()
    {
        DeckIndex = deck.Index,
        DeckName = deck.Name.Length > 0 ? deck.Name : Master.TextOf("IdolMenuDeckEdit031", deck.Index),
        LearderSlotIndex = deck.LeaderSlot,
        UserDeckSlotList = new()
        {
            ListData = [.. deck.Cards.Select((card, i) => new UserDeckSlotStruct { SlotIndex = i + 1, UserCardId = card })],
        },
    };
}
