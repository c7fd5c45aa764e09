using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The board "First Steps" with missions for new players. Receiving all its rewards unlocks a song.</summary>
public sealed class BeginnerMissionView : OverHomeView
{
    private const string OutAnimationName = "fadeout";

    [FromScene] private Template missionContent = null!;
    [FromScene] private SceneObject missionContentGroup = null!, allClearObject = null!;
    [FromScene] private StandardText musicNameText = null!;

    /// <summary>The text that promises a song for completing the board, and the one that announces the song when it is completed.</summary>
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

    /// <summary>Requests the board. The server's list could contain several, but this screen shows only the first.</summary>
    private static IEnumerator GetBoard(Action<MissionGroupStruct> onReceive) =>
        APIService.Instance.SendAsync("mission/collectpanel", new PanelMissionTopStruct(), top => onReceive(top.PanelMissionGroupList.ListData[0]));

    private IEnumerator CreateMissionContent()
    {
        MissionGroupStruct board = new();
        yield return GetBoard(group => board = group);
        // The player's rank has already unlocked the song, so the texts must not promise it for completing the board.
        if (board.IsReceived && board.MissionList.ListData.Exists(static mission => !mission.IsReceived))
        {
            promiseText.SetTextId("BeginnerMission008");
            learnedText.SetTextId("BeginnerMission009");
        }
        missionContentGroup.DestroyChildren();
        List<BeginnerMissionContent> contentList = [];
        foreach (var mission in board.MissionList.ListData)
            contentList.Add(missionContent.Create<BeginnerMissionContent>(missionContentGroup,
                panel => panel.SetMissionContent(mission, OpenAllClearRewardArea, () => StartStep(ReloadBoard()))));
        yield return Wait.Until(() => contentList.TrueForAll(static panel => panel.IsInitialized));
    }

    private IEnumerator ReloadBoard()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return CreateMissionContent();
        yield return OpenAllClearRewardArea();
    }

    /// <summary>If all rewards of the board have been received, shows the song that this has unlocked.</summary>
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
        /// <summary>Called when all rewards of the board have been received.</summary>
        public Action? OnAllClear;
    }
}
