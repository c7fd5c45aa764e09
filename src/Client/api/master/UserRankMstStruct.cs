namespace Tivane;

/// <summary>A rank of the player: the total experience at which it begins, and the stamina and number of friends that it allows.</summary>
public sealed class UserRankMstStruct : BaseStruct
{
    public int Rank;
    public int Exp;
    public int MaxStamina;
    public int MaxFriend;

    public override string Key => Rank.ToString();
}

public sealed class UserRankMstList : BaseList<UserRankMstStruct>;
