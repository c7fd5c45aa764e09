namespace Tivane;

/// <summary>A decoration of a dormitory room, and its position there. No screen shows decorations.</summary>
public sealed class DecorationItemStruct : BaseStruct
{
    public string DecorationId = "";
    public int Category;
    public string Name = "";
    public string Description = "";
    public int SizeX;
    public int SizeY;
    public int PositionX;
    public int PositionY;
    public string UserDecorationId = "";
    public bool IsNew;
    public string Date = "";

    public override string Key => DecorationId;
}

public sealed class DecorationItemList : BaseList<DecorationItemStruct>;
