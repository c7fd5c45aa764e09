using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The missions of a player's first days: a card full of stamps, of which the last one opens a song.</summary>
public sealed class BeginnerMissionView : OverHomeView
{
    private const string OutAnimationName = "fadeout";

    [FromScene] private Template missionContent = null!;
    [FromScene] private SceneObject missionContentGroup = null!, allClearObject = null!;
    [FromScene] private StandardText musicNameText = null!;

    /// <summary>What the full card brings, before and after.</summary>
    [FromScene] private StandardText promiseText = null!, learnedText = null!;
    [FromScene] private Animator allClearAnimator = null!;
    private Context context = new();

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (allClearObject.Active) yield return allClearAnimator.PlayAndWait(OutAnimationName);
        yield return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        yield return CreateMissionContent();
    }

    /// <summary>The client has room for one board, the first.</summary>
    private static IEnumerator GetBoard(Action<MissionGroupStruct> onReceive) =>
        APIService.Instance.SendAsync("mission/collectpanel", new PanelMissionTopStruct(), top => onReceive(top.PanelMissionGroupList.ListData[0]));

    private IEnumerator CreateMissionContent()
    {
        MissionGroupStruct board = new();
        yield return GetBoard(group => board = group);
        // His rank may have opened the song already.
        if (board.IsReceived && board.MissionList.ListData.Exists(static mission => !mission.IsReceived))
        {
            promiseText.SetTextId("BeginnerMission008");
            learnedText.SetTextId("BeginnerMission009");
        }
        missionContentGroup.DestroyChildren();
        List<BeginnerMissionContent> contentList = [];
        foreach (var mission in board.MissionList.ListData)
            contentList.Add(missionContent.Create<BeginnerMissionContent>(missionContentGroup,
                panel => panel.SetMissionContent(mission, OpenAllClearRewardArea, () => StartStep(ReadAnew()))));
        yield return Wait.Until(() => contentList.TrueForAll(static panel => panel.IsInitialized));
    }

    private IEnumerator ReadAnew()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return CreateMissionContent();
        yield return OpenAllClearRewardArea();
    }

    /// <summary>When all has been received, the player hears what that brings.</summary>
    private IEnumerator OpenAllClearRewardArea()
    {
        MissionGroupStruct board = new();
        yield return GetBoard(group => board = group);
        if (!board.MissionList.ListData.TrueForAll(static mission => mission.IsReceived)) yield break;
        musicNameText.SetTextId(board.PresentText);
        allClearObject.Active = true;
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReward);
        context.OnAllClear?.Invoke();
    }

    private void OnClickLiveButton() => ViewService.Instance.ChangeView(new LiveSelectView.Context());

    public sealed class Context : OverHomeContext
    {
        /// <summary>Called when all of them are done.</summary>
        public Action? OnAllClear;
    }
}
