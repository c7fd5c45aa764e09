namespace Tivane;

/// <summary>The parcel of today.</summary>
public sealed class ParcelStruct : BaseStruct
{
    public bool IsOpened;

    /// <summary>What was in it, for who has just opened it.</summary>
    public PresentGoodsList Goods = new();
}
