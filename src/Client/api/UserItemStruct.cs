namespace Tivane;

/// <summary>An item, and how many of it the player has. The name and the descriptions are text ids.</summary>
public sealed class UserItemStruct : BaseStruct
{
    public string ItemId = "";
    public ItemCategory Category;
    public string Name = "";
    public string Description = "";
    public string GetDescription = "";
    public int Quantity;
    public AttributeType Attribute;
    public ItemEffectType EffectType;
    public int EffectValue;
    public int EffectValue2;

    /// <summary>When the item expires, in Unix seconds; <see cref="ConstList.MAX_UNIX_TIME"/> if it never does.</summary>
    public string EndAt = "";

    public override string Key => ItemId;
}

public sealed class UserItemList : BaseList<UserItemStruct>;
