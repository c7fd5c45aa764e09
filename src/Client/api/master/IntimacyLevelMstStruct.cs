namespace Tivane;

/// <summary>How much intimacy a level takes.</summary>
public sealed class IntimacyLevelMstStruct : BaseStruct
{
    public int Level;
    public int Intimacy;

    public override string Key => Level.ToString();
}

public sealed class IntimacyLevelMstList : BaseList<IntimacyLevelMstStruct>;
