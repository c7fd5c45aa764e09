using System.Collections;

namespace Tivane;

/// <summary>The list of missions on the selected tab, without those whose reward was already received.</summary>
public sealed class MissionContent : Component
{
    private const string EntryStateName = "Entry";

    /// <summary>How many rows are created per frame. Those of the first frame already fill the visible part of the list.</summary>
    private const int RowsAtOnce = 15;

    private readonly List<MissionObject> rows = [];

    [FromScene] private Template missionObject = null!;

    /// <summary>
    /// <c>notReceived</c> is visible while the tab contains missions. After that, one of the last three says that all rewards are received: of the
    /// main missions, of this month's or of this week's.
    /// </summary>
    [FromScene] private SceneObject container = null!, notReceived = null!, allReceivedThisTime = null!, allReceivedThisMonth = null!,
        allReceivedThisWeek = null!;

    /// <summary>One badge for each tab, shown if a reward can be received there.</summary>
    [FromScene] private SceneObject[] tabNews = [];
    [FromScene] private StandardButton receiveAllButton = null!;
    [FromScene] private VerticalElementsEjectManager ejectManager = null!;
    private MissionTopStruct missionTopStruct = new();

    /// <summary>Index of the open tab.</summary>
    private int index;

    /// <summary>Whether the player has just received the last rewards in the list, so that no mission is left there.</summary>
    private bool isAllAchieved;

    private MissionGroupStruct? MissionGroup => GroupOf(index);

    /// <summary>Requests the missions and shows those of the given tab.</summary>
    public IEnumerator SetUp(int index)
    {
        using var input = InputService.Instance.ScopeLock();
        this.index = index;
        Reset();
        yield return APIService.Instance.SendAsync("mission/collect", new MissionTopStruct(), top => missionTopStruct = top);
        for (var tab = 0; tab < tabNews.Length; tab++)
            tabNews[tab].Active = GroupOf(tab)?.MissionList.ListData.Exists(static mission => mission.IsWaiting) == true;
        if (MissionGroup is not { } group) yield break;
        var missions = group.MissionList.ListData.FindAll(static mission => !mission.IsReceived);
        notReceived.Active = missions.Count > 0;
        if (missions.Count == 0) ShowAllReceived();
        receiveAllButton.Interactable = missions.Exists(static mission => mission.IsAchieved);
        isAllAchieved = false;
        foreach (var mission in missions)
        {
            rows.Add(missionObject.Create<MissionObject>(container, row => row.SetUp(mission, OnClickReceiveButton)));
            if (rows.Count % RowsAtOnce == 0) yield return null;
        }
    }

    private MissionGroupStruct? GroupOf(int tab) => (MissionView.TabType)tab switch
    {
        MissionView.TabType.Special => missionTopStruct.SpecialMission,
        MissionView.TabType.Weekly => missionTopStruct.WeeklyMission,
        MissionView.TabType.Main => missionTopStruct.MainMission,
        _ => null,
    };

    private void Reset()
    {
        ejectManager.Clear();
        rows.Clear();
        container.DestroyChildren();
        receiveAllButton.Interactable = notReceived.Active = allReceivedThisTime.Active = allReceivedThisMonth.Active = allReceivedThisWeek.Active = false;
    }

    /// <summary>Shows the "all received" mark. Its entry animation plays only if the player has just received the last reward.</summary>
    private void ShowAllReceived()
    {
        var done = (MissionView.TabType)index switch
        {
            MissionView.TabType.Special => allReceivedThisMonth,
            MissionView.TabType.Weekly => allReceivedThisWeek,
            _ => allReceivedThisTime,
        };
        var animator = done.Get<Animator>()!;
        animator.Enabled = isAllAchieved;
        done.Active = true;
        if (isAllAchieved) animator.Play(EntryStateName, 0, 0);
    }

    private void OnClickReceiveButton(MissionObject row) => StartStep(Receive(new(MissionPresentReceiveType.Select, "", row.Mission.MissionId), [row]));

    private void OnClickReceiveAllButton() =>
        StartStep(Receive(new(MissionPresentReceiveType.All, MissionGroup!.MissionGroupId, ""), rows.FindAll(static row => row.Mission.IsAchieved)));

    private IEnumerator Receive(MissionPresentReceiveStruct request, List<MissionObject> received)
    {
        using var input = InputService.Instance.ScopeLock();
        var status = StatusCode.OK;
        yield return APIService.Instance.SendAsync("mission/receivepresent", request, reply => status = reply.StatusCode);
        // The mission has expired, or its reward was already received by an earlier request whose reply was lost.
        if (status != StatusCode.OK)
        {
            yield return SetUp(index);
            yield break;
        }
        isAllAchieved = rows.TrueForAll(received.Contains);
        yield return ItemAcceptPopupView.Open(received.SelectMany(static row => row.Mission.Present.PresentGoodsList.ListData),
            new() { OnClose = () => StartStep(RemoveReceived(received)) });
    }

    /// <summary>Removes the rows of the received missions. If they were the last of their group, shows the reward for the whole group.</summary>
    private IEnumerator RemoveReceived(List<MissionObject> received)
    {
        using var input = InputService.Instance.ScopeLock();
        yield return ejectManager.StampAndRemove(received.ConvertAll(static row => row.Object));
        if (isAllAchieved && MissionGroup is { IsReceived: false, Present.PresentGoodsList.Count: > 0 } group)
            yield return ItemAcceptPopupView.Open(group.Present.PresentGoodsList.ListData,
                new() { BodyTextId = "Mission005", BodyTextParameters = [group.PresentText], OnClose = () => StartStep(SetUp(index)) });
        else yield return SetUp(index);
    }
}
