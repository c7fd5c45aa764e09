namespace Tivane;

/// <summary>An item that the player has received for a song.</summary>
public sealed class LiveResultItemStruct : BaseStruct
{
    /// <summary>The name of the item's picture file.</summary>
    public string Icon = "";
    public int Quantity;
}

public sealed class LiveResultItemList : BaseList<LiveResultItemStruct>;
