namespace Tivane;

/// <summary>A reward that an event gives when the player's total of event points reaches <see cref="RequiredPoint"/>.</summary>
public sealed class EventRewardStruct : BaseStruct
{
    /// <summary>Empty only in the placeholder that replaces the next reward when the player has reached all of them.</summary>
    public string EventId = "";
    public int RewardId;
    public int RequiredPoint;
    public EventRewardType Category;

    /// <summary>Id of the rewarded item or card, from which the picture's path is made.</summary>
    public string ImageId = "";

    /// <summary>Text id of the reward's name.</summary>
    public string Name = "";
    public int Quantity;
    public bool IsReceived;

    public override string Key => $"{EventId}_{RewardId}";
}

public sealed class EventRewardList : BaseList<EventRewardStruct>
{
    public string EventId = "";
}

public enum EventRewardType
{
    Item = 1,
    Card = 2,
    Story = 3,
}
