using System.Collections;

namespace Tivane;

/// <summary>A reward of an event, with the points that it takes.</summary>
public sealed class EventRewardIcon : Component
{
    [FromScene] private Sprite storySprite = null!;
    [FromScene] private Image image = null!;
    [FromScene] private SceneObject receivedIcon = null!;
    [FromScene] private StandardText quantity = null!, point = null!, rewardName = null!;

    /// <summary>Shown in place of a next reward, when all have been reached.</summary>
    [FromScene] private StandardText receivedAll = null!;

    /// <summary>The next reward, with the points that the player still lacks.</summary>
    public IEnumerator SetUp(EventTotalPointStruct data)
    {
        var reward = data.NextReward ?? new();
        return Show(reward, Math.Max(0, reward.RequiredPoint - data.TotalPoint));
    }

    /// <param name="data">The reward.</param>
    /// <param name="pt">The points to show with it; below 1 those that it takes.</param>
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
