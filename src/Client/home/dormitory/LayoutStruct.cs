using System.Globalization;

namespace Tivane;

/// <summary>A saved arrangement of the decorations in a room. No screen uses the records in this file.</summary>
public sealed class LayoutStruct : BaseStruct
{
    public int LayoutId;
    public string Name = "";
    public DecorationItemList? DecorationItemList;
    public string Date = "";

    public override string Key => LayoutId.ToString(CultureInfo.InvariantCulture);
}

public sealed class LayoutList : BaseList<LayoutStruct>;

/// <summary>Request to save a room's arrangement of decorations, or to apply a saved one to the room.</summary>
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

/// <summary>The decorations of a room, and the arrangements saved for it.</summary>
public sealed class RoomDecorationStruct(string roomId) : BaseStruct
{
    public string RoomId = roomId;
    public LayoutList? LayoutList;
    public DecorationItemList? DecorationItemList;

    public RoomDecorationStruct() : this("") { }

    public override string Key => RoomId;
}
