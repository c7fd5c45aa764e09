using System.Collections;

namespace Tivane;

/// <summary>Shows a reward of an event and the number of event points that the reward requires.</summary>
public sealed class EventRewardIcon : Component
{
    [FromScene] private Sprite storySprite = null!;
    [FromScene] private Image image = null!;
    [FromScene] private SceneObject receivedIcon = null!;
    [FromScene] private StandardText quantity = null!, point = null!, rewardName = null!;

    /// <summary>Text that replaces the next reward when the player has already reached all rewards.</summary>
    [FromScene] private StandardText receivedAll = null!;

    /// <summary>Shows the player's next reward, with the number of points still missing for it.</summary>
    public IEnumerator SetUp(EventTotalPointStruct data)
    {
        var reward = data.NextReward ?? new();
        return Show(reward, Math.Max(0, reward.RequiredPoint - data.TotalPoint));
    }

    /// <param name="pt">Number of points to show with the reward. Below 1, the reward's own required points are shown.</param>
    public IEnumerator SetUp(EventRewardStruct data, int pt) => Show(data, pt < 1 ? data.RequiredPoint : pt);

    public void SetPoint(int num) => point.SetTextParams(num);

    private IEnumerator Show(EventRewardStruct data, int points)
    {
        SetPoint(points);
        yield return InnerSetUp(data);
    }

    private IEnumerator InnerSetUp(EventRewardStruct data)
    {
        rewardName.Object.Active = data.Name.Length > 0;
        rewardName.TextId = data.Name;
        receivedIcon.Active = data.IsReceived;
        var isLast = data.EventId.Length == 0;
        (receivedAll.Object.Active, point.Object.Active) = (isLast, !isLast);
        if (isLast) image.Enabled = quantity.Object.Parent!.Active = false;
        switch (data.Category)
        {
            case EventRewardType.Story:
                (image.Sprite, image.Enabled) = (storySprite, true);
                break;
            case EventRewardType.Item or EventRewardType.Card:
                var path = data.Category == EventRewardType.Item ? PathHelper.ItemIconPath(data.ImageId) : PathHelper.SmallCardIconPath(data.ImageId);
                yield return image.Load(path);
                quantity.SetTextParams(data.Quantity);
                quantity.Object.Parent!.Active = data.Category == EventRewardType.Item;
                break;
        }
    }
}
