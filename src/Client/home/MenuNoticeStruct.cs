namespace Tivane;

/// <summary>What waits for the player at one place of the menu.</summary>
public sealed class MenuNoticeStruct : BaseStruct
{
    public MenuType Type;

    /// <summary>Something there is new, or can be fetched.</summary>
    public bool IsNew;
    public int Count;

    public override string Key => Type.ToString();
}

public sealed class MenuNoticeList : BaseList<MenuNoticeStruct>;
