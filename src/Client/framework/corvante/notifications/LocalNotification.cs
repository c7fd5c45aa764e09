namespace QIR.CORVANTE.LocalNotification;

/// <summary>Holds the back-end of the platform that the client runs on.</summary>
public static class LocalNotification
{
    public static ILocalNotification Instance { get; set; } = new Dummy.LocalNotification();
}
