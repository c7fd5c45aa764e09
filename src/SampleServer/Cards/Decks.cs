namespace Tivane.SampleServer;

/// <summary>The units in which a player sends his cards on stage.</summary>
internal sealed class Decks : IBegins
{
    private const int Count = 5;
    private const int Slots = 6;

    public int Main = 1;
    public List<Deck> All = [];

    public void Begin(Master master, long now)
    {
        // Cards are numbered from 1; those of the first deck are the first ones that a new player has.
        var cards = Enumerable.Range(1, master.Of<Card>().Count(card => card.IsFirst)).Select(id => $"{id}").ToArray();
        All.Add(new() { Index = 1, Cards = [.. cards.Take(Slots)] });
        for (var index = 2; index <= Count; index++) All.Add(new() { Index = index, Cards = [.. Enumerable.Repeat("0", Slots)] });
    }
}

internal sealed class Deck
{
    public int Index;

    /// <summary>Empty for one that still has its number for a name.</summary>
    public string Name = "";
    public int LeaderSlot = 1;

    /// <summary>The card in each slot, "0" where there is none.</summary>
    public List<string> Cards = [];
}

internal sealed class DeckCalls : Area
{
    [Path("deck/collect"), Path("tutorial/collectdeck"), Kept]
    public UserDeckList Collect() => new() { ListData = Of<Decks>().All.ConvertAll(Show) };

    private static UserDeckStruct Show(Deck deck) => new()
    {
        DeckIndex = deck.Index,
        DeckName = deck.Name.Length > 0 ? deck.Name : $"Unit {deck.Index}",
        LearderSlotIndex = deck.LeaderSlot,
        UserDeckSlotList = new()
        {
            ListData = [.. deck.Cards.Select((card, i) => new UserDeckSlotStruct { SlotIndex = i + 1, UserCardId = card })],
        },
    };
}
