namespace Tivane;

/// <summary>What one of the days brings.</summary>
public sealed class LoginBonusPresentStruct : BaseStruct
{
    public int LoginCount;
    public bool IsSpecial;
    public PresentGoodsList? PresentGoodsList;
}

public sealed class LoginBonusPresentList : BaseList<LoginBonusPresentStruct>;
