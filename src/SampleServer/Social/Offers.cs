using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>A row of the table of offers, which are jobs for two idols. The id of an offer's title contains the offer's id.</summary>
internal sealed class Offer : INeedsTexts
{
    public string OfferId = "";
    public OfferType Type;

    /// <summary>Ids of the idols who can take the offer. The player selects two of them.</summary>
    public List<string> Idols = [];

    /// <summary>Id of the story that plays while two idols are on this offer. It has a script for each pair.</summary>
    public string Story = "";

    /// <summary>What the player gets for the offer.</summary>
    public List<Gift> Goods = [];

    IEnumerable<string> INeedsTexts.TextIds => ["OfferTitle" + OfferId];
}

/// <summary>The offers from which the player can choose. New ones arrive one after the other, in the order of their table.</summary>
internal sealed class OfferBoard : IHasInitialState, IRevisable
{
    public const int Capacity = 10;

    private const int AtFirst = 3;
    private const int SecondsBetween = 2 * 60 * 60;

    public int LastId;

    /// <summary>
    /// When the waiting time for the next offer began. <see cref="StartTimes"/> is a list because the device's clock may be set back.
    /// </summary>
    public StartTimes Since = [];
    public List<WaitingOffer> Waiting = [];

    /// <summary>The number of the newest offer that the player has seen, stored under the day on which they looked at the offers.</summary>
    public PeriodValues<int> Seen = [];

    /// <summary>Puts the first offers on the board. Called when the player's board is created.</summary>
    public void Begin(Player player, Master master, long now)
    {
        for (var i = 0; i < AtFirst; i++) Waiting.Add(Next(master, ++LastId));
        Since.Start(now);
    }

    /// <summary>
    /// Called before the board is used in a request: removes offers that are missing in the table by now, and restarts the waiting time if the clock
    /// was set back.
    /// </summary>
    public void Revise(Player player, Master master, long now)
    {
        Waiting.RemoveAll(offer => master.Of<Offer>().Find(offer.OfferId) is null);
        Since.StartIfClockIsBehind(now);
    }

    /// <summary>
    /// Returns the offers that have arrived by now, and when the next one arrives. While the board is full, the waiting time for the next one doesn't
    /// begin.
    /// </summary>
    public (List<WaitingOffer> Waiting, long NextAt) ArrivedBy(Master master, long now)
    {
        var (waiting, nextAt) = (Waiting.ToList(), Since.Last(now) + SecondsBetween);
        for (var id = LastId; nextAt <= now && waiting.Count < Capacity; nextAt += SecondsBetween) waiting.Add(Next(master, ++id));
        return (waiting, waiting.Count < Capacity ? nextAt : now + SecondsBetween);
    }

    /// <summary>
    /// Saves the offers that have arrived by now. Must be called before the player takes an offer off the board, because the waiting time for the
    /// next one then begins. Requests that only read compute the arrivals without saving them.
    /// </summary>
    public void SaveArrivals(Master master, long now)
    {
        var (waiting, nextAt) = ArrivedBy(master, now);
        LastId += waiting.Count - Waiting.Count;
        Waiting = waiting;
        Since.Start(nextAt - SecondsBetween);
    }

    private static WaitingOffer Next(Master master, int id) =>
        new() { Id = $"{id}", OfferId = master.Of<Offer>()[(id - 1) % master.Of<Offer>().Count].OfferId };
}

internal sealed class WaitingOffer
{
    public string Id = "";
    public string OfferId = "";

    /// <summary>
    /// Whether the player has already sent two idols to this job. The offer stays on the board until the player has got the reward.
    /// </summary>
    public bool IsPlayed;
}

internal sealed class Offers : Area
{
    [Path("offer/collect")]
    public OfferList Collect()
    {
        var (board, today) = (Of<OfferBoard>(), Calendar.DayOf(Now));
        var (waiting, nextAt) = board.ArrivedBy(Master, Now);
        var seen = board.Seen.LastUpTo(today);
        var list = new OfferList { ListData = waiting.ConvertAll(offer => Show(offer, isNew: NumberOf(offer) > seen)) };
        // The client shows the entry with the id "0" as the next offer, with the time until it arrives.
        if (waiting.Count < OfferBoard.Capacity) list.Add(new OfferStruct { UserOfferId = "0", WaitingTime = (int)(nextAt - Now) });
        // The client's first request after a login only serves to schedule a notification, so the player hasn't seen these offers yet.
        if (Of<Tidings>().HasPlannedOffers && waiting.Count > 0) board.Seen.Set(today, NumberOf(waiting[^1]));
        Of<Tidings>().HasPlannedOffers = true;
        return list;
    }

    /// <exception cref="Refusal">These two idols can't take the offer.</exception>
    [Path("offer/play")]
    public OfferPlayStruct Play(OfferPlayStruct request)
    {
        Of<OfferBoard>().SaveArrivals(Master, Now);
        var offer = Of<OfferBoard>().Waiting.Find(offer => offer.Id == request.UserOfferId)
            ?? throw new Refusal(Refusal.Unknown, $"The player has no offer '{request.UserOfferId}'.");
        var kind = Master.Of<Offer>()[offer.OfferId];
        var (one, other) = (request.CharacterId1, request.CharacterId2);
        if (one == other || !kind.Idols.Contains(one) || !kind.Idols.Contains(other))
            throw new Refusal(Refusal.Unknown, $"'{one}' and '{other}' can't take this offer. It is for two of {string.Join(", ", kind.Idols)}.");
        offer.IsPlayed = true;
        // The client shows this title as it is. In an OfferStruct, the title is a text id.
        request.Title = Master.TextOf(TitleOf(kind));
        request.CommandList = With<Scripts>().Read($"{kind.Story}-{request.CharacterId1}-{request.CharacterId2}");
        return request;
    }

    /// <summary>Gives the reward of an offer. If the reply was lost and the client repeats the request, the reward isn't given again.</summary>
    [Path("offer/finish")]
    public OfferPlayFinishStruct Finish(OfferPlayFinishStruct request)
    {
        var board = Of<OfferBoard>();
        // Must happen before the offer is removed: as long as the board was full, no new offers can have arrived.
        board.SaveArrivals(Master, Now);
        if (board.Waiting.Find(offer => offer.Id == request.UserOfferId) is not { } offer) return request;
        if (!offer.IsPlayed) throw new Refusal(Refusal.Unknown, $"No idols have been sent to the offer '{offer.Id}' yet.");
        board.Waiting.Remove(offer);
        var kind = Master.Of<Offer>()[offer.OfferId];
        kind.Goods.GiveTo(Call.Player, Master);
        With<Deeds>().Count(Deed.Offer);
        request.Present = new() { Name = TitleOf(kind), PresentGoodsList = kind.Goods.Show(Master) };
        return request;
    }

    [Notice(MenuType.Offer)]
    public int CountWaiting() => Of<OfferBoard>().ArrivedBy(Master, Now).Waiting.Count;

    private static int NumberOf(WaitingOffer offer) => int.TryParse(offer.Id, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private OfferStruct Show(WaitingOffer offer, bool isNew)
    {
        var kind = Master.Of<Offer>()[offer.OfferId];
        return new()
        {
            UserOfferId = offer.Id,
            CharacterIdList = kind.Idols,
            Type = kind.Type,
            Title = TitleOf(kind),
            IsNew = isNew,
        };
    }

    private static string TitleOf(Offer kind) => "OfferTitle" + kind.OfferId;
}
