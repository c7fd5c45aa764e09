namespace Tivane;

public enum GachaCategory
{
    Rare = 1,
    LimitedRare = 2,
    BirthRare = 3,
    Ticket = 4,
    Friend = 5,
    Tutorial = 6,
}
