namespace Tivane;

/// <summary>What a player's rank takes and gives.</summary>
public sealed class UserRankMstStruct : BaseStruct
{
    public int Rank;
    public int Exp;
    public int MaxStamina;
    public int MaxFriend;

    public override string Key => Rank.ToString();
}

public sealed class UserRankMstList : BaseList<UserRankMstStruct>;
