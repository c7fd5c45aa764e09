namespace Tivane;

/// <summary>What kind of thing the player gets.</summary>
public enum PresentType
{
    Item = 1,
    DecorationItem = 2,
    Card = 3,
    Dress = 4,
    Music = 5,
    Stamina = 6,
    Coin = 7,
    Medal = 8,
    FriendPoint = 9,
    FreeStar = 10,
    PaymentStar = 11,
}
