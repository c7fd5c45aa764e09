namespace Tivane.SampleServer;

/// <summary>A row of the table of presents that a new player finds in the present box. <see cref="Words"/> is the message on the present.</summary>
internal sealed class FirstPresent
{
    public string FirstPresentId = "";
    public Gift Goods = null!;
    public string Words = "";

    /// <summary>Minutes until the present expires, from the player's first visit on. 0 if it never does.</summary>
    public int Minutes;
}

/// <summary>The presents that the player can take, and those already taken.</summary>
internal sealed class PresentBox : IHasInitialState
{
    public int LastId;

    /// <summary>
    /// The presents in the box, in the order in which they arrived. Those above the box's limit are shown when there is space for them.
    /// </summary>
    public List<Present> Waiting = [];

    /// <summary>The presents that the player has taken, the last one first.</summary>
    public List<Present> Taken = [];

    /// <summary>
    /// When the player last opened the box. Presents that had expired by then are hidden. All others can be taken, even if they expire while the
    /// player is looking at them.
    /// </summary>
    public long SeenAt;

    /// <summary>Called when the player's box is created: adds the presents for new players, except those that have already expired.</summary>
    public void Begin(Player player, Master master, long now)
    {
        foreach (var row in master.Of<FirstPresent>())
        {
            var endsAt = row.Minutes > 0 ? player.Of<FirstDay>().At + row.Minutes * 60 - 1 : ConstList.MAX_UNIX_TIME;
            if (endsAt >= now) Put(row.Goods, row.Words, now, endsAt);
        }
    }

    /// <param name="words">The message on the present. It is the text itself and not its id.</param>
    /// <param name="endsAt">The last second in which the player can take the present.</param>
    public void Put(Gift gift, string words, long now, long endsAt = ConstList.MAX_UNIX_TIME) =>
        Waiting.Add(new() { Id = $"{++LastId}", Gift = gift, Words = words, At = now, EndsAt = endsAt });

    /// <summary>
    /// Returns the presents that the player can see. Expired ones, and those whose item is missing in the tables, are hidden but not deleted, because
    /// the clock may be wrong or the item may return.
    /// </summary>
    public List<Present> Shown(Master master) =>
        [.. Waiting.Where(present => present.Gift.IsKnown(master) && !present.IsOver(SeenAt)).Take(ConstList.PRESENT_BOX_MAX)];

    public void Take(Present present, long now)
    {
        Waiting.Remove(present);
        present.At = now;
        Taken.Insert(0, present);
        if (Taken.Count > ConstList.PRESENT_HISTORY_MAX) Taken.RemoveAt(ConstList.PRESENT_HISTORY_MAX);
    }
}

internal sealed class Present
{
    public string Id = "";
    public required Gift Gift;
    public string Words = "";

    /// <summary>When the present arrived or, in the list of taken presents, when it was taken.</summary>
    public long At;

    /// <summary>The last second in which the present can be taken.</summary>
    public long EndsAt;

    /// <summary>
    /// Whether the present has expired. A present without an expiry date never does, even if the clock is past the latest date that the game knows.
    /// </summary>
    public bool IsOver(long now) => EndsAt < ConstList.MAX_UNIX_TIME && EndsAt < now;
}

internal sealed class Presents : Area
{
    [Path("present/collect")]
    public PresentBoxStruct Collect()
    {
        Of<PresentBox>().SeenAt = Now;
        return new() { PresentList = List() };
    }

    /// <summary>
    /// Gives the selected presents to the player. The reply adds up those with the same content. Presents that were already taken are skipped,
    /// because the client repeats a request if the reply was lost.
    /// </summary>
    [Path("present/receive")]
    public PresentReceiveStruct Receive(PresentReceiveStruct request)
    {
        var box = Of<PresentBox>();
        var shown = box.Shown(Master);
        List<Gift> received = [];
        foreach (var id in request.PresentBoxIdList.Distinct())
        {
            if (shown.Find(present => present.Id == id) is not { } present) continue;
            if (request.Type == PresentReceiveType.AllExceptCard && present.Gift.IsCard(Master)) continue;
            // Skips drinks while the player's stamina is full. Doesn't set ExistsNotReceiveCard, or the player would have to close another pop-up each
            // time.
            if (request.Type != PresentReceiveType.Select && IsForLater(present.Gift)) continue;
            if (!HasRoomFor(present.Gift))
            {
                request.ExistsNotReceiveCard = true;
                continue;
            }
            present.Gift.GiveTo(Call.Player, Master);
            box.Take(present, Now);
            received.Add(present.Gift);
        }
        request.ReceivePresentList = new() { ListData = [.. received.SumById().Select(Show)] };
        request.PresentList = List();
        return request;
    }

    [Path("present/collecthistory")]
    public PresentHistoryStruct CollectHistory() => new()
    {
        PresentHistoryList = new()
        {
            ListData =
            [
                .. from present in Of<PresentBox>().Taken
                   where present.Gift.IsKnown(Master)
                   select new UserPresentHistoryStruct
                   {
                       PresentHistoryId = present.Id,
                       Description = present.Words,
                       PresentGoods = Show(present.Gift),
                       Date = DateOf(present),
                   },
            ],
        },
    };

    [Notice(MenuType.PresentBox)]
    public int CountWaiting() => Of<PresentBox>().Shown(Master).Count(present =>
        !present.IsOver(Now)
        && HasRoomFor(present.Gift)
        && !IsForLater(present.Gift));

    private bool HasRoomFor(Gift gift) => gift.IsCard(Master)
        ? Of<CardBox>().Cards.Count + gift.Quantity <= ConstList.CARD_LIST_MAX_QUANTITY
        : gift.HasRoom(Call.Player, Master);

    /// <summary>
    /// Whether the present is a drink that the player doesn't need now, because their stamina is full. If all presents are taken at once, such drinks
    /// stay in the box.
    /// </summary>
    private bool IsForLater(Gift gift) =>
        gift.IsDrink(Master)
        && With<Parameters>().Parameter() is var parameter
        && parameter.Stamina >= parameter.MaxStamina;

    /// <summary>Returns the presents in the box. Those that expire first come first, then the newest ones.</summary>
    private UserPresentList List() => new()
    {
        ListData =
        [
            .. from present in Of<PresentBox>().Shown(Master).AsEnumerable().Reverse()
               orderby present.EndsAt
               select new UserPresentStruct
               {
                   PresentBoxId = present.Id,
                   Description = present.Words,
                   PresentGoods = Show(present.Gift),
                   Date = DateOf(present),
                   ExpireDate = $"{present.EndsAt}",
               },
        ],
    };

    /// <summary>Returns when the present arrived, but never a time in the future, which could be saved while the clock was wrong.</summary>
    private string DateOf(Present present) => $"{Math.Min(present.At, Now)}";

    /// <summary>
    /// Returns the gift as a record for the present box. Money gets the type Item too, because the client shows quantities only for that type.
    /// </summary>
    private PresentGoodsStruct Show(Gift gift)
    {
        var goods = gift.Show(Master);
        if (goods.Type != PresentType.Card) goods.Type = PresentType.Item;
        return goods;
    }
}
