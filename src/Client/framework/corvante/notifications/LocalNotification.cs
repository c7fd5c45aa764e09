namespace QIR.CORVANTE.LocalNotification;

/// <summary>Holds the notification implementation for the platform on which the game runs.</summary>
public static class LocalNotification
{
    public static ILocalNotification Instance { get; set; } = new Dummy.LocalNotification();
}
