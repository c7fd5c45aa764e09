namespace Tivane;

/// <summary>The kinds of local notifications. A notification's id begins with this number.</summary>
public enum LocalNotificationGroup
{
    Stamina = 100,
    Offer = 200,
}
