namespace Tivane;

public enum GachaCategory
{
    Rare = 1,
    LimitedRare = 2,

    /// <summary>A gacha for the next birthday of an idol.</summary>
    BirthRare = 3,
    Ticket = 4,

    /// <summary>A gacha that is paid with friend points.</summary>
    Friend = 5,
    Tutorial = 6,
}
