namespace Tivane;

/// <summary>The currency of a gacha.</summary>
public enum GachaUseType
{
    None = 0,

    /// <summary>Stars, both free and bought ones.</summary>
    Stone = 1,

    /// <summary>Only bought stars.</summary>
    ChargedStone = 2,

    /// <summary>Items of one kind: tickets, or the silver medals of an event. Other comments call both of them tickets.</summary>
    Item = 3,
    FriendPoint = 4,
}
