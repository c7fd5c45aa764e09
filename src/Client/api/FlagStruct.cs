namespace Tivane;

/// <summary>No call uses this record yet.</summary>
public sealed class FlagStruct : BaseStruct
{
    public int FlagId;
    public bool IsOn;

    public override string Key => FlagId.ToString();
}

public sealed class FlagList : BaseList<FlagStruct>;
