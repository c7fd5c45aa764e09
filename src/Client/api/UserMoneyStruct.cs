namespace Tivane;

public sealed class UserMoneyStruct : BaseStruct
{
    /// <summary>
    /// The premium currency (stars) that the player got for free. <see cref="PaidStone"/> is the part that was bought. Most screens show the sum of
    /// both.
    /// </summary>
    public int FreeStone;
    public int PaidStone;
    public int Gold;
    public int FriendPoint;
    public int Medal;
}
