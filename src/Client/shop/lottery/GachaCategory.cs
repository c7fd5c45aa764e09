namespace Tivane;

/// <summary>The kinds of lottery.</summary>
public enum GachaCategory
{
    Rare = 1,
    LimitedRare = 2,
    BirthRare = 3,
    Ticket = 4,
    Friend = 5,
    Tutorial = 6,
}
