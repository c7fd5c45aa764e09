namespace Tivane;

/// <summary>A present in the present box, which the player hasn't taken yet.</summary>
public sealed class UserPresentStruct : BaseStruct
{
    /// <summary>Id of this present, not of the box.</summary>
    public string PresentBoxId = "";

    /// <summary>The text on the present, as shown to the player.</summary>
    public string Description = "";
    public PresentGoodsStruct PresentGoods = new();

    /// <summary>
    /// Unix times in seconds when the present arrived and when it expires. <see cref="ConstList.MAX_UNIX_TIME"/> if it never expires.
    /// </summary>
    public string Date = "", ExpireDate = "";

    public override string Key => PresentBoxId;
}

public sealed class UserPresentList : BaseList<UserPresentStruct>;

/// <summary>All presents in the box, in the order in which they are shown.</summary>
public sealed class PresentBoxStruct : BaseStruct
{
    public UserPresentList PresentList = new();
}
