namespace Tivane;

/// <summary>What an event gives at a total of points.</summary>
public sealed class EventRewardStruct : BaseStruct
{
    /// <summary>Empty in place of a next reward, when all have been reached.</summary>
    public string EventId = "";
    public int RewardId;
    public int RequiredPoint;
    public EventRewardType Category;

    /// <summary>The id of the item or card.</summary>
    public string ImageId = "";

    /// <summary>A text id.</summary>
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
