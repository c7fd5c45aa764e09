namespace Tivane;

/// <summary>Category of the goods in a present or reward.</summary>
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

public static class PresentTypes
{
    /// <summary>Returns the maximum quantity of this type that a player can own.</summary>
    public static int MaxQuantity(this PresentType type) => type switch
    {
        PresentType.DecorationItem => ConstList.DECORATION_ITEM_MAX_QUANTITY,
        PresentType.Coin => ConstList.GOLD_MAX_QUANTITY,
        PresentType.Medal => ConstList.MEDAL_MAX_QUANTITY,
        PresentType.FriendPoint => ConstList.FRIEND_POINT_MAX_QUANTITY,
        PresentType.FreeStar or PresentType.PaymentStar => ConstList.STONE_MAX_QUANTITY,
        _ => ConstList.ITEM_MAX_QUANTITY,
    };
}
