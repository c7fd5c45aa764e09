using System.Globalization;

namespace Tivane;

/// <summary>How a room is decorated, kept for later.</summary>
public sealed class LayoutStruct : BaseStruct
{
    public int LayoutId;
    public string Name = "";
    public DecorationItemList? DecorationItemList;
    public string Date = "";

    public override string Key => LayoutId.ToString(CultureInfo.InvariantCulture);
}

public sealed class LayoutList : BaseList<LayoutStruct>;

/// <summary>Keeps a layout, or decorates a room with one.</summary>
public sealed class LayoutUpdateStruct(string roomId, LayoutUpdateType type, LayoutStruct? layout) : BaseStruct
{
    public string RoomId = roomId;
    public LayoutUpdateType Type = type;
    public LayoutStruct? Layout = layout;

    public LayoutUpdateStruct() : this("", LayoutUpdateType.Save, null) { }

    public override string Key => RoomId;
}

public enum LayoutUpdateType
{
    Save = 1, Output = 2,
}

/// <summary>A room with its decorations and the layouts kept for it.</summary>
public sealed class RoomDecorationStruct(string roomId) : BaseStruct
{
    public string RoomId = roomId;
    public LayoutList? LayoutList;
    public DecorationItemList? DecorationItemList;

    public RoomDecorationStruct() : this("") { }

    public override string Key => RoomId;
}
