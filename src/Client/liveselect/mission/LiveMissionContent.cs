/*
 * Fills one mission row and runs its two animations, one for a mission marked as completed and one
 * for a reward just earned. SetClearContent comes first: it starts the step that stores the reward
 * and loads its picture, and LiveMissionContents passes IsInitialized on to the waiting pop-up.
 * PlayAnimation keeps its step in a field, which IsAnimation reads and SkipAnimation stops.
 */
using System.Collections;

namespace Tivane;

/// <summary>A row with a mission of a song, such as a score to reach, and its reward.</summary>
public sealed class LiveMissionContent : Component
{
    private const string ClearedAnimationName = "LiveMissionCleared", GetAnimationName = "LiveMissionItemGet";

    /// <summary>
    /// The lookup in SetContent throws for a kind that isn't listed here; LiveMissionContents
    /// assigns rows only to these three.
    /// </summary>
    private static readonly Dictionary<PlaymusicMissionType, string> missionTexts = new()
    {
        [PlaymusicMissionType.Score] = "LiveMission003",
        [PlaymusicMissionType.Combo] = "LiveMission004",
        [PlaymusicMissionType.Attains] = "LiveMission005",
    };

    [FromScene] private Image image = null!;
    [FromScene] private ImageSelector rankImage = null!;
    [FromScene] private StandardText quantityText = null!, contentText = null!, valueText = null!;
    [FromScene] private Animator animator = null!;
    private Step? animation;

    /// <summary>Whether the picture of the mission's reward has finished loading.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Whether the animation for the reward of a completed mission is running.</summary>
    public bool IsAnimation => animation is { HasEnded: false };

    public PresentGoodsStruct Reward { get; private set; } = new();

    public void SetClearContent(PlaymusicMissionStruct mission, bool isCleared) => StartStep(SetContent(mission, isCleared));

    public void PlayAnimation() => animation = StartStep(WaitEndPlayAnimation());

    public void SkipAnimation()
    {
        // The step is still null if the player skips before PlayAnimation has run, for example
        // while the pop-up is opening.
        animation?.Stop();
        AnimationHelper.SkipAnimation(animator, GetAnimationName);
    }

    private IEnumerator SetContent(PlaymusicMissionStruct mission, bool isCleared)
    {
        // Input stays locked until this step ends, so for a completed mission also during the
        // animation after loading.
        using var input = InputService.Instance.ScopeLock();
        Reward = new() { Type = PresentType.Item, Icon = mission.Icon, Name = mission.Name, Description = mission.Description, Quantity = mission.Quantity };
        quantityText.SetTextParams(mission.Quantity);
        contentText.TextId = missionTexts[mission.MissionType];
        valueText.SetTextParams(mission.NeedValue);
        rankImage.SelectedKey = mission.RankType.ToString();
        yield return image.Load(Reward.PicturePath);
        // Set before the animation, so that the pop-up's loading waits for the picture only.
        IsInitialized = true;
        if (isCleared) yield return AnimationHelper.WaitEndPlayAnimation(animator, ClearedAnimationName);
    }

    private IEnumerator WaitEndPlayAnimation()
    {
        yield return AnimationHelper.WaitEndPlayAnimation(animator, GetAnimationName);
    }
}
