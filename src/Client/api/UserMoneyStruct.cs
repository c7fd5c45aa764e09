namespace Tivane;

public sealed class UserMoneyStruct : BaseStruct
{
    /// <summary>Stones that were given away; those that were paid for are counted apart, the player sees the sum.</summary>
    public int FreeStone;
    public int PaidStone;
    public int Gold;
    public int FriendPoint;
    public int Medal;
}
