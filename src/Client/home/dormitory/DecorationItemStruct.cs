namespace Tivane;

/// <summary>A thing that decorates a room, and where it stands there.</summary>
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
