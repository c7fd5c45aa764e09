namespace Tivane.SampleServer;

/// <summary>
/// The result of the player's last draw in a lottery in which they can draw again. They get the cards and pay for them only after deciding to keep
/// them.
/// </summary>
internal sealed class ShownDraw : IRevisable
{
    public string GachaId = "";
    public string DrawId = "";

    /// <summary>Ids of the cards that were drawn last.</summary>
    public List<string> Cards = [];

    /// <summary>Ids of the lotteries in which the player has decided to keep the cards. They are closed for this player.</summary>
    public HashSet<string> DecidedLotteries = [];

    public void Revise(Player player, Master master, long now)
    {
        if (Cards.Exists(card => master.Of<Card>().Find(card) is null)) Cards.Clear();
    }
}

/// <summary>
/// The calls for drawing cards. In the client's records, a lottery is a gacha, and stars are stones. The client only offers draws for which the
/// player has enough money and space. So a request that breaks such a rule is based on old data, and is refused as <see cref="ErrorCode.Outdated"/>.
/// </summary>
internal sealed class Lotteries : Area
{
    [Path("gacha/lineup"), WithMasterData]
    public GachaTopStruct Lineup()
    {
        // Clients get this list after the login and when the player opens the lotteries. It contains no ended ones, so from now on only the medals
        // of the present event count.
        Of<Belongings>().IsAtEndedLottery = false;
        var open = Master.Of<Lottery>()
            .Where(lottery => !IsClosedForPlayer(lottery) && With<Events>().IsOpen(lottery.EventId))
            .Select(lottery => OpenLottery.At(lottery, Now, Master));
        return new() { GachaList = new() { ListData = [.. open.Select(Show)] } };
    }

    /// <summary>Draws cards. Their number and their price are taken from the lottery's table and not from the request.</summary>
    [Path("gacha/draw")]
    public GachaPlayStruct Draw(GachaPlayStruct request)
    {
        var (open, draw) = Find(request);
        if (Of<CardBox>().Cards.Count >= ConstList.CARD_LIST_MAX_QUANTITY)
            throw new Refusal(ErrorCode.Outdated, "There is no room for more cards.");
        // The lottery of an event changes its theme each month, when the event and its medals expire. For an hour, players who still have the old
        // theme open can draw from it, and pay with the medals that they had at the event's end.
        if (open.Lottery.EventId.Length > 0 && open.End <= Calendar.DayOf(Now)) Of<Belongings>().PayWithEndedItems(draw.Cost);
        else if (!open.Lottery.IsRedrawable) draw.Cost.TakeFrom(Call.Player, Master);
        else if (!draw.Cost.IsCoveredBy(Call.Player, Master)) throw new Refusal(ErrorCode.Outdated, "The player could not pay for these cards.");
        var cards = DrawCards(open, draw);
        // Created before the player gets the cards, because it marks those as new that the player doesn't have yet.
        var reply = Show(open, draw, cards);
        if (open.Lottery.IsRedrawable)
        {
            var shown = Of<ShownDraw>();
            shown.GachaId = open.Id;
            shown.DrawId = draw.DrawId;
            shown.Cards = cards.ConvertAll(static card => card.CardId);
        }
        else Give(open, draw, cards);
        return reply;
    }

    /// <summary>Gives the player the cards that were drawn last, and takes their price.</summary>
    [Path("gacha/decide")]
    public GachaPlayStruct Decide(GachaPlayStruct request)
    {
        var ((open, draw), shown) = (Find(request), Of<ShownDraw>());
        if (shown.Cards.Count == 0 || shown.GachaId != open.Id || shown.DrawId != draw.DrawId)
            throw new Refusal(ErrorCode.Outdated, "There are no cards to keep.");
        var cards = shown.Cards.ConvertAll(card => Master.Of<Card>()[card]);
        // Created before the player gets the cards, because it marks those as new that the player doesn't have yet.
        var reply = Show(open, draw, cards);
        draw.Cost.TakeFrom(Call.Player, Master);
        Give(open, draw, cards);
        shown.Cards.Clear();
        shown.DecidedLotteries.Add(open.Lottery.LotteryId);
        return reply;
    }

    /// <summary>Returns the id of an event's lottery. Empty if the event has none.</summary>
    public string OfEvent(string eventId) =>
        Master.Of<Lottery>().FirstOrDefault(lottery => lottery.EventId == eventId) is { } lottery ? OpenLottery.At(lottery, Now, Master).Id : "";

    private bool IsClosedForPlayer(Lottery lottery) => Of<ShownDraw>().DecidedLotteries.Contains(lottery.LotteryId);

    private (OpenLottery, LotteryDraw) Find(GachaPlayStruct request)
    {
        var open = OpenLottery.Find(request.GachaId, Now, Master);
        if (IsClosedForPlayer(open.Lottery)
            || Master.Of<LotteryDraw>().Find($"{request.No}") is not { } draw
            || draw.LotteryId != open.Lottery.LotteryId)
            throw new Refusal(ErrorCode.Outdated, $"The lottery '{request.GachaId}' is closed, or has no draw {request.No}.");
        return (open, draw);
    }

    /// <summary>
    /// Draws the cards, first of all those that a developer has chosen with the command "server draw". If no other card has at least the promised
    /// rarity, the last one gets it.
    /// </summary>
    private List<Card> DrawCards(OpenLottery open, LotteryDraw draw)
    {
        var (odds, cards) = (new LotteryOdds(open, Master), new List<Card>());
        while (cards.Count < draw.Count)
        {
            var mustKeepPromise = cards.Count == draw.Count - 1 && !cards.Exists(card => card.Rarity >= draw.Promise);
            cards.Add(Call.ComingCards.TryDequeue(out var coming)
                ? Master.Of<Card>()[coming]
                : odds.Draw(Call.Random, mustKeepPromise ? draw.Promise : RarityType.N));
        }
        return cards;
    }

    /// <summary>Gives the drawn cards to the player. Cards that don't fit into the player's card list are put into the present box.</summary>
    private void Give(OpenLottery open, LotteryDraw draw, List<Card> cards)
    {
        var words = Master.TextOf("LotteryPresent", Master.TextOf("LotteryName" + open.Theme.ThemeId));
        foreach (var card in cards)
            if (Of<CardBox>().Cards.Count < ConstList.CARD_LIST_MAX_QUANTITY) Of<CardBox>().Add(card.CardId, Master);
            else Of<PresentBox>().Put(new(card.CardId, 1), words, Now);
        draw.Goods.GiveTo(Call.Player, Master);
        With<Deeds>().Count(Deed.Draw, cards.Count);
    }

    private GachaStruct Show(OpenLottery open)
    {
        var draws = Master.Of<LotteryDraw>().Where(draw => draw.LotteryId == open.Lottery.LotteryId).ToList();
        // All draws of a lottery have to cost the same item. Only the quantities differ.
        var price = Master.Of<Item>()[draws[0].Cost.Id];
        return new()
        {
            GachaId = open.Id,
            ImageId = open.Theme.ThemeId,
            Name = "LotteryName" + open.Theme.ThemeId,
            Category = open.Lottery.Category,
            // A birthday lottery has another description on the birthday itself.
            Description = "LotteryDescription" + open.Lottery.LotteryId + (open.IsBirthdayAt(Now) ? "Today" : ""),
            DisplayOrder = open.Lottery.DisplayOrder,
            UseType = UseTypeOf(price),
            ItemId = UseTypeOf(price) == GachaUseType.Item ? price.ItemId : "",
            PlayCountList = new() { ListData = draws.ConvertAll(Show) },
            Probability = new LotteryOdds(open, Master).Show(),
            StartDate = open.StartDate,
            EndDate = open.EndDate,
        };
    }

    private GachaPlayCountStruct Show(LotteryDraw draw) => new()
    {
        PlayCount = draw.Count,
        No = int.Parse(draw.DrawId),
        Quantity = draw.Cost.Quantity,
        BalloonType = draw.Promise > RarityType.N ? GachaBalloonType.FixRarity : GachaBalloonType.None,
        Present = new() { PresentGoodsList = draw.Goods.Show(Master) },
    };

    private GachaPlayStruct Show(OpenLottery open, LotteryDraw draw, List<Card> cards)
    {
        return new(open.Id, draw.Count, int.Parse(draw.DrawId))
        {
            CardList = new() { ListData = [.. cards.Select((card, place) => Show(card, IsNew(card, place)))] },
            Present = new() { PresentGoodsList = draw.Goods.Show(Master) },
            Gacha = Show(open),
            Redrawable = open.Lottery.IsRedrawable,
        };

        // If a draw contains several copies of a card, only the first one is marked as new.
        bool IsNew(Card card, int place) => cards.IndexOf(card) == place && !Of<CardBox>().Has(card.CardId);
    }

    private GachaCardStruct Show(Card card, bool isNew) =>
        new() { Card = With<CardCalls>().Show(card), VoiceId = card.DrawnLine, Text = "Line" + card.DrawnLine, IsNew = isNew };

    private static GachaUseType UseTypeOf(Item price) => price switch
    {
        // A price in free stars can be paid with any stars, which is what Stone means for the client.
        { IsFreeStar: true } => GachaUseType.Stone,
        { IsPaidStar: true } => GachaUseType.ChargedStone,
        { Category: ItemCategory.FriendPoint } => GachaUseType.FriendPoint,
        _ => GachaUseType.Item,
    };
}
