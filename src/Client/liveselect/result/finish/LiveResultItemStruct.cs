namespace Tivane;

/// <summary>Something found in a live.</summary>
public sealed class LiveResultItemStruct : BaseStruct
{
    /// <summary>The name of its picture.</summary>
    public string Icon = "";
    public int Quantity;
}

public sealed class LiveResultItemList : BaseList<LiveResultItemStruct>;
