namespace Tivane.SampleServer;

/// <summary>A row of what a new player finds in his box, with the words on it.</summary>
internal sealed class FirstPresent
{
    public string FirstPresentId = "";
    public Gift Goods = null!;
    public string Words = "";

    /// <summary>How long it waits for him, from the moment in which he has begun to play; 0 for ever.</summary>
    public int Minutes;
}

/// <summary>What waits for a player until he takes it, and what he has taken.</summary>
internal sealed class PresentBox : IBegins
{
    public int LastId;

    /// <summary>In the order in which it came. What is too much for the box moves up when there is room.</summary>
    public List<Present> Waiting = [];

    /// <summary>The last one first.</summary>
    public List<Present> Taken = [];

    /// <summary>When the player last looked into it. What had run out by then is no longer there, and all else that he sees can be taken.</summary>
    public long SeenAt;

    /// <summary>Whoever looks into it for the first time finds what is not over for him.</summary>
    public void Begin(Player player, Master master, long now)
    {
        foreach (var row in master.Of<FirstPresent>())
        {
            var endsAt = row.Minutes > 0 ? player.Of<FirstDay>().At + row.Minutes * 60 - 1 : ConstList.MAX_UNIX_TIME;
            if (endsAt >= now) Put(row.Goods, row.Words, now, endsAt);
        }
    }

    /// <param name="words">What stands on it, as the player reads it.</param>
    /// <param name="endsAt">Until when he can take it.</param>
    public void Put(Gift gift, string words, long now, long endsAt = ConstList.MAX_UNIX_TIME) =>
        Waiting.Add(new() { Id = $"{++LastId}", Gift = gift, Words = words, At = now, EndsAt = endsAt });

    /// <summary>
    /// What the player sees. Things that no table knows any more stay behind it until one does again, and so does what has run out, for the
    /// clock may have been wrong.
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

    /// <summary>When it came or, in the history, when it was taken.</summary>
    public long At;

    /// <summary>The last second in which it can be taken.</summary>
    public long EndsAt;

    /// <summary>What waits for ever does so after all calendars have ended, too.</summary>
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

    /// <summary>Things of one kind are shown as one. What was taken before, because the answer was lost, is passed over.</summary>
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
            // He isn't told of them each time: only when there is nothing else to take.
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

    /// <summary>When the player takes all presents at once, drinks stay in the box while his stamina is full.</summary>
    private bool IsForLater(Gift gift) =>
        gift.IsDrink(Master)
        && With<Parameters>().Parameter() is var parameter
        && parameter.Stamina >= parameter.MaxStamina;

    /// <summary>What won't wait for ever comes first, then what is new.</summary>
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

    /// <summary>What came while the clock was ahead has come by now.</summary>
    private string DateOf(Present present) => $"{Math.Min(present.At, Now)}";

    /// <summary>All but cards are items here, money too: only those say how many there are.</summary>
    private PresentGoodsStruct Show(Gift gift)
    {
        var goods = gift.Show(Master);
        if (goods.Type != PresentType.Card) goods.Type = PresentType.Item;
        return goods;
    }
}
