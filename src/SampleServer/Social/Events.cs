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

/// <summary>How far the player has been introduced to events. The same event takes place every month, so this happens only once.</summary>
internal sealed class EventNews
{
    /// <summary>Whether the player has played a song after the tutorial. Before that, a new player isn't led to the event's screen.</summary>
    public bool HasSung;

    /// <summary>
    /// Whether the event's screen has been opened to introduce the event. If the player has also read its first story by the next request for events,
    /// the introduction is complete.
    /// </summary>
    public bool IsBeingTold;
    public bool IsKnown;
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

    /// <summary>
    /// Returns the current events. <c>IsInitial</c> makes the home screen open an event that the player doesn't know yet. On their first day, players
    /// get no events before they have played a song.
    /// </summary>
    [Path("event/collect")]
    public EventList Collect()
    {
        var news = UpdateNews();
        if (!news.HasSung && !news.IsKnown && Of<Visits>().IsFirstDay(Now)) return new();
        var running = Master.Of<StoryEvent>().Where(static row => row.Time == StoryTime.ThisMonth);
        return new() { ListData = [.. running.Select(row => new EventStruct { Id = row.EventId, IsInitial = news.HasSung && !news.IsKnown })] };
    }

    /// <summary>
    /// Returns what the event's screen shows. If the player doesn't know the event yet, the screen explains it and, unless they have already read it,
    /// begins with the event's first story.
    /// </summary>
    [Path("event/top")]
    public EventTopStruct Top(EventTopStruct request)
    {
        var news = UpdateNews();
        var first = With<EventStories>().Collect().ListData.Find(story => story.EventId == request.Id)
            ?? throw new Refusal(Refusal.Unknown, $"There is no event '{request.Id}'.");
        return new()
        {
            Id = request.Id,
            BeginAt = first.StartDate,
            EndAt = first.EndDate,
            IsInitial = !news.IsKnown,
            EventGachaId = With<Lotteries>().OfEvent(request.Id),
            EventScenarioStruct = news.IsKnown || first.IsClear ? null : first,
        };
    }

    /// <summary>
    /// Returns the player's points. This is the last request of the event's screen when it opens, so the player is being introduced to the event now.
    /// </summary>
    [Path("event/totalPoint")]
    public EventTotalPointStruct TotalPoint(EventTotalPointStruct request)
    {
        Of<EventNews>().IsBeingTold = !Of<EventNews>().IsKnown;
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

    public bool HasEarned(EventStory story) => story.RequiredPoint == 0 || Of<EventPoints>().Stories.Contains(story.ScenarioId);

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
    /// Updates and returns what the player knows about the current event. They know it when its screen was opened and its first story has been read.
    /// </summary>
    private EventNews UpdateNews()
    {
        var news = Of<EventNews>();
        if (news.IsBeingTold) news.IsKnown = With<EventStories>().HasReadFirstStory();
        news.IsBeingTold = false;
        return news;
    }
}
