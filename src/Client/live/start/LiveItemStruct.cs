namespace Tivane;

/// <summary>An item that the player uses in a live.</summary>
public class LiveItemStruct : BaseStruct
{
    public string ItemId = "";
    public ItemEffectType EffectType;
    public int EffectValue;

    public override string Key => ItemId;
}

public class LiveItemList : BaseList<LiveItemStruct>;
