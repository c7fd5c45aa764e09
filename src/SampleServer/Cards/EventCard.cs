namespace Tivane.SampleServer;

/// <summary>A row of the table of cards that earn more event points. The bonus, <see cref="Magnification"/>, is in hundredths of a percent.</summary>
internal sealed class EventCard
{
    public string CardId = "";

    /// <summary>Ids of the events in which the card has its bonus.</summary>
    public List<string> EventIds = [];
    public int Magnification;
}
