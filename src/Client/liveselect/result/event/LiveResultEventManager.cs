using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The panel of the result screen that counts the event points earned with the song, and shows how many are missing for the next reward.
/// </summary>
public sealed class LiveResultEventManager : Component
{
    /// <summary>Objects of the result screen that are hidden or shown when this panel replaces the previous ones.</summary>
    [FromScene] private List<SceneObject> hideObjects = [], showObjects = [];

    /// <summary>
    /// The numbers of the panel, in this order: the score, the points for the score, the points added by the deck's cards, the sum of both, and all
    /// points of the event so far.
    /// </summary>
    [FromScene] private LiveResultParameter[] parameters = [];
    [FromScene] private StandardText eventTitle = null!;
    [FromScene] private EventRewardIcon rewardIcon = null!;
    [FromScene] private Image eventLogo = null!;
    [FromScene] private SceneObject skipArea = null!;
    private EventEarnRewardStruct eventResult = new();
    private EventTotalPointStruct eventTotalPoint = new();
    private Action? onClose;

    /// <summary>The running animations: of the panel as a whole, and of the points that are missing for the next reward.</summary>
    private Step? show, subtraction;

    /// <summary>How many points were missing for the next reward before the song, and how many are missing after it.</summary>
    private int nextPoint, restPoint;

    private List<EventRewardStruct> Rewards => eventResult.EventRewardList?.ListData ?? [];

    public void Show(int score, EventEarnRewardStruct eventResult, EventTotalPointStruct eventTotalPoint, Action onClose)
    {
        (this.eventResult, this.eventTotalPoint, this.onClose) = (eventResult, eventTotalPoint, onClose);
        foreach (var part in hideObjects) part.Active = false;
        foreach (var part in showObjects) part.Active = true;
        eventTitle.Text = eventResult.EventName;
        SetTransitionParameter(score, Rewards.Count > 0 ? Rewards[0] : eventTotalPoint.NextReward ?? new());
        skipArea.Active = true;
        show = StartStep(InnerShow());
    }

    /// <summary>Stops all animations and shows the final values. Also called when the animations have ended.</summary>
    public void Skip()
    {
        show?.Stop();
        subtraction?.Stop();
        skipArea.Active = false;
        rewardIcon.SetPoint(restPoint);
        foreach (var parameter in parameters) parameter.UpdateParameter();
        OpenRewardPopup();
    }

    private IEnumerator InnerShow()
    {
        yield return eventLogo.Load(PathHelper.EventIconPath(eventResult.EventId, EventHelper.logoKey));
        foreach (var parameter in parameters)
        {
            if (parameter == parameters[^1]) subtraction = StartStep(SubtractionParameter(parameter.Speed));
            yield return parameter.TransitionParameter();
        }
        Skip();
    }

    private void SetTransitionParameter(int score, EventRewardStruct reward)
    {
        var earnPoint = eventResult.BasePoint + eventResult.EffectPoint;
        var prevPoint = eventTotalPoint.TotalPoint - earnPoint;
        nextPoint = Math.Max(0, reward.RequiredPoint - prevPoint);
        restPoint = Math.Max(0, nextPoint - earnPoint);
        StartStep(rewardIcon.SetUp(reward, nextPoint));
        int[] counts = [score, eventResult.BasePoint, eventResult.EffectPoint, earnPoint];
        for (var i = 0; i < counts.Length; i++) parameters[i].SetParameter(counts[i]);
        parameters[^1].UpdateParameter(prevPoint);
        parameters[^1].SetInnerParameter(eventTotalPoint.TotalPoint);
    }

    private IEnumerator SubtractionParameter(float speed) => CountAnimation.Run(this, nextPoint, restPoint, speed, value => rewardIcon.SetPoint((int)value));

    private void OpenRewardPopup()
    {
        if (Rewards.Count == 0) onClose?.Invoke();
        else ViewService.Instance.AddView(new LiveEventResultPopupView.Context
        {
            rewardList = Rewards,
            // Behind the pop-up, the panel then shows the next reward that the player can reach.
            OnLoaded = () => StartStep(rewardIcon.SetUp(eventTotalPoint)),
            OnClosed = onClose,
        });
    }
}
