namespace Tivane.SampleServer;

/// <summary>A row of the missions that belong together.</summary>
internal sealed class MissionGroup : INeedsTexts
{
    /// <summary>The client has a place for each of these.</summary>
    public const string Special = nameof(Special), Weekly = nameof(Weekly), Main = nameof(Main), Beginner = nameof(Beginner);

    public string MissionGroupId = "";
    public MissionSpan Lasts;

    /// <summary>What comes with the last of them.</summary>
    public List<Gift> Goods = [];

    /// <summary>A song that opens then, however low the player's rank.</summary>
    public string Music = "";

    /// <summary>The number of the month or the week for which its missions are; always the same where they last for ever.</summary>
    public long TurnAt(long time) => Lasts switch
    {
        MissionSpan.Week => Calendar.WeekOf(time),
        MissionSpan.Month => Calendar.MonthOf(time),
        _ => 0,
    };

    /// <summary>The first and the last second of a turn.</summary>
    public (long Begin, long End) BeginAndEndOf(long turn) => Lasts switch
    {
        MissionSpan.Week => (Calendar.BeginOfWeek(turn), Calendar.BeginOfWeek(turn + 1) - 1),
        MissionSpan.Month => (Calendar.BeginOfMonth(turn), Calendar.BeginOfMonth(turn + 1) - 1),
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

/// <summary>A row of what there is to do. What stands on it is made of the deed and its number.</summary>
internal sealed class Mission : INeedsTexts
{
    public string MissionId = "";
    public string MissionGroup = "";
    public Deed Deed;
    public int Times;

    /// <summary>Where the player can do it.</summary>
    public MissionSceneType Scene;
    public List<Gift> Goods = [];

    /// <summary>All goals that players may have: newcomers are asked for fewer days.</summary>
    public IEnumerable<int> AllGoals => Deed == Deed.Login ? Enumerable.Range(1, Times) : [Times];

    public string TextIdOf(int goal) => $"MissionText{MissionId}-{goal}";

    IEnumerable<string> INeedsTexts.TextIds => [$"Deed{Deed}"];
}

/// <summary>What a player has received, each with the months or the weeks for which it was: then it begins anew.</summary>
internal sealed class ReceivedMissions
{
    public Dictionary<string, Turns<bool>> Single = [], Whole = [];
}

internal sealed class Missions : Area
{
    [Path("mission/collect")]
    public MissionTopStruct Collect() => new()
    {
        MainMission = Show(MissionGroup.Main),
        WeeklyMission = Show(MissionGroup.Weekly),
        SpecialMission = Show(MissionGroup.Special),
    };

    [Path("mission/collectpanel")]
    public PanelMissionTopStruct CollectPanels() => new() { PanelMissionGroupList = new() { ListData = [Show(MissionGroup.Beginner)] } };

    /// <summary>Missions of last week have other ids than those of this one, so nobody gets something else than he has seen.</summary>
    [Path("mission/receivepresent")]
    public MissionPresentReceiveStruct Receive(MissionPresentReceiveStruct request)
    {
        var hasReceived = request.Type == MissionPresentReceiveType.All
            ? Receive(row => IdOf(GroupOf(row)) == request.MissionGroupId)
            : Receive(row => IdOf(row) == request.MissionId);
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
        Of<ReceivedMissions>().Whole.GetValueOrDefault(group)?.ContainsKey(TurnOf(Master.Of<MissionGroup>()[group])) ?? false;

    [Notice(MenuType.SpecialMission)]
    public int CountSpecial() => Count(MissionGroup.Special);

    [Notice(MenuType.Mission)]
    public int CountUsual() => Count(MissionGroup.Weekly) + Count(MissionGroup.Main);

    [Notice(MenuType.PanelMission)]
    public int CountPanels() => Count(MissionGroup.Beginner);

    private int Count(string group) => Master.Of<Mission>().Count(row => row.MissionGroup == group && IsWaiting(row));

    /// <summary>Gives what the player has achieved and not received yet. The last of a group brings what there is for all.</summary>
    /// <returns>False when there is nothing.</returns>
    private bool Receive(Func<Mission, bool> isMeant)
    {
        var rows = Master.Of<Mission>().Where(row => isMeant(row) && IsWaiting(row)).ToList();
        foreach (var row in rows)
        {
            Give(row.Goods);
            Mark(Of<ReceivedMissions>().Single, row.MissionId, GroupOf(row));
        }
        foreach (var group in rows.Select(GroupOf).Distinct())
        {
            if (IsComplete(group.MissionGroupId)) continue;
            if (!Master.Of<Mission>().Where(row => row.MissionGroup == group.MissionGroupId).All(IsReceived)) continue;
            Give(group.Goods);
            Mark(Of<ReceivedMissions>().Whole, group.MissionGroupId, group);
        }
        return rows.Count > 0;

        void Give(List<Gift> goods) => goods.ForEach(gift => gift.BringTo(Call.Player, Master, "PresentBox019"));

        void Mark(Dictionary<string, Turns<bool>> received, string id, MissionGroup group)
        {
            received.TryAdd(id, []);
            received[id].Keep(TurnOf(group), true);
        }
    }

    private MissionGroup GroupOf(Mission row) => Master.Of<MissionGroup>()[row.MissionGroup];

    private bool IsReceived(Mission row) =>
        Of<ReceivedMissions>().Single.GetValueOrDefault(row.MissionId)?.ContainsKey(TurnOf(GroupOf(row))) ?? false;

    private bool IsWaiting(Mission row) => !IsReceived(row) && CountOf(row) >= GoalOf(row);

    /// <summary>Nobody is asked for days that were over before he came.</summary>
    private int GoalOf(Mission row)
    {
        if (row.Deed != Deed.Login) return row.Times;
        var (begin, end) = GroupOf(row).BeginAndEndOf(TurnOf(GroupOf(row)));
        return (int)Math.Min(row.Times, Calendar.DayOf(end) - Of<Visits>().FirstDayFrom(Calendar.DayOf(begin), Now) + 1);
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

    private long TurnOf(MissionGroup group) => group.TurnAt(Now);

    private string IdOf(Mission row) => $"{row.MissionId}-{TurnOf(GroupOf(row))}";

    private string IdOf(MissionGroup group) => $"{group.MissionGroupId}-{TurnOf(group)}";

    /// <summary>What can be received comes first, except on the board, where everything has its place.</summary>
    private MissionGroupStruct Show(string id)
    {
        var group = Master.Of<MissionGroup>()[id];
        var missions = Master.Of<Mission>().Where(row => row.MissionGroup == id).Select(Show);
        if (id != MissionGroup.Beginner) missions = missions.OrderByDescending(static mission => mission.IsWaiting);
        return new()
        {
            MissionGroupId = IdOf(group),
            MissionList = new() { ListData = [.. missions] },
            Present = new() { PresentGoodsList = group.Goods.ShowBrought(Master) },
            IsReceived = IsComplete(id) || group.Music.Length > 0 && !With<MusicCalls>().IsLocked(Master.Of<Music>()[group.Music]),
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
        ExpireDate = $"{GroupOf(row).BeginAndEndOf(TurnOf(GroupOf(row))).End}",
    };
}
