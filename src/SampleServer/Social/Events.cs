namespace Tivane.SampleServer;

/// <summary>The points that a player has in each event.</summary>
internal sealed class EventPoints
{
    public Dictionary<string, int> Totals = [];
}

/// <summary>A row of what an event gives at a total of points: an item or a card.</summary>
internal sealed class EventReward
{
    public int RewardId;
    public string EventId = "";
    public int RequiredPoint;
    public Gift Goods = null!;
}

internal sealed class Events : Area
{
    private const int ForTakingPart = 100, ScorePerPoint = 2000, Whole = 10_000;

    /// <summary>What the others have, for each percent of their talent.</summary>
    private const int PointsOfOthers = 60;

    /// <summary>Gives the points for a live, and the rewards that they reach. The reply brings both along.</summary>
    public void Count(string eventId, LiveFinishStruct finish, StartedLive live)
    {
        var points = (ForTakingPart + finish.Score / ScorePerPoint) * ((int)live.Boost + 1);
        var bonus = With<DeckSelection>().Show(With<DeckCalls>().Find(live.DeckIndex), AttributeType.None).TotalEventBonus;
        var earned = new EventEarnRewardStruct { EventId = eventId, EventName = Master.TextOf("EventName" + eventId), BasePoint = points, EffectPoint = points * bonus / Whole };
        var totals = Of<EventPoints>().Totals;
        var before = totals.GetValueOrDefault(eventId);
        var total = totals[eventId] = before + earned.BasePoint + earned.EffectPoint;
        var rewards = Master.Of<EventReward>().Where(reward => reward.EventId == eventId).OrderBy(static reward => reward.RequiredPoint).ToList();
        var reached = rewards.FindAll(reward => reward.RequiredPoint > before && reward.RequiredPoint <= total);
        foreach (var reward in reached) reward.Goods.BringTo(Call.Player, Master, "PresentBox017");
        earned.EventRewardList = new() { EventId = eventId, ListData = reached.ConvertAll(Show) };
        Call.Add(earned);
        Call.Add(new EventTotalPointStruct
        {
            EventId = eventId,
            TotalPoint = total,
            NextReward = rewards.Find(reward => reward.RequiredPoint > total) is { } next ? Show(next) : new(),
            Rank = 1 + Master.Of<OtherPlayer>().Count(player => player.Talent * PointsOfOthers > total),
        });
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
        };
    }
}
