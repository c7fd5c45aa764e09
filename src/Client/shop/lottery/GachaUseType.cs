namespace Tivane;

/// <summary>What a lottery takes.</summary>
public enum GachaUseType
{
    None = 0,

    /// <summary>Stars of any kind.</summary>
    Stone = 1,

    /// <summary>Paid stars alone.</summary>
    ChargedStone = 2,

    /// <summary>Tickets.</summary>
    Item = 3,
    FriendPoint = 4,
}
