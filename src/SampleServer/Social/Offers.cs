namespace Tivane.SampleServer;

/// <summary>A row of the jobs that idols are asked for. Its title is found by its id.</summary>
internal sealed class Offer
{
    public string OfferId = "";
    public OfferType Type;

    /// <summary>Who may take it; two go.</summary>
    public List<string> Idols = [];

    /// <summary>What they live through there: the id of a written story that has a script for each pair.</summary>
    public string Story = "";

    /// <summary>What it pays.</summary>
    public List<Gift> Goods = [];
}

/// <summary>The offers that wait for a player. They come one after the other, in the order of the table.</summary>
internal sealed class OfferBoard : IBegins, IAges
{
    public const int Capacity = 10;

    private const int AtFirst = 3;
    private const int SecondsBetween = 2 * 60 * 60;

    public int LastId;
    public long NextAt;
    public List<WaitingOffer> Waiting = [];

    public void Begin(Player player, Master master, long now)
    {
        for (var i = 0; i < AtFirst; i++) Add(master);
        NextAt = now + SecondsBetween;
    }

    public void Revise(Player player, Master master, long now)
    {
        Waiting.RemoveAll(offer => master.Of<Offer>().Find(offer.OfferId) is null);
        NextAt = Math.Min(NextAt, now + SecondsBetween);
        foreach (var offer in Waiting) offer.ToldAt = Math.Min(offer.ToldAt, now);
    }

    /// <summary>Brings what has come meanwhile. On a full board the time stands still.</summary>
    public void Refresh(Master master, long now)
    {
        for (; NextAt <= now && Waiting.Count < Capacity; NextAt += SecondsBetween) Add(master);
        if (Waiting.Count == Capacity) NextAt = now + SecondsBetween;
    }

    private void Add(Master master)
    {
        var kinds = master.Of<Offer>();
        Waiting.Add(new() { OfferId = kinds[LastId % kinds.Count].OfferId, Id = $"{++LastId}" });
    }
}

internal sealed class WaitingOffer
{
    public string Id = "";
    public string OfferId = "";

    /// <summary>When the client first heard of it.</summary>
    public long ToldAt;

    /// <summary>Two idols have gone there. It stays until the player has seen what came of it.</summary>
    public bool IsPlayed;
}

internal sealed class Offers : Area
{
    /// <summary>The client asks once by itself, to plan its notification: that alone must not take the new marks away.</summary>
    private const int SecondsNew = 10 * 60;

    [Path("offer/collect")]
    public OfferList Collect()
    {
        var board = Of<OfferBoard>();
        board.Refresh(Master, Now);
        foreach (var offer in board.Waiting.Where(offer => offer.ToldAt == 0)) offer.ToldAt = Now;
        var list = new OfferList { ListData = board.Waiting.ConvertAll(Show) };
        if (board.Waiting.Count < OfferBoard.Capacity)
            list.Add(new OfferStruct { UserOfferId = "0", WaitingTime = (int)(board.NextAt - Now) });
        return list;
    }

    /// <exception cref="Refusal">Two idols can't go there.</exception>
    [Path("offer/play")]
    public OfferPlayStruct Play(OfferPlayStruct request)
    {
        var offer = Of<OfferBoard>().Waiting.Find(offer => offer.Id == request.UserOfferId) ?? throw new Refusal(Refusal.Unknown, $"No offer '{request.UserOfferId}' waits.");
        var kind = Master.Of<Offer>()[offer.OfferId];
        if (request.CharacterId1 == request.CharacterId2 || !kind.Idols.Contains(request.CharacterId1) || !kind.Idols.Contains(request.CharacterId2))
            throw new Refusal(Refusal.Unknown, $"'{request.CharacterId1}' and '{request.CharacterId2}' can't take this offer. It is for two of {string.Join(", ", kind.Idols)}.");
        offer.IsPlayed = true;
        request.Title = Master.TextOf(TitleOf(kind));
        request.CommandList = With<Scripts>().Read($"{kind.Story}-{request.CharacterId1}-{request.CharacterId2}");
        return request;
    }

    /// <summary>Pays once. Who asks again, because the answer was lost, gets nothing more.</summary>
    [Path("offer/finish")]
    public OfferPlayFinishStruct Finish(OfferPlayFinishStruct request)
    {
        var board = Of<OfferBoard>();
        // What has come meanwhile was kept out by this one.
        board.Refresh(Master, Now);
        if (board.Waiting.Find(offer => offer.Id == request.UserOfferId) is not { } offer) return request;
        if (!offer.IsPlayed) throw new Refusal(Refusal.Unknown, $"Nobody has been to the offer '{offer.Id}' yet.");
        board.Waiting.Remove(offer);
        var kind = Master.Of<Offer>()[offer.OfferId];
        kind.Goods.GiveTo(Call.Player, Master);
        With<Deeds>().Count(Deed.Offer);
        request.Present = new() { Name = TitleOf(kind), PresentGoodsList = kind.Goods.Show(Master) };
        return request;
    }

    [Notice(MenuType.Offer)]
    public int CountWaiting()
    {
        var board = Of<OfferBoard>();
        board.Refresh(Master, Now);
        return board.Waiting.Count;
    }

    private OfferStruct Show(WaitingOffer offer)
    {
        var kind = Master.Of<Offer>()[offer.OfferId];
        return new()
        {
            UserOfferId = offer.Id,
            CharacterIdList = kind.Idols,
            Type = kind.Type,
            Title = TitleOf(kind),
            IsNew = Now - offer.ToldAt < SecondsNew,
        };
    }

    private static string TitleOf(Offer kind) => "OfferTitle" + kind.OfferId;
}
