namespace Tivane.SampleServer;

/// <summary>A row of the table of mission groups.</summary>
internal sealed class MissionGroup : INeedsTexts
{
    /// <summary>Ids of the mission groups that the client's screens can show.</summary>
    public const string Special = nameof(Special), Weekly = nameof(Weekly), Main = nameof(Main), Beginner = nameof(Beginner);

    public string MissionGroupId = "";
    public MissionSpan Lasts;

    /// <summary>What the player gets for completing all missions of the group.</summary>
    public List<Gift> Goods = [];

    /// <summary>
    /// Id of a song that is unlocked when all missions of the group are completed, even if the player's rank is too low for it. Empty for none.
    /// </summary>
    public string Music = "";

    /// <summary>
    /// Returns the number of the month or week to which the time belongs, if the group's missions begin anew with each of them. Otherwise returns 0.
    /// </summary>
    public long PeriodAt(long time) => Lasts switch
    {
        MissionSpan.Week => Calendar.WeekOf(time),
        MissionSpan.Month => Calendar.MonthOf(time),
        _ => 0,
    };

    /// <summary>Returns the first and the last second of the month or week with this number.</summary>
    public (long Begin, long End) BeginAndEndOf(long period) => Lasts switch
    {
        MissionSpan.Week => (Calendar.BeginOfWeek(period), Calendar.BeginOfWeek(period + 1) - 1),
        MissionSpan.Month => (Calendar.BeginOfMonth(period), Calendar.BeginOfMonth(period + 1) - 1),
        _ => (0, ConstList.MAX_UNIX_TIME),
    };

    IEnumerable<string> INeedsTexts.TextIds => [.. Music.Length > 0 ? Array.Empty<string>() : ["MissionGroup" + MissionGroupId]];
}

internal enum MissionSpan
{
    Ever,
    Month,
    Week,
}

/// <summary>A row of the table of missions. A mission's text is generated from what the player has to do, and how often.</summary>
internal sealed class Mission : INeedsTexts
{
    public string MissionId = "";
    public string MissionGroup = "";
    public Deed Deed;
    public int Times;

    /// <summary>The screen on which the player can do what the mission asks for.</summary>
    public MissionSceneType Scene;
    public List<Gift> Goods = [];

    /// <summary>
    /// How often players may have to do what the mission asks for. For visits to the game, that can be any number up to <see cref="Times"/>, because
    /// new players aren't asked for days before their first one.
    /// </summary>
    public IEnumerable<int> AllGoals => Deed == Deed.Login ? Enumerable.Range(1, Times) : [Times];

    /// <summary>
    /// Returns the id of the mission's text for this goal. <see cref="Master.Texts"/> generates these texts: it fills the goal into the text of the
    /// <see cref="Deed"/>.
    /// </summary>
    public string TextIdOf(int goal) => $"MissionText{MissionId}-{goal}";

    IEnumerable<string> INeedsTexts.TextIds => [$"Deed{Deed}"];
}

/// <summary>
/// The missions, and the complete groups, for which a player has got the reward. Each is stored with the number of its month or week, because
/// missions begin anew.
/// </summary>
internal sealed class ReceivedMissions
{
    public Dictionary<string, PeriodValues<bool>> Single = [], Whole = [];
}

internal sealed class Missions : Area
{
    /// <summary>The missions that the player has in this week or month.</summary>
    private IEnumerable<Mission> Rows => Master.Of<Mission>().Where(row => GoalOf(row) > 0);

    [Path("mission/collect")]
    public MissionTopStruct Collect() => new()
    {
        MainMission = Show(MissionGroup.Main),
        WeeklyMission = Show(MissionGroup.Weekly),
        SpecialMission = Show(MissionGroup.Special),
    };

    [Path("mission/collectpanel")]
    public PanelMissionTopStruct CollectPanels() => new() { PanelMissionGroupList = new() { ListData = [Show(MissionGroup.Beginner)] } };

    /// <summary>
    /// Gives the rewards of missions. The ids in the request contain the number of the week or month. So a request that arrives too late can't
    /// receive a reward of the next week or month.
    /// </summary>
    [Path("mission/receivepresent")]
    public MissionPresentReceiveStruct Receive(MissionPresentReceiveStruct request)
    {
        var hasReceived = request.Type == MissionPresentReceiveType.All
            ? Receive(row => IdOf(GroupOf(row)) == request.MissionGroupId)
            : Receive(row => IdOf(row) == request.MissionId);
        // With this status, the client loads the missions again.
        if (!hasReceived) request.StatusCode = StatusCode.Error;
        return request;
    }

    [Path("mission/receivepanelpresent")]
    public PanelMissionPresentReceiveStruct ReceivePanel(PanelMissionPresentReceiveStruct request)
    {
        if (!Receive(row => IdOf(row) == request.MissionId)) request.StatusCode = StatusCode.Error;
        return request;
    }

    public bool IsComplete(string group) =>
        Of<ReceivedMissions>().Whole.GetValueOrDefault(group)?.ContainsKey(PeriodOf(Master.Of<MissionGroup>()[group])) ?? false;

    [Notice(MenuType.SpecialMission)]
    public int CountSpecial() => Count(MissionGroup.Special);

    [Notice(MenuType.Mission)]
    public int CountUsual() => Count(MissionGroup.Weekly) + Count(MissionGroup.Main);

    [Notice(MenuType.PanelMission)]
    public int CountPanels() => Count(MissionGroup.Beginner);

    private int Count(string group) => Rows.Count(row => row.MissionGroup == group && IsWaiting(row));

    /// <summary>
    /// Gives the rewards of all completed missions for which <paramref name="isMeant"/> returns true. The last reward of a group also brings that of
    /// the whole group.
    /// </summary>
    /// <returns>False if there was nothing to give.</returns>
    private bool Receive(Func<Mission, bool> isMeant)
    {
        var rows = Rows.Where(row => isMeant(row) && IsWaiting(row)).ToList();
        foreach (var row in rows)
        {
            Give(row.Goods);
            Mark(Of<ReceivedMissions>().Single, row.MissionId, GroupOf(row));
        }
        foreach (var group in rows.Select(GroupOf).Distinct())
        {
            if (IsComplete(group.MissionGroupId)) continue;
            if (!Rows.Where(row => row.MissionGroup == group.MissionGroupId).All(IsReceived)) continue;
            Give(group.Goods);
            Mark(Of<ReceivedMissions>().Whole, group.MissionGroupId, group);
        }
        return rows.Count > 0;

        // BringTo puts drinks into the present box, with this text as the message.
        void Give(List<Gift> goods) => goods.ForEach(gift => gift.BringTo(Call.Player, Master, "PresentBox019"));

        void Mark(Dictionary<string, PeriodValues<bool>> received, string id, MissionGroup group)
        {
            received.TryAdd(id, []);
            received[id].Set(PeriodOf(group), true);
        }
    }

    private MissionGroup GroupOf(Mission row) => Master.Of<MissionGroup>()[row.MissionGroup];

    private bool IsReceived(Mission row) =>
        Of<ReceivedMissions>().Single.GetValueOrDefault(row.MissionId)?.ContainsKey(PeriodOf(GroupOf(row))) ?? false;

    private bool IsWaiting(Mission row) => !IsReceived(row) && CountOf(row) >= GoalOf(row);

    /// <summary>
    /// Returns how often the player has to do what the mission asks for. New players aren't asked to visit on days before their first one. If a group
    /// has several missions for visits, each of them still asks for another number. One for which no day is left is 0: this player doesn't have it.
    /// </summary>
    private int GoalOf(Mission row)
    {
        if (row.Deed != Deed.Login) return row.Times;
        var (begin, end) = GroupOf(row).BeginAndEndOf(PeriodOf(GroupOf(row)));
        var days = Calendar.DayOf(end) - Of<Visits>().FirstDayFrom(Calendar.DayOf(begin), Now) + 1;
        var longer = Master.Of<Mission>().Count(other => other.MissionGroup == row.MissionGroup && other.Deed == row.Deed && other.Times > row.Times);
        return (int)Math.Clamp(days - longer, 0, row.Times);
    }

    private int CountOf(Mission row)
    {
        var tally = With<Deeds>().TallyOf(row.Deed);
        return GroupOf(row).Lasts switch
        {
            MissionSpan.Week => tally.ThisWeek,
            MissionSpan.Month => tally.ThisMonth,
            _ => tally.Total,
        };
    }

    private long PeriodOf(MissionGroup group) => group.PeriodAt(Now);

    private string IdOf(Mission row) => $"{row.MissionId}-{PeriodOf(GroupOf(row))}";

    private string IdOf(MissionGroup group) => $"{group.MissionGroupId}-{PeriodOf(group)}";

    /// <summary>
    /// Returns the record of a mission group. Missions with a reward to collect come first, except on the beginners' board, where each has a fixed
    /// place.
    /// </summary>
    private MissionGroupStruct Show(string id)
    {
        var group = Master.Of<MissionGroup>()[id];
        var missions = Rows.Where(row => row.MissionGroup == id).Select(Show);
        if (id != MissionGroup.Beginner) missions = missions.OrderByDescending(static mission => mission.IsWaiting);
        return new()
        {
            MissionGroupId = IdOf(group),
            MissionList = new() { ListData = [.. missions] },
            Present = new() { PresentGoodsList = group.Goods.ShowBrought(Master) },
            IsReceived = IsComplete(id) || group.Music.Length > 0 && !With<MusicCalls>().IsLocked(Master.Of<Music>()[group.Music]),
            // The client looks up the title of a song by its id, but shows the name of a mission group as it is.
            PresentText = group.Music.Length > 0 ? MusicCalls.TitleOf(group.Music) : Master.TextOf("MissionGroup" + id),
        };
    }

    private MissionStruct Show(Mission row) => new()
    {
        MissionId = IdOf(row),
        Text = row.TextIdOf(GoalOf(row)),
        Count = CountOf(row),
        NeedCount = GoalOf(row),
        Present = new() { PresentGoodsList = row.Goods.ShowBrought(Master) },
        IsReceived = IsReceived(row),
        SceneType = row.Scene,
        ExpireDate = $"{GroupOf(row).BeginAndEndOf(PeriodOf(GroupOf(row))).End}",
    };
}
