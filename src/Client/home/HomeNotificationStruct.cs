namespace Tivane;

/// <summary>An announcement that is shown when the player arrives at the home screen.</summary>
public sealed class HomeNotificationStruct : BaseStruct
{
    /// <summary>Id of the announcement, also used for the path of its picture.</summary>
    public string HomeNotificationId = "";
    public HomeNotificationType Type;
    public int DisplayOrder;
}

public sealed class HomeNotificationList : BaseList<HomeNotificationStruct>;

public enum HomeNotificationType
{
    None = 0,

    /// <summary>News about an event. The player's favourite idol speaks when it is shown.</summary>
    Event = 1,
    Gacha = 2,
    Story = 3,
    NewsFlash = 4,
}
