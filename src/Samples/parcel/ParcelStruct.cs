namespace Tivane;

/// <summary>The state of today's parcel.</summary>
public sealed class ParcelStruct : BaseStruct
{
    public bool IsOpened;

    /// <summary>Goods from the parcel. Only filled in the reply to the request that has opened it.</summary>
    public PresentGoodsList Goods = new();
}
