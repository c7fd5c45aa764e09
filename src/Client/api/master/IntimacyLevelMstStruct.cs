namespace Tivane;

/// <summary>How much intimacy with an idol is needed for a certain level.</summary>
public sealed class IntimacyLevelMstStruct : BaseStruct
{
    public int Level;
    public int Intimacy;

    public override string Key => Level.ToString();
}

public sealed class IntimacyLevelMstList : BaseList<IntimacyLevelMstStruct>;
