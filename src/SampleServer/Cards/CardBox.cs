namespace Tivane.SampleServer;

/// <summary>The cards that a player owns.</summary>
internal sealed class CardBox : IBegins
{
    public const string FirstId = "1";

    public int LastId;
    public List<OwnedCard> Cards = [];

    /// <summary>Those in the waiting room.</summary>
    public List<OwnedCard> Waiting = [];

    public OwnedCard Find(string id) => Cards.Concat(Waiting).First(card => card.Id == id);

    public void Begin(Master master, long now)
    {
        foreach (var card in master.Of<Card>())
            if (card.IsFirst) Add(card.CardId);
    }

    /// <summary>One that finds no place among the others goes to the waiting room.</summary>
    public OwnedCard Add(string cardId)
    {
        var card = new OwnedCard { Id = $"{++LastId}", CardId = cardId };
        (Cards.Count < ConstList.CARD_LIST_MAX_QUANTITY ? Cards : Waiting).Add(card);
        return card;
    }
}

internal sealed class OwnedCard
{
    public string Id = "";

    /// <summary>Its first form.</summary>
    public string CardId = "";
    public int Level = 1;
    public int SkillLevel = 1;
    public bool IsEnhanced;

    /// <summary>An enhanced card can still be shown as it was.</summary>
    public bool ShowsFirstForm;
    public bool IsLocked;

    public Card Kind(Master master) => master.Of<Card>()[CardId];

    public string ShownCardId(Master master) => IsEnhanced && !ShowsFirstForm ? Kind(master).EnhancedCardId : CardId;
}
