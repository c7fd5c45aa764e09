namespace Tivane;

public enum LocalNotificationGroup
{
    Stamina = 100,
    Offer = 200,
}
