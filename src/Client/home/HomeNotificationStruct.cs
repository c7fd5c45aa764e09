namespace Tivane;

/// <summary>An announcement that the player sees when he comes.</summary>
public sealed class HomeNotificationStruct : BaseStruct
{
    /// <summary>Names its picture.</summary>
    public string HomeNotificationId = "";
    public HomeNotificationType Type;
    public int DisplayOrder;
}

public sealed class HomeNotificationList : BaseList<HomeNotificationStruct>;

public enum HomeNotificationType
{
    None = 0,

    /// <summary>The favourite idol speaks of it.</summary>
    Event = 1,
    Gacha = 2,
    Story = 3,
    NewsFlash = 4,
}
