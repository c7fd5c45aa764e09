namespace Tivane;

/// <summary>The badge of a menu entry: whether there is something new, and how much.</summary>
public sealed class MenuNoticeStruct : BaseStruct
{
    public MenuType Type;

    /// <summary>Whether there is something new or a reward to receive.</summary>
    public bool IsNew;
    public int Count;

    public override string Key => Type.ToString();
}

public sealed class MenuNoticeList : BaseList<MenuNoticeStruct>;
