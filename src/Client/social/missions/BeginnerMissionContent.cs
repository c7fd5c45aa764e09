using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A mission on the board "First Steps" for new players.</summary>
public sealed class BeginnerMissionContent : Component
{
    private const string CompleteAnimationName = "CompleteArea";

    [FromScene] private StandardText missionTitleText = null!, rewardNameText = null!, quantityText = null!, buttonText = null!;
    [FromScene] private Image rewardIcon = null!;

    /// <summary>The stamp for a received reward. It covers the mission, so that its button can't be tapped any more.</summary>
    [FromScene] private SceneObject clearObject = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>The mission's button: on while the mission isn't completed, off when its reward can be received.</summary>
    [FromScene] private ImageToggle button = null!;
    private MissionStruct missionStruct = new();
    private Func<IEnumerator> onClear = null!;
    private Action onRefuse = null!;
    private Step? loading;

    /// <summary>Whether the reward's picture is loaded or has failed to load.</summary>
    public bool IsInitialized => loading is { HasEnded: true };

    /// <param name="onClear">
    /// Called after the stamp's animation, when a reward was received. Touches stay locked until the returned step ends.
    /// </param>
    /// <param name="onRefuse">Called if the server has no reward for this mission any more. The board is outdated then.</param>
    public void SetMissionContent(MissionStruct missionStruct, Func<IEnumerator> onClear, Action onRefuse)
    {
        (this.missionStruct, this.onClear, this.onRefuse) = (missionStruct, onClear, onRefuse);
        var goods = missionStruct.Present.PresentGoodsList.ListData[0];
        missionTitleText.SetTextId(missionStruct.Text);
        rewardNameText.SetTextId(missionStruct.Present.Name.Length > 0 ? missionStruct.Present.Name : goods.Name);
        quantityText.SetTextParams(goods.Quantity);
        button.IsOn = !missionStruct.IsAchieved;
        buttonText.SetTextId(missionStruct.IsAchieved ? "BeginnerMission003" : "BeginnerMission002");
        buttonText.OutlineColor = missionStruct.IsAchieved ? OutlineColor.Yellow : OutlineColor.Red;
        if (!missionStruct.IsAchieved) button.Get<StandardButton>()!.Interactable = ContextOf(missionStruct.SceneType) is not null;
        clearObject.Active = missionStruct.IsReceived;
        loading = rewardIcon.Load(missionStruct.Present.Icon.Length > 0 ? missionStruct.Present.Icon : goods.PicturePath);
    }

    /// <summary>
    /// Like <see cref="MissionView.ContextOf"/>, but for new players: a training mission opens the card list, where they choose the card to train,
    /// and no mission leads to the offers.
    /// </summary>
    private static TivaneViewContext? ContextOf(MissionSceneType type) => type switch
    {
        MissionSceneType.MainScenario => new MainScenarioSelectView.Context(),
        MissionSceneType.TrainingBoard => new IdolMenuCardListView.Context(),
        MissionSceneType.Offer => null,
        _ => MissionView.ContextOf(type),
    };

    private void OnClick()
    {
        if (missionStruct.IsAchieved) StartStep(OpenAcceptPopup());
        else if (ContextOf(missionStruct.SceneType) is { } place) ViewService.Instance.ChangeView(place);
    }

    private IEnumerator OpenAcceptPopup()
    {
        using var input = InputService.Instance.ScopeLock();
        var status = StatusCode.OK;
        yield return APIService.Instance.SendAsync("mission/receivepanelpresent", new PanelMissionPresentReceiveStruct(missionStruct.MissionId),
            reply => status = reply.StatusCode);
        if (status != StatusCode.OK) onRefuse();
        else yield return ItemAcceptPopupView.Open(missionStruct.Present.PresentGoodsList.ListData,
            new() { OnRemoved = () => StartStep(PlayCompleteAniamtion()) });
    }

    private IEnumerator PlayCompleteAniamtion()
    {
        using var input = InputService.Instance.ScopeLock();
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeStamp);
        // Enables the stamp's animation only now: on missions whose reward was received earlier, the stamp appears without it.
        animator.Enabled = clearObject.Active = true;
        yield return AnimationHelper.WaitEndAnimation(animator, CompleteAnimationName);
        yield return onClear();
    }
}
