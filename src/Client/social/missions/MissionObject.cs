/*
 * Fills one row of the list from a mission, in one of two forms chosen by IsAchieved: with the
 * button to receive the reward, or with the one to go and do the task. SetUp stores the mission
 * and the callback that the click handlers use. Receiving is left to that callback, which gets the
 * whole row, while a challenge changes the screen directly.
 */
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A row in the list of missions: the task, the player's progress and the reward.</summary>
public sealed class MissionObject : Component
{
    [FromScene] private Image icon = null!;
    [FromScene] private StandardText quantity = null!, description = null!, progress = null!;

    /// <summary>The deadline for receiving the reward, and the deadline for completing the mission. Only one of them is shown.</summary>
    [FromScene] private StandardText receiveLimit = null!, orderDeadline = null!;
    [FromScene] private Slider progressSlider = null!;
    [FromScene] private StandardButton receiveButton = null!, challengeButton = null!;
    private Action<MissionObject> onReceive = static _ => { };

    public MissionStruct Mission { get; private set; } = new();

    public void SetUp(MissionStruct mission, Action<MissionObject> onReceive)
    {
        (Mission, this.onReceive) = (mission, onReceive);
        var goods = mission.Present.PresentGoodsList.ListData;
        // If no reward has an icon name, nothing is loaded here.
        if (goods.Find(static thing => thing.Icon.Length > 0) is { } seen) icon.Load(seen.PicturePath);
        quantity.SetTextParams(goods.Count > 0 ? goods[0].Quantity : 0);
        description.SetTextId(mission.Text);
        // Count can exceed NeedCount, so it is capped for the text: 7 of 5 is shown with the
        // values 5 and 5.
        progress.SetTextParams(Math.Min(mission.Count, mission.NeedCount), mission.NeedCount);
        (progressSlider.Max, progressSlider.Value) = (mission.NeedCount, mission.Count);
        var end = TimeHelper.ToDateTime(mission.ExpireDate);
        ShowEnd(receiveLimit, end, mission.IsAchieved);
        ShowEnd(orderDeadline, end, !mission.IsAchieved);
        receiveButton.Object.Active = mission.IsAchieved;
        challengeButton.Object.Active = !mission.IsAchieved;
        // For a scene type without a screen, such as None, the button stays visible but can't be
        // tapped.
        challengeButton.Interactable = MissionView.ContextOf(mission.SceneType) is not null;
    }

    private static void ShowEnd(StandardText text, DateTime? end, bool isShown)
    {
        // Switches the parent, so that everything grouped with the text disappears too. Without an
        // end time, both deadlines are hidden.
        text.Object.Parent!.Active = isShown && end is not null;
        if (end is { } time) text.SetTextParams(TimeHelper.GetExactTimeString(time));
    }

    private void OnClickReceiveButton() => onReceive(this);

    private void OnClickChallengeButton()
    {
        if (MissionView.ContextOf(Mission.SceneType) is { } place) ViewService.Instance.ChangeView(place);
    }
}
