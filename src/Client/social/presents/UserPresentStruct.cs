namespace Tivane;

/// <summary>A present that waits in the box.</summary>
public sealed class UserPresentStruct : BaseStruct
{
    public string PresentBoxId = "";

    /// <summary>The words on it.</summary>
    public string Description = "";
    public PresentGoodsStruct PresentGoods = new();

    /// <summary>When it came, and until when it can be taken, in Unix seconds; <see cref="ConstList.MAX_UNIX_TIME"/> for ever.</summary>
    public string Date = "", ExpireDate = "";

    public override string Key => PresentBoxId;
}

public sealed class UserPresentList : BaseList<UserPresentStruct>;

/// <summary>All that waits, in the order in which it is shown.</summary>
public sealed class PresentBoxStruct : BaseStruct
{
    public UserPresentList PresentList = new();
}
