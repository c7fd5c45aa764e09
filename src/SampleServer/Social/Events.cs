namespace Tivane.SampleServer;

/// <summary>The points that a player has earned in each event. When an event returns in another month, they begin at 0.</summary>
internal sealed class EventPoints
{
    /// <summary>The event points by the id of the event, for each month.</summary>
    public PeriodValues<Dictionary<string, int>> Months = [];

    /// <summary>Ids of the event stories that the player has earned. They remain readable after the event.</summary>
    public HashSet<string> Stories = [];
}

/// <summary>
/// The ids of the event rewards that a player has got, for each month. They are stored so that a player gets each reward only once, even if its
/// required points are changed.
/// </summary>
internal sealed class GivenRewards
{
    public PeriodValues<HashSet<int>> Months = [];
}

/// <summary>How far the player has been introduced to events. An event that restarts isn't introduced again.</summary>
internal sealed class EventNews
{
    /// <summary>Whether the player has played a song after the tutorial. Before that, a new player isn't led to the event's screen.</summary>
    public bool HasSung;

    /// <summary>
    /// Id of the event whose screen has been opened to introduce it. If the player has also read its first story by the next request for events, the
    /// introduction is complete. Empty if there is none.
    /// </summary>
    public string BeingTold = "";

    /// <summary>Ids of the events that the player knows.</summary>
    public HashSet<string> Known = [];
}

/// <summary>
/// A row of the table of items and cards that players get in an event for a number of points. Stories are listed in <see cref="EventStory"/>.
/// </summary>
internal sealed class EventReward
{
    public int RewardId;
    public string EventId = "";
    public int RequiredPoint;
    public Gift Goods = null!;
}

internal sealed class Events : Area
{
    private const int OneHundredPercent = 10_000;

    /// <summary>
    /// How many event points a live gives for each point of stamina, and how many more with each rank of its result (C is 1, S is 4). All players
    /// have about the same stamina, so the event's rewards last for a month even if a player's cards are strong.
    /// </summary>
    private const int PerStamina = 10, PerRank = 2;

    /// <summary>
    /// A simulated player earns event points steadily: in a day, the third power of their talent divided by this number. So better players earn far
    /// more.
    /// </summary>
    private const int TalentPerPoint = 600;

    /// <summary>Id of the event that runs now. Empty if there are no events.</summary>
    public string Running => PointEvent.IdIn(Month, Master);

    /// <summary>Whether something that belongs to this event is available now. What belongs to no event always is.</summary>
    public bool IsOpen(string eventId) => eventId.Length == 0 || eventId == Running;

    /// <summary>
    /// Returns the event for which a song counts, which is always the running one. Empty if it counts for none. For an hour after the change to
    /// another event, the songs of the last one also count: the player may have been playing, or still have the old song list open.
    /// </summary>
    public string OfSong(string playmusicId)
    {
        var last = PointEvent.IdIn(Calendar.MonthOf(Now - OpenLottery.SecondsAfterEnd), Master);
        return Master.Of<EventMusic>().Find(playmusicId)?.EventIds.Exists(id => id == Running || id == last) == true ? Running : "";
    }

    /// <summary>
    /// Returns the current event. <c>IsInitial</c> makes the home screen open an event that the player doesn't know yet. On their first day, players
    /// get no event before they have played a song.
    /// </summary>
    [Path("event/collect")]
    public EventList Collect()
    {
        var (news, running) = (UpdateNews(), Running);
        var isKnown = news.Known.Contains(running);
        if (running.Length == 0 || !news.HasSung && !isKnown && Of<Visits>().IsFirstDay(Now)) return new();
        return new() { ListData = [new() { Id = running, IsInitial = news.HasSung && !isKnown }] };
    }

    /// <summary>
    /// Returns what the event's screen shows. If the player doesn't know the event yet, the screen explains it and, unless they have already read it,
    /// begins with the event's first story. The screen of an event that has ended returns to the home screen. That of one that has yet to begin can
    /// only be opened by developers.
    /// </summary>
    [Path("event/top")]
    public EventTopStruct Top(EventTopStruct request)
    {
        var row = Master.Of<PointEvent>().Find(request.Id) ?? throw new Refusal(Refusal.Unknown, $"There is no event '{request.Id}'.");
        var isKnown = UpdateNews().Known.Contains(request.Id) || !IsOpen(request.Id);
        var (beginAt, endAt) = Calendar.DatesOfMonth(row.LastRunUpTo(Month, Master) ?? row.Begin.Number);
        return new()
        {
            Id = request.Id,
            BeginAt = beginAt,
            EndAt = endAt,
            IsInitial = !isKnown,
            EventGachaId = With<Lotteries>().OfEvent(request.Id),
            EventScenarioStruct = !isKnown && With<EventStories>().FirstOf(request.Id) is { IsClear: false } first ? first : null,
        };
    }

    /// <summary>
    /// Returns the player's points. This is the last request of the event's screen when it opens, so the player is being introduced to the event now.
    /// </summary>
    [Path("event/totalPoint")]
    public EventTotalPointStruct TotalPoint(EventTotalPointStruct request)
    {
        Of<EventNews>().BeingTold = Of<EventNews>().Known.Contains(request.EventId) ? "" : request.EventId;
        return Show(request.EventId);
    }

    [Path("event/rewards")]
    public EventRewardList Rewards(EventRewardList request) => new() { EventId = request.EventId, ListData = RewardsOf(request.EventId) };

    /// <summary>Gives the event points for a live and the rewards that are reached with them. Both are added to the reply.</summary>
    public void GivePoints(string eventId, LiveFinishStruct finish, StartedLive live)
    {
        var points = live.Stamina * (PerStamina + (int)finish.Rank * PerRank);
        var bonus = With<DeckSelection>().Show(With<DeckCalls>().Find(live.DeckIndex), AttributeType.None).TotalEventBonus;
        var earned = new EventEarnRewardStruct
        {
            EventId = eventId,
            // The client shows this field as it is, so it gets the text instead of its id.
            EventName = Master.TextOf("EventName" + eventId),
            BasePoint = points,
            EffectPoint = points * bonus / OneHundredPercent,
        };
        var open = RewardsOf(eventId).FindAll(static reward => !reward.IsReceived);
        var (state, total) = (Of<EventPoints>(), TotalOf(eventId) + earned.BasePoint + earned.EffectPoint);
        state.Months.Set(Month, new(PointsOfThisMonth) { [eventId] = total });
        var reached = open.FindAll(reward => reward.RequiredPoint <= total);
        Of<GivenRewards>().Months.Set(Month, [.. GivenThisMonth, .. reached.Select(static reward => reward.RewardId)]);
        // A picture has the id of what it shows, so ImageId is also the id of the story, item or card. BringTo puts drinks into the present box, with
        // this text as the message.
        foreach (var reward in reached)
            if (reward.Category == EventRewardType.Story) state.Stories.Add(reward.ImageId);
            else new Gift(reward.ImageId, reward.Quantity).BringTo(Call.Player, Master, "PresentBox017");
        earned.EventRewardList = new() { EventId = eventId, ListData = reached };
        Call.Add(earned);
        Call.Add(Show(eventId));
    }

    /// <summary>
    /// Whether the player has earned a story. When an event has ended for good, all of its stories are open, because nobody can earn them any more.
    /// </summary>
    public bool HasEarned(EventStory story) =>
        story.RequiredPoint == 0 || !IsOpen(story.EventId) || Of<EventPoints>().Stories.Contains(story.ScenarioId);

    /// <summary>
    /// Returns how many more event points a card earns. The month is that of the player's event items: it changes with a request, so that the reply
    /// contains the cards whose bonus has begun or ended.
    /// </summary>
    public EventBonusList BonusesOf(string cardId)
    {
        var running = PointEvent.IdIn(Of<Belongings>().EventMonth, Master);
        return new()
        {
            ListData = Master.Of<EventCard>().Find(cardId) is { } row && row.EventIds.Contains(running)
                ? [new() { EventId = running, Magnification = row.Magnification }]
                : [],
        };
    }

    private EventTotalPointStruct Show(string eventId)
    {
        var total = TotalOf(eventId);
        return new()
        {
            EventId = eventId,
            TotalPoint = total,
            NextReward = RewardsOf(eventId).Find(static reward => !reward.IsReceived) ?? new(),
            Rank = total == 0 ? 0 : 1 + Master.Of<OtherPlayer>().Count(player => PointsOf(player) > total),
        };
    }

    /// <summary>Returns the points of a simulated player, who earns them steadily until their last visit.</summary>
    private long PointsOf(OtherPlayer player)
    {
        var seconds = Math.Max(0, player.VisitBefore(Now) - Calendar.BeginOfMonth(Month));
        return seconds * player.Talent * player.Talent * player.Talent / TalentPerPoint / Calendar.SecondsOfDay;
    }

    /// <summary>
    /// Returns all rewards of an event, ordered by their points. A story that the player has earned in another month counts as received.
    /// </summary>
    private List<EventRewardStruct> RewardsOf(string eventId)
    {
        var goods = Master.Of<EventReward>().Where(reward => reward.EventId == eventId).Select(Show);
        var stories = Master.Of<EventStory>().Where(story => story.EventId == eventId && story.RequiredPoint > 0).Select(Show);
        return [.. goods.Concat(stories).OrderBy(static reward => reward.RequiredPoint)];
    }

    private EventRewardStruct Show(EventReward reward)
    {
        var goods = reward.Goods.Show(Master);
        return new()
        {
            EventId = reward.EventId,
            RewardId = reward.RewardId,
            RequiredPoint = reward.RequiredPoint,
            Category = goods.Type == PresentType.Card ? EventRewardType.Card : EventRewardType.Item,
            ImageId = goods.Id,
            Name = goods.Name,
            Quantity = goods.Quantity,
            IsReceived = GivenThisMonth.Contains(reward.RewardId),
        };
    }

    private EventRewardStruct Show(EventStory story) => new()
    {
        EventId = story.EventId,
        // Story ids have nine digits, so they differ from the ids in the table of other rewards.
        RewardId = int.Parse(story.ScenarioId),
        RequiredPoint = story.RequiredPoint,
        Category = EventRewardType.Story,
        ImageId = story.ScenarioId,
        Name = story.TitleId,
        Quantity = 1,
        IsReceived = HasEarned(story),
    };

    private long Month => Calendar.MonthOf(Now);

    private Dictionary<string, int> PointsOfThisMonth => Of<EventPoints>().Months.GetValueOrDefault(Month) ?? [];

    private HashSet<int> GivenThisMonth => Of<GivenRewards>().Months.GetValueOrDefault(Month) ?? [];

    private int TotalOf(string eventId) => PointsOfThisMonth.GetValueOrDefault(eventId);

    /// <summary>
    /// Updates and returns which events the player knows: those whose screen was opened and whose first story, if they have any, has been read.
    /// </summary>
    private EventNews UpdateNews()
    {
        var news = Of<EventNews>();
        if (news.BeingTold.Length > 0 && With<EventStories>().FirstOf(news.BeingTold) is null or { IsClear: true }) news.Known.Add(news.BeingTold);
        news.BeingTold = "";
        return news;
    }
}
