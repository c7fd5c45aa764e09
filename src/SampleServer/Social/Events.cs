namespace Tivane.SampleServer;

/// <summary>The points that a player has in each event. They begin anew with its next time.</summary>
internal sealed class EventPoints
{
    /// <summary>By the month in which the events are.</summary>
    public Turns<Dictionary<string, int>> Months = [];

    /// <summary>Those that he has earned. They stay his.</summary>
    public HashSet<string> Stories = [];
}

/// <summary>The rewards of events that a player has been given, by their months. What they take may change: he still gets each of them, and once.</summary>
internal sealed class GivenRewards
{
    public Turns<HashSet<int>> Months = [];
}

/// <summary>What a player has been told about the event that is running.</summary>
internal sealed class EventNews
{
    /// <summary>Newcomers see their own room and choose a song of their own before an event calls them.</summary>
    public bool HasSung;

    /// <summary>Its screen has begun to tell him: he knows it all as soon as he has read its first story.</summary>
    public bool IsBeingTold;
    public bool IsKnown;
}

/// <summary>A row of what an event gives at a total of points: an item or a card. Its stories say themselves what they take.</summary>
internal sealed class EventReward
{
    public int RewardId;
    public string EventId = "";
    public int RequiredPoint;
    public Gift Goods = null!;
}

internal sealed class Events : Area
{
    private const int Whole = 10_000;

    /// <summary>
    /// What a live brings for each stamina that it takes, and how much more with each rank. Everybody has much the same stamina, so that the rewards
    /// last the month for whoever comes every day, however strong his cards are.
    /// </summary>
    private const int PerStamina = 10, PerRank = 2;

    /// <summary>What the others earn in a day is the third power of their talent, divided by this: who sings well also sings often.</summary>
    private const int TalentPerPoint = 600;

    /// <summary>Calls a player who has sung to an event of which he knows nothing yet. From his second day on he finds the way by himself too.</summary>
    [Path("event/collect")]
    public EventList Collect()
    {
        var news = UpdateNews();
        if (!news.HasSung && !news.IsKnown && Of<Visits>().IsFirstDay(Now)) return new();
        var running = Master.Of<StoryEvent>().Where(static row => row.Time == StoryTime.ThisMonth);
        return new() { ListData = [.. running.Select(row => new EventStruct { Id = row.EventId, IsInitial = news.HasSung && !news.IsKnown })] };
    }

    /// <summary>Until he has read its first story to the end, he is told it; who knows it already hears only how the event works.</summary>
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

    /// <summary>Its screen asks for them when it has heard the rest.</summary>
    [Path("event/totalPoint")]
    public EventTotalPointStruct TotalPoint(EventTotalPointStruct request)
    {
        Of<EventNews>().IsBeingTold = !Of<EventNews>().IsKnown;
        return Show(request.EventId);
    }

    [Path("event/rewards")]
    public EventRewardList Rewards(EventRewardList request) => new() { EventId = request.EventId, ListData = RewardsOf(request.EventId) };

    /// <summary>Gives the points for a live, and the rewards that they reach. The reply brings both along.</summary>
    public void GivePoints(string eventId, LiveFinishStruct finish, StartedLive live)
    {
        var points = live.Stamina * (PerStamina + (int)finish.Rank * PerRank);
        var bonus = With<DeckSelection>().Show(With<DeckCalls>().Find(live.DeckIndex), AttributeType.None).TotalEventBonus;
        var earned = new EventEarnRewardStruct
        {
            EventId = eventId,
            EventName = Master.TextOf("EventName" + eventId),
            BasePoint = points,
            EffectPoint = points * bonus / Whole,
        };
        var open = RewardsOf(eventId).FindAll(static reward => !reward.IsReceived);
        var (state, total) = (Of<EventPoints>(), TotalOf(eventId) + earned.BasePoint + earned.EffectPoint);
        state.Months.Keep(Month, new(PointsOfThisMonth) { [eventId] = total });
        var reached = open.FindAll(reward => reward.RequiredPoint <= total);
        Of<GivenRewards>().Months.Keep(Month, [.. GivenThisMonth, .. reached.Select(static reward => reward.RewardId)]);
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
            Rank = 1 + Master.Of<OtherPlayer>().Count(player => PointsOf(player) > total),
        };
    }

    /// <summary>They earn until their last visit.</summary>
    private long PointsOf(OtherPlayer player)
    {
        var seconds = Math.Max(0, player.VisitBefore(Now) - Calendar.BeginOfMonth(Month));
        return seconds * player.Talent * player.Talent * player.Talent / TalentPerPoint / Calendar.SecondsOfDay;
    }

    /// <summary>All of them, the nearest first. A story that he has from an earlier time counts as received.</summary>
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

    /// <summary>The player knows an event when he has seen its screen and read its first story: that is found out when he next asks for events.</summary>
    private EventNews UpdateNews()
    {
        var news = Of<EventNews>();
        if (news.IsBeingTold) news.IsKnown = With<EventStories>().HasReadFirstStory();
        news.IsBeingTold = false;
        return news;
    }
}
