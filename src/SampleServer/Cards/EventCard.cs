namespace Tivane.SampleServer;

/// <summary>A row of the table of cards that earn more event points. The bonus, <see cref="Magnification"/>, is in hundredths of a percent.</summary>
internal sealed class EventCard
{
    public string CardId = "";
    public string EventId = "";
    public int Magnification;

    public static EventBonusList BonusesOf(string cardId, Master master) => new()
    {
        ListData = master.Of<EventCard>().Find(cardId) is { } row ? [new() { EventId = row.EventId, Magnification = row.Magnification }] : [],
    };
}
