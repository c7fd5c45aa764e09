namespace Tivane;

/// <summary>The reward for one day of a login bonus.</summary>
public sealed class LoginBonusPresentStruct : BaseStruct
{
    public int LoginCount;
    public bool IsSpecial;
    public PresentGoodsList? PresentGoodsList;
}

public sealed class LoginBonusPresentList : BaseList<LoginBonusPresentStruct>;
