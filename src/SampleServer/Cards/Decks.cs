namespace Tivane.SampleServer;

/// <summary>The units of cards with which the player can start a live.</summary>
internal sealed class Decks : IHasInitialState, IRevisable
{
    private const int Count = 5;
    private const int Slots = 6;

    /// <summary>Number of the main unit, which other players see in the player's profile.</summary>
    public int Main = 1;
    public List<Deck> All = [];

    public void Begin(Player player, Master master, long now)
    {
        // A new player's cards have the ids from 1 on, and the first of them are meant for the first unit.
        var cards = Enumerable.Range(1, master.Of<Card>().Count(card => card.IsFirst)).Select(id => $"{id}").ToArray();
        All.Add(new() { Index = 1, Cards = [.. cards.Take(Slots)] });
        Complete();
    }

    /// <summary>Empties the slots of cards that the player no longer has. The first unit always keeps at least one card.</summary>
    public void Revise(Player player, Master master, long now)
    {
        Complete();
        var cards = player.Of<CardBox>().Cards.ConvertAll(static card => card.Id);
        var known = cards.ToHashSet();
        foreach (var deck in All)
        {
            deck.Cards = deck.Cards.ConvertAll(card => known.Contains(card) ? card : Deck.EmptySlot);
            if (deck.Index == 1 && deck.IsEmpty) deck.Cards[0] = cards[0];
            deck.FindLeader();
        }
    }

    /// <summary>Adds missing units and slots, so that there are always <see cref="Count"/> units with <see cref="Slots"/> slots each.</summary>
    private void Complete()
    {
        All = [.. Enumerable.Range(1, Count).Select(index => All.Find(deck => deck.Index == index) ?? new() { Index = index })];
        foreach (var deck in All) deck.Cards = [.. deck.Cards.Concat(Enumerable.Repeat(Deck.EmptySlot, Slots)).Take(Slots)];
        if (Main is < 1 or > Count) Main = 1;
    }
}

internal sealed class Deck
{
    /// <summary>Used for an empty slot in place of a card's id.</summary>
    public const string EmptySlot = "0";

    /// <summary>The unit's number, counted from 1.</summary>
    public int Index;

    /// <summary>The name that the player has given to the unit. If it is empty, a name with the unit's number is shown.</summary>
    public string Name = "";

    /// <summary>Number of the leader's slot, counted from 1.</summary>
    public int LeaderSlot = 1;

    /// <summary>The id of the player's card in each slot. "0" if the slot is empty.</summary>
    public List<string> Cards = [];

    public bool IsEmpty => Cards.TrueForAll(static card => card == EmptySlot);

    /// <summary>If the leader's slot is empty, makes the first card in the unit the leader.</summary>
    public void FindLeader()
    {
        LeaderSlot = Math.Clamp(LeaderSlot, 1, Cards.Count);
        if (!IsEmpty && Cards[LeaderSlot - 1] == EmptySlot) LeaderSlot = Cards.FindIndex(static card => card != EmptySlot) + 1;
    }
}

internal sealed class DeckCalls : Area
{
    private const int LongestName = 12;

    [Path("deck/collect"), Path("tutorial/collectdeck"), CachedByClient]
    public UserDeckList Collect() => new() { ListData = Of<Decks>().All.ConvertAll(Show) };

    /// <summary>Puts a card into a slot of a unit. If the card is already in another slot of this unit, the two cards change places.</summary>
    [Path("deck/edit")]
    public UserDeckEditStruct Edit(UserDeckEditStruct request)
    {
        var (deck, slot, card) = (Find(request.DeckIndex), request.SlotIndex - 1, request.UserCardId);
        if (slot < 0 || slot >= deck.Cards.Count) throw new Refusal(Refusal.Unknown, $"A unit has no slot {request.SlotIndex}.");
        if (card != Deck.EmptySlot)
        {
            if (!Of<CardBox>().Cards.Exists(owned => owned.Id == card))
                throw new Refusal(Refusal.Unknown, $"The player has no card '{card}' that can join.");
            if (deck.Cards.IndexOf(card) is >= 0 and var old) deck.Cards[old] = deck.Cards[slot];
        }
        deck.Cards[slot] = card;
        if (deck.IsEmpty) throw new Refusal(Refusal.Unknown, "A unit must keep at least one card.");
        deck.FindLeader();
        return request;
    }

    [Path("deck/setname")]
    public DeckNameChangeStruct SetName(DeckNameChangeStruct request)
    {
        if (request.DeckName.Length is 0 or > LongestName) throw new Refusal(Refusal.Unknown, $"A name has from 1 to {LongestName} letters.");
        Find(request.DeckIndex).Name = request.DeckName.Trim();
        return request;
    }

    /// <summary>Sets the player's main unit. It is also the one that is selected first for the next live.</summary>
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
        if (deck.Cards.ElementAtOrDefault(request.SlotIndex - 1) is null or Deck.EmptySlot)
            throw new Refusal(Refusal.Unknown, "The leader's slot has no card.");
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
